using Pebblewick.ContentBuilder.Sprites;

namespace Pebblewick.ContentBuilder;

/// <summary>Paints picture recipes and packs them into an atlas.</summary>
sealed class SpriteImporter : Importer
{
    public override string Ending => ".sprites";

    public override void Import(Import import)
    {
        List<SpritePixels> sprites = Paint(import);
        if (import.Errors.Count == 0)
            AtlasWriter.Write(import, sprites);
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
}
