namespace Pebblewick;

/// <summary>
/// Where its rectangle stands in a wide window, and how large: beside what one plays with, or in front of the land. In all other windows it
/// keeps its own place.
/// </summary>
public class AdaptationWide : AdaptationBase
{
    /// <summary>The room beside the middle for which all that stands there is drawn. With less of it, all becomes smaller by the same share.</summary>
    const float Column = 1320;

    /// <summary>The point of the parent, and of this rectangle, from which <see cref="offset"/> counts.</summary>
    public Vector2 anchor, offset;

    /// <summary>It only stands so much higher, or is so much larger from its lower left corner on.</summary>
    public float lift;
    public Vector2 grow;

    /// <summary>0 keeps its own.</summary>
    public Vector2 size;

    /// <summary>Counts from an edge of the middle instead: -1 for the left one, 1 for the right one.</summary>
    public int beside;

    /// <summary>Is as wide as the window.</summary>
    public bool fill;

    /// <summary>How many times as large it is, and whether that is less where the window isn't wide enough.</summary>
    public float scale = 1;
    public bool fits;

    /// <summary>In a window that isn't wide.</summary>
    protected Pose Own { get; private set; }

    /// <summary>What it stands beside: the page to which it belongs, or else the board.</summary>
    protected virtual float MiddleWidth => Object.FindUp<AdaptationMiddle>()?.Width ?? AdaptationBoard.Current?.Width ?? 0;

    protected override void DoAwake()
    {
        RectTransform rect = Object.Rect;
        Own = new(rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition, rect.SizeDelta, rect.LocalScale);
    }

    protected override void WhenScreenChange()
    {
        if (Object.Get<LayoutElement>() is { } element)
            element.Ignore = Screen.IsWide;   // in a column or a row, it has left that
        RectTransform rect = Object.Rect;
        (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition, rect.SizeDelta, rect.LocalScale) = GetPose();
    }

    protected virtual Pose GetPose() => Screen.IsWide ? GetWidePose() : Own;

    protected Pose GetWidePose()
    {
        if (lift != 0 || grow != default)
            return Own with { Place = Own.Place + new Vector2(0, lift) + grow * Object.Rect.Pivot, Size = Own.Size + grow };
        float window = Screen.GameHeight * Screen.Aspect, middle = MiddleWidth;
        float fit = beside == 0 ? 1 : Math.Min(1, (window - middle) / 2 / Column), factor = scale * fit;
        Vector2 own = size == default ? Own.Size : size;
        if (fits)
            factor = Math.Min(factor, window / own.X);
        if (fill)
            own.X = window / factor;
        Vector2 seen = own * factor, from = anchor, place = offset;
        if (beside != 0)
        {
            from.X = .5f;
            place.X = beside * (middle / 2 + seen.X / 2 + offset.X * fit);
        }
        return new(from, from, place + seen * (Object.Rect.Pivot - from), own, Own.Scale * factor);
    }

    /// <param name="Min">Its anchors, as <paramref name="Max"/>.</param>
    protected readonly record struct Pose(Vector2 Min, Vector2 Max, Vector2 Place, Vector2 Size, Vector3 Scale);
}
