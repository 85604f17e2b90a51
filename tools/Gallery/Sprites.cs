/*
 * Finds packed sprites by name, without regard to case, and cuts each into a picture of its own.
 * Named is an iterator, so atlases are read and sprites cut only as the caller asks for the next
 * one. Cut decodes the page anew for each sprite.
 */
using System.Text;
using Pebblewick.Engine;
using SkiaSharp;

namespace Pebblewick.Gallery;

/// <summary>Cuts sprites out of the pages on which they are packed.</summary>
static class Sprites
{
    /// <summary>The sprites whose atlas has a name, or which have it themselves.</summary>
    public static IEnumerable<(string Name, SKImage Picture)> Named(IEnumerable<BundleArchive> bundles, string name)
    {
        foreach (BundleArchive bundle in bundles)
        {
            foreach (string path in bundle.Paths.Where(AtlasFile.IsWhole))
            {
                bool whole = Same(Path.GetFileNameWithoutExtension(path), name);
                var atlas = AtlasFile.Read(Encoding.UTF8.GetString(bundle.Read(path)!.Value.Span));
                foreach (AtlasFile.Entry sprite in atlas.Sprites.Where(sprite => whole || Same(sprite.Name, name)))
                    yield return (sprite.Name, Cut(sprite, bundle.Read(atlas.Pages[sprite.Page].Path)!.Value));
            }
        }
    }

    static bool Same(string a, string b) => a.Equals(b, StringComparison.OrdinalIgnoreCase);

    static SKImage Cut(AtlasFile.Entry sprite, ReadOnlyMemory<byte> page)
    {
        using SKImage picture = SKImage.FromEncodedData(page.Span);
        var from = SKRect.Create(sprite.X, sprite.Y, sprite.Drawn.Width, sprite.Drawn.Height);
        // The picture has the full Size of the sprite, not only the part kept on the page. Drawn
        // counts upwards and the canvas downwards: with a height of 100 and a Top of 70, drawing
        // begins 30 from the top.
        using var surface = SKSurface.Create(new SKImageInfo((int)sprite.Size.X, (int)sprite.Size.Y));
        surface.Canvas.DrawImage(picture, from, SKRect.Create(sprite.Drawn.X, sprite.Size.Y - sprite.Drawn.Top, from.Width, from.Height), new SKSamplingOptions());
        return surface.Snapshot();
    }
}
