using System.Numerics;
using Pebblewick.ContentBuilder.Recipes;
using Pebblewick.ContentBuilder.Sprites;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>One body of a house: four walls and a roof. A building may have several, such as a tower or a glass wing.</summary>
/// <param name="Size">Its width, its depth, and the height of its walls.</param>
/// <param name="Roof">The height of the roof above the walls.</param>
sealed record Form(Vector3 Size, float Roof)
{
    /// <summary>Where it stands in the building.</summary>
    public Vector3 At { get; private init; }

    /// <summary>The gable looks to the player, else to the side.</summary>
    public bool GableInFront { get; private init; }

    public WallKind Kind { get; private init; }
    public SKColor Wall { get; private init; }
    public SKColor Tiles { get; private init; }
    public bool Thatched { get; private init; }
    public int Floors { get; private init; }

    /// <summary>How many of the upper floors have no windows: there is room for a clock or a bell.</summary>
    public int Blind { get; private init; }

    /// <summary>How many openings a floor has in the front and at the side.</summary>
    public int Front { get; private init; }
    public int Side { get; private init; }

    /// <summary>The place of the door among the openings of the ground floor; -1 for no door.</summary>
    public int DoorPlace { get; private init; }
    public SKColor Door { get; private init; }

    /// <summary>The door is wide enough for a cart.</summary>
    public bool ForCarts { get; private init; }
    public SKColor? Shutters { get; private init; }

    /// <summary>High windows with a round top, as halls have them.</summary>
    public bool Arched { get; private init; }

    /// <summary>The roses that climb up in a garden.</summary>
    public SKColor? Roses { get; private init; }

    /// <summary>Where one stands who comes out.</summary>
    public Vector3? DoorStep => DoorPlace < 0 ? null : At + new Vector3((DoorPlace + .5f) * Size.X / Front - Size.X / 2, Size.Y / 2, 0);

    public static Form Read(Words words, Palette palette)
    {
        float width = Measure("a width"), depth = Measure("a depth"), walls = Measure("the height of its walls"), roof = Measure("the height of its roof");
        WallKind kind = Enum.GetValues<WallKind>().FirstOrDefault(kind => words.Take(kind.ToString().ToLowerInvariant()), WallKind.None);
        SKColor wall = kind == WallKind.None ? throw words.Error($"A house needs its walls: {Kinds} with a colour.") : palette.Colour(words);
        bool thatched = words.Take("thatch");
        SKColor tiles = thatched || words.Take("roof") ? palette.Colour(words) : Rgb(0xE2654A);
        int floors = (int)words.Number("floors", 1), front = (int)words.Number("windows", Math.Max(2, MathF.Floor(width / 58)));
        int door = -1;
        SKColor doorColour = default;
        if (words.Take("door"))
        {
            door = words.Take("right") ? front - 1 : words.Take("middle") ? front / 2 : 0;
            doorColour = palette.Colour(words);
        }
        return new Form(new(width, depth, walls), roof)
        {
            Kind = kind,
            Wall = wall,
            Thatched = thatched,
            Tiles = tiles,
            Floors = floors,
            Blind = (int)words.Number("blind", 0),
            Front = front,
            Side = (int)words.Number("beside", Math.Max(1, MathF.Round(depth / 62))),
            DoorPlace = door,
            Door = doorColour,
            ForCarts = words.Take("carts"),
            Shutters = words.Take("shutters") ? palette.Colour(words) : null,
            Roses = words.Take("roses") ? palette.Colour(words) : null,
            GableInFront = !words.Take("eaves"),
            Arched = words.Take("arched"),
            At = words.Take("at") ? new(words.Number() ?? 0, words.Number() ?? 0, 0) : default,
        };

        float Measure(string what) => words.Number() ?? throw words.Error($"A house begins with its width, its depth and the heights of walls and roof; {what} is missing.");
    }

    static string Kinds => string.Join(", ", Enum.GetNames<WallKind>().Skip(1)).ToLowerInvariant();
}
