/*
 * Turns the recipe of a map into a list of paint actions and a list of places for sprites. The
 * constructor reads the lines from top to bottom; each reader takes its words at once and mostly
 * adds an action to the current layers, which Paint and PaintSide run later in the same order. So
 * the order of lines is the order of painting, and fields such as m_level and m_roads carry
 * meaning from one line to the next. What stands on the land goes into Places, and also into
 * m_scene if it is to mark the ground. After the line "sides" new layers belong to the sides only.
 */
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>
/// The painted ground of a map, and what stands on it. What stands there is in sprites of its own, so that people can walk behind it;
/// only its shadow is on the ground. Places count from the upper left corner. At its sides it goes on for wide windows.
/// </summary>
sealed class Land
{
    /// <summary>Something that stands on the ground, with its sprite.</summary>
    /// <param name="Tint">For a sprite that was painted in the light of another map.</param>
    public readonly record struct Place(string Sprite, SKPoint At, float Scale, SKColor? Tint = null);

    /// <summary>So many pixels beside the land still show it, ever less of it. The edges and roads of the sides must meet it there.</summary>
    public const float Turning = 40;

    readonly Art m_art;
    readonly Dictionary<string, Composition> m_things;
    readonly string m_name;
    readonly Scene m_scene;
    /// <summary>
    /// Painted in the order in which they were added; the middle also lies under the sides where
    /// they meet.
    /// </summary>
    readonly List<Action<Brush>> m_middle = [], m_sides = [];
    readonly Dictionary<string, Action<Words>> m_lines;

    /// <summary>Those to which the lines add.</summary>
    List<Action<Brush>> m_layers;

    /// <summary>What is painted now: the land or one of its sides.</summary>
    SKRect m_seen;

    Sea? m_sea;
    /// <summary>
    /// The shore is the outline from the last "sea" line, kept so that "shore" can return to it
    /// after a meadow or plateau. The level is the area that Within paints in; null means no limit.
    /// </summary>
    SKPath? m_shore, m_level;
    /// <summary>
    /// Shared by road lines that follow each other directly; null when the next road has to begin a
    /// new group.
    /// </summary>
    Roads? m_roads;

    public Land(Recipe recipe, Art art, Daylight light, Dictionary<string, Composition> things)
    {
        (m_name, m_art, m_things, m_scene) = (recipe.Name, art, things, new(light));
        Size = new(recipe.Head.Number() ?? 0, recipe.Head.Number() ?? 0);
        if (Size.IsEmpty)
            throw recipe.Head.Error("A land needs its width and its height.");
        float side = recipe.Head.Number("sides", 0);
        // A land of 800 by 600 with sides of 300 gets one from -300 to 0 and one from 800 to 1100.
        // Without the word there are none.
        Sides = side > 0 ? [new(-side, 0, 0, Size.Height), new(Size.Width, 0, Size.Width + side, Size.Height)] : [];
        m_layers = m_middle;
        // The first word of a line picks its reader. A new kind of line needs an entry here, and
        // its reader must take the words in the order in which they are written.
        m_lines = new()
        {
            ["sea"] = Water,
            ["isle"] = Isle,
            ["pond"] = Pond,
            ["shore"] = _ => m_level = m_shore,
            ["meadow"] = Meadow,
            ["plateau"] = Rise,
            ["tone"] = Tone,
            ["road"] = Road,
            ["stream"] = words => Within(Width(words), Way(words), Stream.Paint),
            ["mouth"] = words => Over(words, Stream.Mouth),
            ["waterfall"] = words => Over(words, Stream.Fall),
            ["stairs"] = words => Over(words, Stonework.Stairs),
            ["square"] = words => Over(words, Stonework.Square),
            ["quay"] = Quay,
            ["pier"] = Jetty,
            ["field"] = Crops,
            ["blossoms"] = Blossoms,
            ["bed"] = Bed,
            ["slabs"] = Path,
            ["enclosure"] = Enclose,
            ["building"] = words => Places.Add(new(words.Text(), Point(words), 1)),
            ["home"] = Home,
            ["stand"] = Stand,
            ["grove"] = Grove,
            ["sides"] = _ => (m_layers, m_level) = (m_sides, null),
        };
        foreach (Words line in recipe.Lines)
        {
            string kind = line.Text();
            if (!m_lines.TryGetValue(kind, out Action<Words>? read))
                throw line.Error($"A land has no \"{kind}\".");
            // Any other line ends the group of roads, so that a road after it is painted above it.
            // This also keeps roads of the middle and of the sides apart.
            if (kind != "road")
                m_roads = null;
            read(line);
            line.End();
        }
    }

