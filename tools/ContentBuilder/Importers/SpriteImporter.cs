using Pebblewick.ContentBuilder.Sprites;

namespace Pebblewick.ContentBuilder;

/// <summary>Paints picture recipes and packs them into an atlas.</summary>
class SpriteImporter : Importer
{
    public override string Ending => ".sprites";

    /// <summary>Recipes that others may use, besides those of all bundles.</summary>
    protected virtual string? Parts => null;

    /// <summary>See <see cref="AtlasWriter.Write"/>.</summary>
    protected virtual bool Photographic => false;

    public override void Import(Import import)
    {
        List<SpritePixels> sprites = Paint(import);
        if (import.Errors.Count == 0)
            AtlasWriter.Write(import, sprites, Photographic);
    }

    List<SpritePixels> Paint(Import import)
    {
        var book = new DrawingBook(import, Parts);
        var sprites = new SpritePixels[]?[book.Drawings.Count];
        Parallel.For(0, sprites.Length, i =>
        {
            try
            {
                var sprite = SpritePixels.Paint(book.Drawings[i].Value);
                sprites[i] = [sprite, .. sprite.Drawing.Pieces.Cut(sprite)];
            }
            catch (ContentException error)
            {
                import.Report(error);
            }
        });
        return [.. sprites.SelectMany(static made => made ?? [])];
    }
}
