using Pebblewick.ContentBuilder.Sprites;

namespace Pebblewick.ContentBuilder;

/// <summary>
/// Paints recipes of large, rich pictures, whose files are a fifth as large as those of sprites. What is called "place-…" only serves the others
/// and is no picture itself.
/// </summary>
sealed class PaintingImporter : Importer
{
    const string Place = "place-";

    public override string Ending => ".paintings";

    public override void Import(Import import)
    {
        List<Lazy<Drawing>> drawings = [.. new DrawingBook(import).Drawings];
        var sprites = new SpritePixels?[drawings.Count];
        Parallel.For(0, sprites.Length, i =>
        {
            try
            {
                Drawing drawing = drawings[i].Value;
                sprites[i] = drawing.Name.StartsWith(Place, StringComparison.Ordinal) ? null : SpritePixels.Paint(drawing);
            }
            catch (ContentException error)
            {
                import.Report(error);
            }
        });
        if (import.Errors.Count == 0)
            AtlasWriter.Write(import, [.. sprites.OfType<SpritePixels>()], photographic: true);
    }
}
