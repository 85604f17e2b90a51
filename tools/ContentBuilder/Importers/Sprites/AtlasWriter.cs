using System.Text;
using Pebblewick.Engine;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>Packs painted sprites on pages and puts them into the bundle.</summary>
static class AtlasWriter
{
    /// <param name="photographic">Pages may lose what nobody sees, and are then a fifth as large.</param>
    /// <param name="isRare">They are seldom seen, and get an atlas of their own beside that of the same source.</param>
    public static void Write(Import import, IReadOnlyList<SpritePixels> sprites, bool photographic = false, bool isRare = false)
    {
        string path = import.Path + (isRare ? AtlasFile.Rare : "");
        List<PagePacker.Page> packed = PagePacker.Pack([.. sprites.Select(static sprite => sprite.Drawn.Size + sprite.Room + sprite.Room)]);
        var pages = new AtlasFile.Page[packed.Count];
        var entries = new AtlasFile.Entry[sprites.Count];
        Parallel.For(0, pages.Length, page =>
        {
            (SKSizeI size, Dictionary<int, SKPointI> places) = packed[page];
            var pixels = new PagePixels(size);
            foreach ((int i, SKPointI place) in places)
            {
                SKPointI at = place + sprites[i].Room;
                pixels.Put(sprites[i].Pixels, at, sprites[i].Room);
                entries[i] = sprites[i].Entry(page, at);
            }
            pages[page] = new($"{path}_{page}.{(photographic ? "webp" : "png")}".ToLowerInvariant(), size.Width, size.Height);
            import.Write(pages[page].Path, pixels.Encode(photographic));
        });
        import.Write($"{path}.atlas", Encoding.UTF8.GetBytes(new AtlasFile(pages, entries).Write()));
    }
}
