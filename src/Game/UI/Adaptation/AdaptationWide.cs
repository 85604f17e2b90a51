namespace Pebblewick;

/// <summary>Gives its rectangle another place and size where the board has room beside it.</summary>
public sealed class AdaptationWide : AdaptationBase
{
    /// <summary>The point of the parent, and of this rectangle, from which <see cref="offset"/> counts.</summary>
    public Vector2 anchor, offset;

    /// <summary>0 keeps its own.</summary>
    public Vector2 size;

    /// <summary>Counts from the board's edge instead: -1 for the left one, 1 for the right one.</summary>
    public int beside;

    /// <summary>Only moves up by this.</summary>
    public float lift;

    /// <summary>Is as wide as the window.</summary>
    public bool fill;

    /// <summary>On the widest column; it shrinks with that.</summary>
    public float scale = 1;

    /// <summary>Only while the board is there.</summary>
    public bool onBoard;

    (Vector2 Min, Vector2 Max, Vector2 Place, Vector2 Size, Vector3 Scale) m_own;

    protected override void DoAwake()
    {
        RectTransform rect = Object.Rect;
        m_own = (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition, rect.SizeDelta, rect.LocalScale);
    }

    protected override void WhenScreenChange()
    {
        RectTransform rect = Object.Rect;
        if (!Screen.IsWide || onBoard && !WideBoard.IsAside)
        {
            (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition, rect.SizeDelta, rect.LocalScale) = m_own;
            return;
        }
        if (lift != 0)
        {
            rect.AnchoredPosition = m_own.Place + new Vector2(0, lift);
            return;
        }
        float factor = beside == 0 ? scale : scale * WideBoard.Fit;
        rect.LocalScale = m_own.Scale * factor;
        if (fill)
            rect.SizeDelta = m_own.Size with { X = WideBoard.ScreenWidth / factor };
        if (size != default)
            rect.SizeDelta = size;
        Vector2 seen = rect.SizeDelta * factor, from = anchor;
        Vector2 place = onBoard && !WideBoard.HasOrders ? offset with { Y = 0 } : offset;   // no orders above it
        if (beside != 0)
        {
            from.X = .5f;
            place = new Vector2(beside * (WideBoard.Width / 2 + seen.X / 2), 0) + place * new Vector2(beside * WideBoard.Fit, 1);
        }
        rect.AnchorMin = rect.AnchorMax = from;
        rect.AnchoredPosition = place + seen * (rect.Pivot - from);
    }
}
