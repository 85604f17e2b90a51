/*
 * Turns a scenery file into an atlas, and a second, rare one if the book has sides. The book is
 * read first, and with any error nothing is painted or written.
 */
using Pebblewick.ContentBuilder.Scenery;
using Pebblewick.ContentBuilder.Sprites;

namespace Pebblewick.ContentBuilder;

/// <summary>Paints the world maps and what stands on them, and packs it into an atlas.</summary>
sealed class SceneryImporter : Importer
{
    public override string Ending => ".scenery";

    public override void Import(Import import)
    {
        var book = new SceneryBook(import);
        if (import.Errors.Count > 0)
            return;
        var sprites = new SpritePixels[book.Tiles.Count + book.Drawings.Count];
        // Tiles come first: with 3 tiles, sprite 4 is drawing 1. Each turn fills its own slot, so
        // the order holds in parallel.
        Parallel.For(0, sprites.Length, i => sprites[i] = SpritePixels.Paint(i < book.Tiles.Count ? book.Tiles[i] : book.Drawings[i - book.Tiles.Count].Snug()));
        AtlasWriter.Write(import, sprites, photographic: true);
        if (book.Sides.Count > 0)
            AtlasWriter.Write(import, [.. book.Sides.Select(SpritePixels.Paint)], photographic: true, isRare: true);
    }
}