    public SKSize Size { get; }

    /// <summary>What a wide window sees at the left and at the right of it.</summary>
    public SKRect[] Sides { get; }

    public List<Place> Places { get; } = [];

    /// <summary>Fences and hedges follow the land, so each is a sprite of this land alone.</summary>
    public List<(string Name, Scene Scene)> Enclosures { get; } = [];

    /// <summary>
    /// The ground of the scene comes last, so that the shadows lie over all layers. The scene was
    /// already filled while the recipe was read.
    /// </summary>
    public void Paint(SKCanvas canvas)
    {
        Paint(canvas, m_middle, SKRect.Create(Size));
        m_scene.PaintGround(canvas);
    }

    /// <summary>
    /// Paints in the coordinates of the land, so the left side lies at negative x. The method
    /// neither moves the canvas nor clips it to the side.
    /// </summary>
    public void PaintSide(SKCanvas canvas, SKRect side)
    {
        Paint(canvas, m_middle, SKRect.Create(Size));
        // The sides need a layer of their own: DstIn fades what is already there, and without the
        // layer it would also wipe out the middle just painted.
        canvas.SaveLayer();
        Paint(canvas, m_sides, side);
        // The fade begins at the border and runs outwards: from 0 to -40 at the left, from 800 to
        // 840 at the right of a land 800 wide. At the border only the middle shows, after 20
        // pixels both show by half, and from 40 on only the side, as Clamp holds the last colour.
        float edge = side.Left < 0 ? side.Right : side.Left, turned = side.Left < 0 ? edge - Turning : edge + Turning;
        using SKShader shader = SKShader.CreateLinearGradient(new(edge, 0), new(turned, 0), [SKColors.Transparent, SKColors.Black], SKShaderTileMode.Clamp);
        using var cover = new SKPaint { BlendMode = SKBlendMode.DstIn, Shader = shader };
        canvas.DrawPaint(cover);
        canvas.Restore();
        m_scene.PaintGround(canvas);
    }

    void Paint(SKCanvas canvas, List<Action<Brush>> layers, SKRect seen)
    {
        // Must be set before the layers run, since the sea, the meadow edge and the grass read it.
        m_seen = seen;
        var brush = new Brush(canvas);
        foreach (Action<Brush> paint in layers)
            paint(brush);
    }

    // What makes the ground, from the sea up.

    void Water(Words words)
    {
        float top = words.Number() ?? 0;
        // The arguments are read from left to right, so the four colours follow the optional top
        // in this order. The action below keeps its own sea and outline, and a later sea doesn't
        // change them.
        Sea sea = m_sea = new(Colour(words), Colour(words), Colour(words), Colour(words));
        SKPath land = m_level = m_shore = Shape(words);
        m_layers.Add(brush => sea.Paint(brush, m_seen with { Top = top }, land));
    }

    void Isle(Words words)
    {
        // An isle or a pond leaves the level alone, so what follows still keeps to the level
        // before it.
        Sea sea = m_sea ?? throw words.Error("An isle needs the sea above it.");
        SKPath land = Shape(words);
        m_layers.Add(brush => sea.Isle(brush, land));
    }

    void Pond(Words words)
    {
        SKPath water = Shape(words);
        m_layers.Add(brush => Stream.Pond(brush, water));
    }

    /// <summary>Grass that ends in tufts over sand.</summary>
    void Meadow(Words words)
    {
        (SKColor far, SKColor near, SKPath area) = (Colour(words), Colour(words), Shape(words));
        // The level is set for the lines that follow. The edge is painted first, and Grow then
        // covers all that lies inside the area, which leaves the step and the tufts outside it.
        m_level = area;
        m_layers.Add(brush => MeadowEdge.Paint(brush, area, near, m_seen));
        Grow(area, far, near);
    }

    void Rise(Words words)
    {
        float height = Width(words);
        bool walled = words.Take("walled");
        (SKColor rock, SKColor far, SKColor near, SKPath area) = (Colour(words), Colour(words), Colour(words), Shape(words));
        m_level = area;
        // The plateau takes near before far, while the recipe names far first.
        m_layers.Add(brush => new Plateau(brush, area, height, rock, near, far, m_scene.Light.Shadow).Paint(walled));
        Grow(area, far, near);
    }

