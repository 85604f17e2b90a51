using Pebblewick.ContentBuilder.Recipes;
using Pebblewick.ContentBuilder.Sprites;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Draws recipes of scenery. The middle of every sprite is the point where the thing stands.</summary>
static class SceneryBook
{
    public static IEnumerable<Drawing> Draw(Recipe recipe, Art art)
    {
        Daylight light = Daylight.Read(recipe.Head);
        float room = recipe.Head.Number("room", 960);
        List<(string Name, Action<SKCanvas> Paint)> drawings = [];
        if (recipe.Head.Take("building"))
            AddBuilding(drawings, recipe, new(recipe, art), light);
        else
            AddThings(drawings, recipe, art, light);
        recipe.Head.End();
        var frame = new Frame(new(room, room), 0);
        return drawings.Select(drawing => new Drawing(drawing.Name, frame.Size, default, Cropped: true, frame.Record(drawing.Paint)));
    }

    static void AddBuilding(List<(string, Action<SKCanvas>)> drawings, Recipe recipe, Building building, Daylight light)
    {
        foreach (BuildingState state in Enum.GetValues<BuildingState>())
        {
            Scene scene = building.In(state, light);
            drawings.Add(($"{recipe.Name}_{(int)state}_ground", canvas => light.Wash(canvas, scene.PaintGround)));
            drawings.Add(($"{recipe.Name}_{(int)state}", canvas => light.Wash(canvas, scene.PaintThings)));
        }
    }

    static void AddThings(List<(string, Action<SKCanvas>)> drawings, Recipe recipe, Art art, Daylight light)
    {
        var scene = new Scene(light);
        float scale = recipe.Head.Number("scale", 1);
        foreach (Words line in recipe.Lines)
        {
            string kind = line.Text();
            Thing thing = Things.Read(kind, line, art) ?? throw line.Error($"There is nothing that is called \"{kind}\".");
            var at = line.Take("at") ? new SKPoint(line.Number() ?? 0, line.Number() ?? 0) : default;
            line.End();
            thing(scene, at.X * scale, at.Y * scale, scale);
        }
        drawings.Add((recipe.Name, canvas => light.Wash(canvas, scene.PaintThings)));
    }
}
