using System.Globalization;
using System.Text;
using Pebblewick.ContentBuilder.Recipes;
using Pebblewick.ContentBuilder.Sprites;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>
/// Draws recipes of scenery: buildings, land, and things that are one sprite each. The middle of every sprite is the point where the
/// thing stands.
/// </summary>
sealed class SceneryBook
{
    /// <summary>More than the largest thing needs. What stays empty is cut off later.</summary>
    const float Room = 960;

    /// <summary>The sides of a land are seen from afar, so they have fewer pixels.</summary>
    const float Coarse = 1.5f;

    /// <summary>Ends the name of what lies below all that stands on a map.</summary>
    public const string Ground = "_ground";

    readonly Import m_import;
    readonly Art m_art;
    readonly Dictionary<string, Composition> m_things = [];
    readonly StringBuilder m_marks = new();

    public SceneryBook(Import import)
    {
        (m_import, m_art) = (import, new(import));
        foreach (Recipe recipe in RecipeReader.Read(import.File, import.Text).Where(recipe => !recipe.ForAll))
        {
            try
            {
                Draw(recipe);
            }
            catch (ContentException error)
            {
                import.Report(error);
            }
        }
        if (m_marks.Length > 0)
            import.Write($"{import.Path}_marks.txt", Encoding.UTF8.GetBytes(m_marks.ToString()));
    }

    /// <summary>Their sizes have yet to be found.</summary>
    public List<Drawing> Drawings { get; } = [];

    /// <summary>The pieces of a land, which keep their size.</summary>
    public List<Drawing> Tiles { get; } = [];

    /// <summary>What wide windows see beside a land.</summary>
    public List<Drawing> Sides { get; } = [];

    void Draw(Recipe recipe)
    {
        Words head = recipe.Head;
        Daylight light = Daylight.Read(head);
        if (head.Take("building"))
            Draw(recipe.Name, new Building(recipe, m_art), light);
        else if (head.Take("home"))
            DrawHome(recipe.Name, new Building(recipe, m_art), light);
        else if (head.Take("land"))
            Draw(recipe.Name, new Land(recipe, m_art, light, Things()), light);
        else
            Draw(Composition.Read(recipe, m_art, light));
        head.End();
    }

    void Draw(string name, Building building, Daylight light)
    {
        foreach (BuildingState state in Enum.GetValues<BuildingState>())
        {
            Scene scene = building.In(state, light);
            Add($"{name}_{(int)state}{Ground}", light, scene.PaintGround);
            Add($"{name}_{(int)state}", light, scene.PaintThings, scene);
        }
        Mark(name, building);
    }

    /// <summary>A house that has always been there.</summary>
    void DrawHome(string name, Building building, Daylight light)
    {
        Scene scene = building.In(BuildingState.Garden, light);
        Add(name + Ground, light, scene.PaintGround);
        Add(name, light, scene.PaintThings, scene);
        Mark(name, building);
    }

    void Mark(string name, Building building)
    {
        foreach ((string what, SKPoint at) in building.Marks)
            m_marks.Append(CultureInfo.InvariantCulture, $"{name} {what} {at.X:0} {-at.Y:0}\n");
    }

    void Draw(Composition thing)
    {
        var scene = new Scene(thing.Light);
        thing.Thing(scene, 0, 0, 1);
        m_things[thing.Name] = thing;
        Add(thing.Name, thing.Light, canvas =>
        {
            if (thing.Moves)
                scene.PaintGround(canvas);
            scene.PaintThings(canvas);
        }, scene);
    }

    void Draw(string name, Land land, Daylight light)
    {
        // Two of them with their edges fill the side of a page.
        const int side = PagePacker.Largest / 2 - PagePixels.Room * 2;
        List<Land.Place> tiles = [];
        SKPicture whole = Record(SKRect.Create(land.Size), land.Paint);
        for (int top = 0, row = 0; top < land.Size.Height; top += side, row++)
        {
            for (int left = 0, column = 0; left < land.Size.Width; left += side, column++)
                Cut(Tiles, whole, $"{column}_{row}", SKRect.Create(left, top, Math.Min(side, land.Size.Width - left), Math.Min(side, land.Size.Height - top)), 1);
        }
        foreach (SKRect beside in land.Sides)
            Cut(Sides, Record(beside, canvas => land.PaintSide(canvas, beside)), beside.Left < 0 ? "left" : "right", beside, Coarse);
        foreach ((string enclosure, Scene scene) in land.Enclosures)
            Add(enclosure, light, scene.PaintThings);
        m_import.Write($"{name}_places.txt", Encoding.UTF8.GetBytes(Places(land, tiles)));

        SKPicture Record(SKRect area, Action<SKCanvas> paint)
        {
            using var recorder = new SKPictureRecorder();
            light.Wash(recorder.BeginRecording(area), land.Size, paint);
            return recorder.EndRecording();
        }

        void Cut(List<Drawing> pieces, SKPicture picture, string piece, SKRect part, float scale)
        {
            SKSize size = new(MathF.Ceiling(part.Width / scale), MathF.Ceiling(part.Height / scale));
            pieces.Add(new($"{name}_{piece}", size, default, Cropped: true, new Frame(size, 0).Record(canvas =>
            {
                canvas.Scale(size.Width / part.Width, size.Height / part.Height);   // so that the pixels at its edges are whole
                canvas.DrawPicture(picture, -part.MidX, -part.MidY);
            })));
            tiles.Add(new(pieces[^1].Name, new(part.MidX, part.MidY), scale));
        }
    }

    /// <summary>What the game puts where: the land, then yards, then all that stands from far to near. Places count from the middle, y upwards.</summary>
    static string Places(Land land, List<Land.Place> tiles) => string.Concat(tiles.Concat(land.Places.OrderByDescending(place => place.Sprite.EndsWith(Ground, StringComparison.Ordinal)).ThenBy(place => place.At.Y)).Select(place =>
        FormattableString.Invariant($"{place.Sprite} {place.At.X - land.Size.Width / 2} {land.Size.Height / 2 - place.At.Y} {place.Scale}{(place.Tint is { } tint ? $" {(uint)tint & 0xFFFFFF:X6}" : "")}\n")));

    void Add(string name, Daylight light, Action<SKCanvas> paint, Scene? lamps = null)
    {
        var frame = new Frame(new(Room, Room), 0);
        Drawings.Add(new(name, frame.Size, default, Cropped: true, frame.Record(canvas =>
        {
            light.Wash(canvas, paint);
            lamps?.PaintLamps(canvas);
        })));
    }

    /// <summary>Those of this file further up, and those that stand on every map.</summary>
    Dictionary<string, Composition> Things()
    {
        string text = Encoding.UTF8.GetString(m_import.Content(Composition.Common));
        foreach ((string name, Composition thing) in Composition.Read(RecipeReader.Read($"content/{Composition.Common}", text), m_art))
            m_things.TryAdd(name, thing);
        return m_things;
    }
}
