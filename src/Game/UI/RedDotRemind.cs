namespace Pebblewick;

/// <summary>
/// Counts what waits for the player, in a tree of names such as "Pet", "3", "5". A reminder counts at every point on its way, so a
/// window asks any of them whether it has to show its red dot. Counts may fall below 0.
/// </summary>
public sealed class RedDotRemind
{
    public sealed class RemindPoint
    {
        public int count;
        public readonly Dictionary<string, RemindPoint> children = [];

        /// <summary>Told the new count.</summary>
        public Action<int>? onPointChange;

        internal void Set(int number)
        {
            count = number;
            onPointChange?.Invoke(number);
        }
    }

    readonly RemindPoint m_rootPoint = new();

    public void AddPoint(params ReadOnlySpan<string> paths)
    {
        RemindPoint point = m_rootPoint;
        point.count++;
        foreach (string name in paths)
        {
            point = Child(point, name);
            point.Set(point.count + 1);
        }
    }

    /// <summary>Ends at the first name that is not there; what lies before it has counted down.</summary>
    public void RemovePoint(params ReadOnlySpan<string> paths)
    {
        RemindPoint? point = m_rootPoint;
        point.count--;
        foreach (string name in paths)
        {
            if (!point.children.TryGetValue(name, out point))
                return;
            point.Set(point.count - 1);
        }
    }

    /// <summary>The count below these names; without any, of all.</summary>
    public int GetCount(params ReadOnlySpan<string> paths) => GetPoint(paths)?.count ?? 0;

    public void AddListener(Action<int> listener, params ReadOnlySpan<string> paths)
    {
        RemindPoint point = m_rootPoint;
        foreach (string name in paths)
            point = Child(point, name);
        point.onPointChange += listener;
    }

    public void RemoveListener(Action<int> listener, params ReadOnlySpan<string> paths)
    {
        if (GetPoint(paths) is { } point)
            point.onPointChange -= listener;
    }

    /// <summary>Sets all counts to 0 and tells the listeners, who stay.</summary>
    public void Clear() => ClearPoint(m_rootPoint);

    static void ClearPoint(RemindPoint point)
    {
        point.Set(0);
        foreach (RemindPoint child in point.children.Values.ToArray())
            ClearPoint(child);
    }

    RemindPoint? GetPoint(ReadOnlySpan<string> paths)
    {
        RemindPoint? point = m_rootPoint;
        foreach (string name in paths)
        {
            if (!point.children.TryGetValue(name, out point))
                return null;
        }
        return point;
    }

    static RemindPoint Child(RemindPoint point, string name)
    {
        if (!point.children.TryGetValue(name, out RemindPoint? child))
            point.children.Add(name, child = new());
        return child;
    }
}
