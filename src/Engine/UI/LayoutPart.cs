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
        if (Object?.Transform is RectTransform rect)
            Host.Current.Layout.Changed(rect);
    }
}
