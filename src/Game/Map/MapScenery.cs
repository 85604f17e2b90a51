using System.Globalization;

namespace Pebblewick;

/// <summary>
/// The painted land of a map, with all that always stands there. A row of its text is a sprite, its place, its size, and the colour that it takes.
/// </summary>
public sealed class MapScenery : Component
{
    const string Ground = "_ground";
    const int LandOrder = -20, GroundOrder = -10;

    /// <summary>How things move, by the beginning of their names.</summary>
    static readonly (string Kind, string Clip)[] s_motions = [("boat_", "boat_rocks"), ("trawler_", "boat_rocks"), ("duck", "boat_rocks"), ("gull", "gull_glides")];

    public string places = "";

    readonly List<Transform> m_land = [];

    protected override void Awake()
    {
        foreach (string row in Assets.Find<TextAsset>(places)?.Text.Split('\n', StringSplitOptions.RemoveEmptyEntries) ?? [])
            Add(row.Split(' '));
    }

    /// <summary>The land itself is the ground of the map. All else stands among the buildings.</summary>
    protected override void Start()
    {
        if (GameMapLogic.Instance?.mapView.GetRoot(EMapLayer.Ground) is not { } ground)
            return;
        foreach (Transform land in m_land)
            land.SetParent(ground);
    }

    void Add(string[] row)
    {
        if (Sprite.Find(row[0]) is not { } sprite)
            return;   // a building, which changes its looks
        float scale = Number(row[3]);
        Vector2 place = new(Number(row[1]), Number(row[2]));
        var item = new SceneObject(row[0], Transform);
        item.Transform.LocalPosition = new(place / SpriteRenderer.PixelsPerUnit, GameMapView.GetOrderZFloat(place) - GameMapView.GetOrderZFloat(default));
        item.Transform.LocalScale = new(scale, scale, 1);
        SpriteRenderer renderer = item.Add<SpriteRenderer>();
        renderer.Sprite = sprite;
        renderer.Order = row[0].StartsWith("land_", StringComparison.Ordinal) && !row[0].Contains("enclosure", StringComparison.Ordinal) ? LandOrder : row[0].EndsWith(Ground, StringComparison.Ordinal) ? GroundOrder : 0;
        if (renderer.Order == LandOrder)
            m_land.Add(item.Transform);
        if (row.Length > 4)
            renderer.Color = Color.Parse(row[4]);
        foreach ((string kind, string clip) in s_motions)
        {
            if (!row[0].StartsWith(kind, StringComparison.Ordinal))
                continue;
            ClipPlayer motion = item.Add<ClipPlayer>();
            motion.Play(clip);
            motion.Position = MathF.Abs(place.X + place.Y) / SpriteRenderer.PixelsPerUnit;   // no two in step
        }
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
