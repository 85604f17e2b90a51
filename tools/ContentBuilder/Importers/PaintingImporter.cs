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
        List<SpritePixels> sprites = SpriteImporter.Paint(import, static drawing => !drawing.Name.StartsWith(Place, StringComparison.Ordinal));
        if (import.Errors.Count == 0)
            AtlasWriter.Write(import, sprites, photographic: true);
    }
}
