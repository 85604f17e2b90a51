namespace Pebblewick.Engine;

/// <summary>A component whose values decide how rectangles are arranged.</summary>
public abstract class LayoutPart : Component
{
    protected internal override void OnEnable() => Changed();
    protected internal override void OnDisable() => Changed();

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Changed();
    }

    void Changed()
    {
        if (Object?.Transform is not RectTransform rect)
            return;
        Host.Current.Layout.Changed(rect);
        if (rect.Parent is RectTransform parent)   // which may have to close the gap of a child that it passes over from now on
            Host.Current.Layout.Changed(parent);
    }
}