    void Grow(SKPath area, SKColor far, SKColor near)
    {
        m_layers.Add(brush => brush.Within(area, () =>
        {
            SKRect seen = SKRect.Intersect(area.Bounds, m_seen);
            // The box goes on for Turning at both sides, because the middle still shows that far
            // out in PaintSide. The tufts of Scatter keep to the seen part. If the area lies
            // outside it, the intersection is empty and nothing grows.
            brush.Box(seen.Left - Turning, seen.Top, seen.Width + Turning * 2, seen.Height, far, near);
            Grass.Scatter(brush, seen, m_scene.Light);
        }));
    }

    /// <summary>A wide soft patch: yellow where the sun lies, blue-green below trees.</summary>
    void Tone(Words words)
    {
        (SKColor colour, float[] area) = (Colour(words), Numbers(words, 4));
        Within(brush => brush.Oval(area[0], area[1], area[2], area[3], colour, Math.Min(area[2], area[3]) * .42f));
    }

    void Road(Words words)
    {
        // The first road of a group adds the one action that paints them all. Later roads only
        // join the same object, which works because painting starts after the whole recipe is
        // read.
        if (m_roads == null)
        {
            Roads roads = m_roads = new(m_scene.Light);
            Within(roads.Paint);
        }
        m_roads.Add(Width(words), Way(words));
    }

    void Quay(Words words)
    {
        (float height, float[] corners) = (Width(words), Numbers(words, 6));
        m_layers.Add(brush => Stonework.Quay(brush, height, corners));
    }

    void Jetty(Words words)
    {
        float width = Width(words);
        var pier = new Pier(Point(words), Point(words), width);
        m_layers.Add(pier.Paint);
    }

    // What grows and lies on it.

    void Crops(Words words)
    {
        float[] area = Numbers(words, 4);
        int rows = (int)words.Number("rows", 6);
        SKImage? crop = words.Take("of") ? m_art.Picture(words) : null;
        (float size, SKColor colour) = (words.Number() ?? 40, m_art.Colour(words, "colour", 0x6DB33F));
        Within(brush => Field.Paint(brush, SKRect.Create(area[0], area[1], area[2], area[3]), rows, colour, crop, size));
    }

    void Blossoms(Words words)
    {
        (float[] area, SKColor[] colours) = (Numbers(words, 4), ColoursOf(words));
        Within(brush => Grass.Blossoms(brush, area[0], area[1], area[2], area[3], colours));
    }

    void Bed(Words words)
    {
        (float[] area, SKColor[] colours) = (Numbers(words, 4), ColoursOf(words));
        m_layers.Add(brush => FlowerBed.Paint(brush, area[0], area[1], area[2], area[3], (int)area[0], colours));
    }

    void Path(Words words)
    {
        (float width, SKPoint from, SKPoint to) = (Width(words), Point(words), Point(words));
        m_layers.Add(brush => Slabs.Paint(brush, from, to, width));
    }

    // What stands on it.

    void Enclose(Words words)
    {
        // The property Enclosures of this class hides the type of that name, hence the namespace.
        Enclosure enclosure = Scenery.Enclosures.Read(words);
        float[] way = Numbers(words, 4);
        // It is built twice: here in the scene of the land, for its mark on the ground, and below
        // in a scene of its own, for the sprite.
        enclosure(m_scene, 1, way);
        // The numbers are x and y in turn, so way[^2] is the last x. The way 100 200 300 260 gives
        // middle 200 and foot 260, and the sprite gets -100 -60 100 0. The place then puts it back
        // where it was.
        float middle = (way[0] + way[^2]) / 2, foot = way.Where((_, i) => i % 2 == 1).Max();
        var alone = new Scene(m_scene.Light);
        enclosure(alone, 1, [.. way.Select((number, i) => number - (i % 2 == 0 ? middle : foot))]);
        string name = $"{m_name}_enclosure_{Enclosures.Count + 1}";
        Enclosures.Add((name, alone));
        Places.Add(new(name, new(middle, foot), 1));
    }

    void Home(Words words)
    {
        (string name, SKPoint at) = (words.Text(), Point(words));
        // Two sprites share one point, the ground of the home before the home itself; "building"
        // adds only the second kind.
        Places.Add(new(name + SceneryBook.Ground, at, 1));
        Places.Add(new(name, at, 1));
    }

