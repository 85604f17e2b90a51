namespace Pebblewick.Engine;

/// <summary>Shows which part of a content is in view.</summary>
public sealed class ScrollBar : Component
{
    /// <summary>Covers as much of the bar as is in view of the content.</summary>
    public RectTransform? Handle;

    public bool Vertical;

    /// <summary>The part that is in view, 0 to 1.</summary>
    public float Size { get; set => Set(ref field, value); } = 1;

    /// <summary>How far it has gone, from 0 at the left or bottom to 1.</summary>
    public float Value { get; set => Set(ref field, value); }

    void Set(ref float field, float value)
    {
        if (field == value || float.IsNaN(value))
            return;
        field = Math.Clamp(value, 0, 1);
        if (!Handle.Alive())
            return;
        int axis = Vertical ? 1 : 0;
        Handle.AnchorMin = Handle.AnchorMin.With(axis, Value * (1 - Size));
        Handle.AnchorMax = Handle.AnchorMax.With(axis, Value * (1 - Size) + Size);
    }
}
