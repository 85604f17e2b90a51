namespace Pebblewick.Engine;

/// <summary>Moves a content that is larger than its own rectangle, and clips it. A smaller one stands at the top left.</summary>
public sealed class ScrollView : Scroller
{
    public RectTransform? Content;
    public bool Horizontal, Vertical = true;

    /// <summary>The part of the way that the content has gone: 0 is left and bottom, 1 is right and top.</summary>
    [NotCopied]
    public Vector2 Position
    {
        get => new(PositionOn(0), PositionOn(1));
        set
        {
            Stop();
            for (int axis = 0; axis < 2; axis++)
            {
                if (Scrolls(axis) && Hidden(axis) > 0 && !float.IsNaN(value[axis]))
                    Shift(axis, Before(axis) - Math.Clamp(value[axis], 0, 1) * Hidden(axis));
            }
        }
    }

    [NotCopied] public Action<Vector2>? Moved;

    public override bool Scrolls(int axis) => Content.Alive() && (axis == 0 ? Horizontal : Vertical);

    float PositionOn(int axis) => Content.Alive() && Hidden(axis) > 0 ? Math.Clamp(Before(axis) / Hidden(axis), 0, 1) : axis;

    /// <summary>How much larger the content is.</summary>
    float Hidden(int axis) => ContentSize(axis) - Object.Rect.Size[axis];

    /// <summary>What of the content is hidden at the left or the bottom.</summary>
    float Before(int axis) =>
        Object.Rect.Rect.Min[axis] - Content!.LocalPosition[axis] - Content.Rect.Min[axis] * Content.LocalScale[axis];

    float ContentSize(int axis) => Content!.Size[axis] * Content.LocalScale[axis];

    private protected override float Beyond(int axis)
    {
        float hidden = Hidden(axis), before = Before(axis);
        float place = hidden > 0 ? Math.Clamp(before, 0, hidden) : axis * hidden;
        return Math.Abs(place - before) < .01f ? 0 : place - before;
    }

    private protected override void Shift(int axis, float by)
    {
        if (by == 0)
            return;
        Content!.AnchoredPosition = Content.AnchoredPosition.With(axis, Content.AnchoredPosition[axis] + by);
        Moved?.Invoke(Position);
    }
}
