using System.Text;
using Pebblewick.ContentBuilder.Sprites;
using Pebblewick.Engine;
using SkiaSharp;

namespace Pebblewick.ContentBuilder;

/// <summary>Paints picture recipes and packs them into an atlas.</summary>
sealed class SpriteImporter : Importer
{
    public override string Ending => ".sprites";

    public override void Import(Import import)
    {
        List<SpritePixels> sprites = Paint(import);
        if (import.Errors.Count == 0)
            Write(import, sprites);
    }

    static List<SpritePixels> Paint(Import import)
    {
        var book = new DrawingBook(import);
        var sprites = new SpritePixels?[book.Drawings.Count];
        Parallel.For(0, sprites.Length, i =>
        {
            try
            {
                sprites[i] = SpritePixels.Paint(book.Drawings[i].Value);
            }
            catch (ContentException error)
            {
                import.Report(error);
            }
        });
        return [.. sprites.OfType<SpritePixels>()];
    }

    static void Write(Import import, List<SpritePixels> sprites)
    {
        const int room = PagePixels.Room;
        List<PagePacker.Page> packed = PagePacker.Pack([.. sprites.Select(sprite => new SKSizeI(sprite.Drawn.Width + room * 2, sprite.Drawn.Height + room * 2))]);
        var pages = new AtlasFile.Page[packed.Count];
        var entries = new AtlasFile.Entry[sprites.Count];
        Parallel.For(0, pages.Length, page =>
        {
            (SKSizeI size, Dictionary<int, SKPointI> places) = packed[page];
            var pixels = new PagePixels(size);
            foreach ((int i, SKPointI place) in places)
            {
                SKPointI at = place + new SKSizeI(room, room);
                pixels.Put(sprites[i].Pixels, at);
                entries[i] = sprites[i].Entry(page, at);
            }
            pages[page] = new($"{import.Path}_{page}.png".ToLowerInvariant(), size.Width, size.Height);
            import.Write(pages[page].Path, pixels.Encode());
        });
        import.Write($"{import.Path}.atlas", Encoding.UTF8.GetBytes(new AtlasFile(pages, entries).Write()));
    }
}
