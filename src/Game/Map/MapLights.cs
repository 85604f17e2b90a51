namespace Pebblewick;

/// <summary>What shines in the evening, over a picture of the village: windows and lamps, or what is seen from far away.</summary>
public sealed class MapLights : Graphic
{
    /// <summary>The part of its light in which a lighthouse dazzles.</summary>
    const float Core = .4f;

    public Sprite? sprite;

    /// <summary>Only lighthouses, or all but them.</summary>
    public bool lighthouses;

    readonly List<(Transform From, float Up, float Reach)> m_lights = [];
    Camera? m_camera;

    /// <summary>Where the first of them is, on the map.</summary>
    public Vector3? Place => m_lights.Count > 0 ? m_lights[0].From.Position : null;

    /// <summary>Takes those of a map; null takes none.</summary>
    public void Light(GameMapView? map)
    {
        m_lights.Clear();
        m_camera = map?.GameCamera;
        if (m_camera != null)
            Add(m_camera.Transform.Parent!);
    }

    void Add(Transform part)
    {
        if (!part.Object.ActiveSelf)
            return;
        if (part.Object.Get<SpriteRenderer>() is { Sprite: { Loaded: true, Name: var name } } picture && Shine(name) is { Reach: > 0 } light)
            m_lights.Add((part, picture.Bounds.Height * light.Up, light.Reach));
        for (int i = 0; i < part.Count; i++)
            Add(part[i]);
    }

    /// <summary>How high above the middle of its picture something shines, as a part of its height, and how far.</summary>
    (float Up, float Reach) Shine(string name)
    {
        if (name.StartsWith("land_", StringComparison.Ordinal) || name.EndsWith("_ground", StringComparison.Ordinal) || name.Contains("lighthouse", StringComparison.Ordinal) != lighthouses)
            return default;
        return name switch
        {
            "far_lighthouse" or "lighthouse_3" => (.36f, 640),
            _ when lighthouses => default,
            _ when name.StartsWith("lamp", StringComparison.Ordinal) => (.3f, 110),
            _ when name.EndsWith("_3", StringComparison.Ordinal) || name.Contains("_cottage", StringComparison.Ordinal) || name.Contains("_house", StringComparison.Ordinal) => (-.12f, 250),
            _ => default,
        };
    }

    protected override void Draw(Painter painter)
    {
        if (sprite is not { Loaded: true } || !m_camera.Alive() || GlobalVars.cameraUI is not { } camera)
            return;
        float size = camera.OrthographicSize / m_camera.OrthographicSize;
        foreach ((Transform from, float up, float reach) in m_lights)
        {
            if (!from.Alive())
                continue;
            Vector3 at = Transform.ToLocal(camera.ScreenToWorld(m_camera.WorldToScreen(from.ToWorld(new(0, up, 0)))));
            Glow(reach * size);
            if (lighthouses)
                Glow(reach * size * Core);

            void Glow(float side) => painter.Sprite(sprite, new(at.X - side / 2, at.Y - side / 2, side, side));
        }
    }
}
