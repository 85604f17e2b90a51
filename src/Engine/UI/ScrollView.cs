namespace Pebblewick.Engine;

/// <summary>Moves a content that is larger than its own rectangle, and clips it. A smaller one stands at the top left.</summary>
public sealed class ScrollView : Scroller
{
    /// <summary>What is moved; the first child unless something else is set.</summary>
    public RectTransform? Content
    {
        get;
        set
        {
            field = value;
            if (Awoken)
                PutAtStart();
        }
    }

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

    protected internal override void Awake()
    {
        base.Awake();
        if (Content == null && Transform.Count > 0)
            Content = Transform[0] as RectTransform;
        else
            PutAtStart();
    }

    /// <summary>Shows the top left of the content, which stays in its place when the content grows.</summary>
    void PutAtStart()
    {
        if (!Content.Alive())
            return;
        Vector2 corner = Corner;
        Content.Pivot = new(0, 1);
        Content.LocalPosition += new Vector3(corner - Corner, 0);
        Position = new(0, 1);
    }

    /// <summary>The bottom left of the content in the space of the view.</summary>
    Vector2 Corner => new Vector2(Content!.LocalPosition.X, Content.LocalPosition.Y) + Content.Rect.Min * new Vector2(Content.LocalScale.X, Content.LocalScale.Y);

    public override bool Scrolls(int axis) => Content.Alive() && (axis == 0 ? Horizontal : Vertical);

    float PositionOn(int axis) => Content.Alive() && Hidden(axis) > 0 ? Math.Clamp(Before(axis) / Hidden(axis), 0, 1) : axis;

    /// <summary>How much larger the content is.</summary>
    float Hidden(int axis) => Content!.Size[axis] * Content.LocalScale[axis] - Object.Rect.Size[axis];

    /// <summary>What of the content is hidden at the left or the bottom.</summary>
    float Before(int axis) => (Object.Rect.Rect.Min - Corner)[axis];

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
