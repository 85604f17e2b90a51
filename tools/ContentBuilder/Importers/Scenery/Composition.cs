using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Things that make one sprite.</summary>
/// <param name="Moves">It takes its shadow along; else the land has it.</param>
sealed record Composition(string Name, Thing Thing, Daylight Light, bool Moves)
{
    /// <summary>Stands on every map. The land knows its recipes, for their shadows.</summary>
    public const string Common = "map/common/things.scenery";

    /// <summary>The recipes of one sprite each, by name.</summary>
    public static Dictionary<string, Composition> Read(IEnumerable<Recipe> recipes, Art art) =>
        recipes.Where(recipe => !recipe.ForAll).Select(recipe => Read(recipe, art, Daylight.Read(recipe.Head))).ToDictionary(thing => thing.Name);

    public static Composition Read(Recipe recipe, Art art, Daylight light)
    {
        float size = recipe.Head.Number("scale", 1);
        bool moves = recipe.Head.Take("moves");
        List<(Thing Thing, SKPoint At)> things = [];
        foreach (Words line in recipe.Lines)
        {
            string kind = line.Text();
            Thing thing = Things.Read(kind, line, art) ?? throw line.Error($"There is nothing that is called \"{kind}\".");
            things.Add((thing, line.Take("at") ? new(line.Number() ?? 0, line.Number() ?? 0) : default));
            line.End();
        }
        return new(recipe.Name, (scene, x, y, scale) =>
        {
            scale *= size;
            foreach ((Thing thing, SKPoint at) in things)
                thing(scene, x + at.X * scale, y + at.Y * scale, scale);
        }, light, moves);
    }
}
