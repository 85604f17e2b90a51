using System.Numerics;
using System.Text;
using Pebblewick.ContentBuilder.Recipes;

namespace Pebblewick.ContentBuilder.Maps;

/// <summary>What a map needs to know of its painted land.</summary>
/// <param name="Sides">How much farther it reaches at the left and at the right for wide windows.</param>
sealed record Land(int Map, Vector2 Size, float Sides, Dictionary<string, Vector2> Buildings)
{
    /// <summary>The first word of a map is its number.</summary>
    public static Land Read(Import import, Recipe map)
    {
        int id = (int)(map.Head.Number() ?? throw map.Head.Error("A map has a name and a number."));
        string path = $"map/{id}/land_{id}.scenery";
        Recipe land = RecipeReader.Read($"content/{path}", Encoding.UTF8.GetString(import.Content(path, map.Head.Line))).Find(recipe => recipe.Name == $"land_{id}")
            ?? throw map.Head.Error($"{path} has no land_{id}.");
        land.Head.Take("land");
        Vector2 size = new(land.Head.Number() ?? 0, land.Head.Number() ?? 0);
        float sides = land.Head.Number("sides", 0);
        Dictionary<string, Vector2> buildings = [];
        foreach (Words line in land.Lines)
        {
            if (line.Take("building"))
                buildings[line.Text()] = new Vector2(-size.X / 2 + (line.Number() ?? 0), size.Y / 2 - (line.Number() ?? 0));
        }
        return new(id, size, sides, buildings);
    }

    public Vector2 PlaceOf(string building, Words line) =>
        Buildings.TryGetValue(building, out Vector2 place) ? place : throw line.Error($"The land of map {Map} has no building \"{building}\".");
}
