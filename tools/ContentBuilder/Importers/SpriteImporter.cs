using Pebblewick.ContentBuilder.Sprites;

namespace Pebblewick.ContentBuilder;

/// <summary>Paints picture recipes and packs them into an atlas.</summary>
sealed class SpriteImporter : Importer
{
    public override string Ending => ".sprites";

    public override void Import(Import import)
    {
        List<SpritePixels> sprites = Paint(import, static _ => true);
        if (import.Errors.Count == 0)
            AtlasWriter.Write(import, sprites);
    }

    /// <summary>All sprites of a file, each with the pieces into which it is cut. Mistakes are reported.</summary>
    public static List<SpritePixels> Paint(Import import, Predicate<Drawing> isSprite)
    {
        IReadOnlyList<Lazy<Drawing>> drawings = new DrawingBook(import).Drawings;
        var sprites = new List<SpritePixels>?[drawings.Count];
        Parallel.For(0, sprites.Length, i =>
        {
            try
            {
                Drawing drawing = drawings[i].Value;
                if (!isSprite(drawing))
                    return;
                SpritePixels whole = SpritePixels.Paint(drawing);
                sprites[i] = [whole, .. drawing.Pieces.Cut(whole)];
            }
            catch (ContentException error)
            {
                import.Report(error);
            }
        });
        return [.. sprites.OfType<List<SpritePixels>>().SelectMany(static sprite => sprite)];
    }
}
