namespace Pebblewick;

/// <summary>What shines in the evening, over a picture of the village: windows and lamps, or what is seen from far away.</summary>
public sealed class MapLights : Graphic
{
    /// <summary>The part of its light in which a lighthouse dazzles.</summary>
    const float Core = .26f;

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
        if (part.Object.Get<SpriteRenderer>() is { Sprite: { Loaded: true } shown } picture && MapLightConfig.Instance.Find(shown.Name) is { } light && light.isLighthouse == lighthouses)
            m_lights.Add((part, picture.Bounds.Height * light.up, light.reach));
        for (int i = 0; i < part.Count; i++)
            Add(part[i]);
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
