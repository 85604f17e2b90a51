namespace Pebblewick.Engine;

/// <summary>Arranges layout groups once a frame, or at once when asked.</summary>
public sealed class Layout
{
    internal void SizeChanged(RectTransform rect) { }
    internal void ChildrenChanged(RectTransform parent) { }
    internal void Update() { }

    /// <summary>Arranges everything below a rectangle now, so that its numbers can be read.</summary>
    public void Rebuild(RectTransform root) => throw new NotImplementedException();
}
