using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>
/// A building in all its states. Its recipe has the bodies of the house with what belongs to each, in the order in which they are
/// painted, and the wares that lie about once it is finished.
/// </summary>
sealed class Building
{
    /// <summary>A body is painted, and throws its shadow.</summary>
    readonly record struct Part(Action<Site> Paint, Action<Scene, View>? Cast = null);

    /// <summary>Something beside the house, in some of its states.</summary>
    readonly record struct Ware(Thing Thing, SKPoint At, string States);

    /// <summary>What can stand there in place of a house, or beside it.</summary>
    static readonly Dictionary<string, Func<Words, Art, Part>> s_bodies = new()
    {
        ["beacon"] = static (words, art) => new(new Beacon(words, art).Paint, Beacon.Cast),
        ["gate"] = static (words, art) => new(new FarmGate(words, art).Paint, FarmGate.Cast),
        ["pool"] = static (words, _) => new(new Pool(words).Paint),
        ["fountain"] = static (_, _) => new(Fountain.Paint, Fountain.Cast),
        ["stall"] = static (words, art) =>
        {
            var stall = new Stall(words, art);
            return new(stall.Paint, stall.Cast);
        },
        ["tower"] = static (words, art) =>
        {
            var tower = new RoundTower(words, art);
            return new(tower.Paint, tower.Cast);
        },
    };

    readonly List<Part> m_parts = [];
    readonly List<Ware> m_wares = [];
    readonly Surroundings m_surroundings;
    readonly Garden? m_garden;
    readonly float m_turn, m_scale, m_yard;
    readonly int m_seed;

    /// <summary>What will happen where in the finished building. They are known when that has been painted.</summary>
    public List<(string What, SKPoint At)> Marks { get; } = [];

    /// <summary>The body around which the scaffold stands.</summary>
    Form? m_main;

    public Building(Recipe recipe, Art art)
    {
        Words head = recipe.Head;
        m_turn = head.Number("turn", 20);
        m_scale = head.Number("scale", 1);
        m_yard = head.Number("yard", 134);
        m_garden = head.Take("garden") ? new(head, art) : null;
        m_surroundings = new(art, head);
        m_seed = recipe.Name.Sum(letter => letter);
        Form? body = null;
        foreach (Words line in recipe.Lines)
        {
            body = Read(line, art, body);
            line.End();
        }
    }

    /// <returns>The body to which the following lines belong.</returns>
    Form? Read(Words line, Art art, Form? body)
    {
        string kind = line.Text();
        if (kind == "house")
        {
            body = Form.Read(line, art.Palette);
            Form form = body;
            m_parts.Add(new(site => Paint(site, form), (scene, view) => BodyShadow.Cast(scene, view, form)));
            if (m_main == null || form.Size.X > m_main.Size.X)
                m_main = form;
        }
        else if (s_bodies.TryGetValue(kind, out Func<Words, Art, Part>? read))
        {
            m_parts.Add(read(line, art));
        }
        else if (body != null && BuildingParts.Read(kind, line, art, body) is { } part)
        {
            m_parts.Add(new(part));
        }
        else if (Things.Read(kind, line, art) is { } thing)
        {
            var at = line.Take("at") ? new SKPoint(line.Number() ?? 0, line.Number() ?? 0) : default;
            m_wares.Add(new(thing, at, line.Take("in") ? line.Text() : "23"));
        }
        else
        {
            throw line.Error($"\"{kind}\" is no part of a building, or it lacks the house above it.");
        }
        return body;
    }

    static void Paint(Site site, Form form)
    {
        new Body(site, form).Paint();
        if (form.DoorStep is { } step)
            site.Marks?.Add(("door", site.View.Point(step)));
    }

    /// <summary>The building about the point on which it stands.</summary>
    public Scene In(BuildingState state, Daylight light)
    {
        var scene = new Scene(light);
        var view = new View(default, m_turn, m_scale);
        if (m_yard > 0)
            scene.Ground(brush => brush.On(SKMatrix.CreateTranslation(0, 12 * m_scale), () => new Yard(brush, m_yard * m_scale, light.Lawn, m_seed).Paint(state)));
        foreach (Part part in m_parts)
            part.Cast?.Invoke(scene, view);
        float middle = (m_main?.Size.Y ?? 40) * .3f * m_scale;
        scene.Stand(middle, brush =>
        {
            var site = new Site(brush, view, state, light, m_seed, state == BuildingState.Garden ? Marks : null);
            foreach (Part part in m_parts)
                part.Paint(site);
            if (state == BuildingState.Scaffold && m_main != null)
                Scaffold.Paint(site, m_main);
        });
        if (state >= BuildingState.House)
            scene.Lamp(0, -40 * m_scale, 110 * m_scale);
        m_surroundings.Lay(scene, state, m_scale);
        foreach (Ware ware in m_wares.Where(ware => ware.States.Contains((char)('0' + (int)state))))
            ware.Thing(scene, ware.At.X * m_scale, ware.At.Y * m_scale, m_scale);
        if (state == BuildingState.Garden)
            m_garden?.Lay(scene, m_scale, m_seed);
        return scene;
    }
}