    void Stand(Words words)
    {
        Composition thing = Thing(words);
        float[] at = Numbers(words, 2);
        // One name serves for many points: four numbers make two places. A last number without a
        // partner is left out.
        for (int i = 0; i + 1 < at.Length; i += 2)
            Put(thing, new(at[i], at[i + 1]), 1);
    }

    /// <summary>Trees of several kinds and sizes, close together but never on one spot.</summary>
    void Grove(Words words)
    {
        const float apartX = 66, apartY = 32;
        const int patience = 20;
        float[] area = Numbers(words, 5);
        List<Composition> kinds = [Thing(words)];
        while (words.Take("or"))
            kinds.Add(Thing(words));
        var random = new Random((int)(area[0] + area[1]));
        List<SKPoint> places = [];
        int count = (int)area[4];
        // Twenty times as many spots are offered as trees are wanted, in mixed order, since many
        // fall too close to others. If they run out, the grove has fewer trees than asked for.
        foreach (SKPoint spread in FlowerBed.Spread(random, count * patience, area[2], area[3]).OrderBy(_ => random.Next()))
        {
            if (places.Count == count)
                break;
            SKPoint at = new(area[0] + spread.X, area[1] + spread.Y);
            // Being far enough apart in one direction is enough. Beside a tree at 100, 100 a spot
            // at 150, 140 is taken, as 40 is more than 32, but 150, 120 is refused.
            if (places.TrueForAll(other => Math.Abs(other.X - at.X) > apartX || Math.Abs(other.Y - at.Y) > apartY))
                places.Add(at);
        }
        foreach (SKPoint at in places)
            Put(kinds[random.Next(kinds.Count)], at, MathF.Round(.82f + random.NextSingle() * .3f, 2));
    }

    void Put(Composition thing, SKPoint at, float scale)
    {
        // What moves is left out of the scene, as a shadow painted into the ground would stay
        // behind.
        if (!thing.Moves)
            thing.Thing(m_scene, at.X, at.Y, scale);
        // A thing painted in another light than this land's gets the middle colour of this light
        // as a tint.
        Places.Add(new(thing.Name, at, scale, thing.Light == m_scene.Light ? null : m_scene.Light.Middle));
    }

    Composition Thing(Words words)
    {
        string name = words.Text();
        return m_things.GetValueOrDefault(name) ?? throw words.Error($"There is no thing \"{name}\" in content/{Composition.Common}, nor in this file.");
    }

    /// <summary>On the level that was begun last.</summary>
    void Within(Action<Brush> paint)
    {
        // The level is copied now, because the action runs only after later lines may have changed
        // the field.
        SKPath? level = m_level;
        m_layers.Add(level == null ? paint : brush => brush.Within(level, () => paint(brush)));
    }

    void Within(float width, SKPath way, Action<Brush, float, SKPath> paint) => Within(brush => paint(brush, width, way));

    /// <summary>Across levels: its middle or upper edge, its width and its height.</summary>
    void Over(Words words, Action<Brush, float, float, float, float> paint)
    {
        float[] area = Numbers(words, 4);
        m_layers.Add(brush => paint(brush, area[0], area[1], area[2], area[3]));
    }

    SKColor Colour(Words words) => m_art.Palette.Colour(words);

    /// <summary>
    /// Several gets the same test as the lookup after it, which is why the second Find can be taken
    /// as not null.
    /// </summary>
    SKColor[] ColoursOf(Words words) => [.. words.Several(word => m_art.Palette.Find(word) != null).Select(word => m_art.Palette.Find(word)!.Value.Top)];

    /// <summary>
    /// Serves for any number that must be there, including both coordinates of Point, which reads x
    /// before y.
    /// </summary>
    static float Width(Words words) => words.Number() ?? throw words.Error("It begins with a width or a height.");

    static SKPoint Point(Words words) => new(Width(words), Width(words));

    static SKPath Shape(Words words) => Outlines.Round(Numbers(words, 6));

    static SKPath Way(Words words) => Outlines.Way(Numbers(words, 4));

    /// <summary>
    /// Takes all numbers up to the next word that is none, even beyond the least. A further number
    /// with its own meaning must therefore come before them or after a word, as the size of a crop
    /// does.
    /// </summary>
    static float[] Numbers(Words words, int least)
    {
        List<float> numbers = [];
        while (words.Number() is { } number)
            numbers.Add(number);
        return numbers.Count >= least ? [.. numbers] : throw words.Error($"It needs {least} numbers or more.");
    }
}
