namespace Pebblewick;

/// <summary>The darkness of a tutorial over the map, and the labels and panels that are lifted above it.</summary>
public sealed class MapUI_Mask : MapItem
{
    const int m_highlightOrder = 110;

    /// <summary>What stands above the mask, with the orders that it had.</summary>
    readonly Dictionary<Canvas, int> m_highlightObjects = [];

    /// <param name="paths">What to lift. Without a canvas of its own nothing can be.</param>
    public MapUI_Mask(List<string> paths) : base(nameof(MapUI_Mask), EMapLayer.DecoTop) => Lift(paths);

    public void UpdateMask(List<string> paths)
    {
        PutBack();
        Lift(paths);
    }

    void Lift(List<string> paths)
    {
        foreach (string path in paths)
        {
            if (string.IsNullOrWhiteSpace(path))
                continue;
            if (SceneObject.FindActive(path)?.Get<Canvas>() is not { } canvas)
                GameDebug.LogError(nameof(MapUI_Mask), path);
            else if (m_highlightObjects.TryAdd(canvas, canvas.Order))
                canvas.Order = m_highlightOrder;
        }
    }

    void PutBack()
    {
        foreach ((Canvas canvas, int order) in m_highlightObjects)
            canvas.Order = order;
        m_highlightObjects.Clear();
    }

    public override void Destroy()
    {
        PutBack();
        base.Destroy();
    }
}
