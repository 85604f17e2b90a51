using Pebblewick.ContentBuilder.Recipes;
using Pebblewick.ContentBuilder.Scenery;
using Pebblewick.ContentBuilder.Sprites;

namespace Pebblewick.ContentBuilder;

/// <summary>Paints what stands on the world maps, and packs it into an atlas.</summary>
sealed class SceneryImporter : Importer
{
    public override string Ending => ".scenery";

    public override void Import(Import import)
    {
        var art = new Art(import);
        List<Drawing> drawings = [];
        foreach (Recipe recipe in RecipeReader.Read(import.File, import.Text).Where(recipe => !recipe.ForAll))
        {
            try
            {
                drawings.AddRange(SceneryBook.Draw(recipe, art));
            }
            catch (ContentException error)
            {
                import.Report(error);
            }
        }
        if (import.Errors.Count > 0)
            return;
        var sprites = new SpritePixels[drawings.Count];
        Parallel.For(0, sprites.Length, i => sprites[i] = SpritePixels.Paint(drawings[i]).Tight());
        AtlasWriter.Write(import, sprites, photographic: true);
    }
}
