namespace Pebblewick;

/// <summary>A piece of a jigsaw that can be taken into the hand. It throws a shadow, and a red edge says that it lies on a wrong place.</summary>
public sealed class JigsawPiece : UIPart<UIJigsawPuzzle>
{
    /// <summary>Of a cell: tabs aren't touched, since they lie on the neighbours.</summary>
    const float TouchInset = .5f;

    [Child("m_imageIcon")] readonly Image m_imageIcon = null!;
    [Child("Shadow")] readonly Image m_shadow = null!;
    [Child("Edge{1..4}")] readonly Image[] m_edges = null!;
    Tween? m_move;

    /// <summary>Where it is taken from; null for one that lies where it belongs.</summary>
    public JigsawPuzzleManager.Origin? Origin { get; set; }

    protected override void OnCreate()
    {
        var drag = m_imageIcon.Object.GetOrAdd<DragTrigger>();
        drag.Began = e =>
        {
            if (Origin is { } origin)
                Window.Lift(origin, e.Finger.ScreenPosition);
        };
        drag.Dragged = e => Window.MoveTo(e.Finger.ScreenPosition);
        drag.Ended = e => Window.Drop(e.Finger.ScreenPosition);
    }

    public void Refresh(string sprite, Vector2 cell, bool isWrong)
    {
        Object.Rect.SizeDelta = cell * 2;
        (Object.Transform.LocalScale, Object.Transform.LocalAngles) = (Vector3.One, default);
        Vector2 inset = cell * TouchInset;
        m_imageIcon.TouchInset = new(inset.X, inset.Y, inset.X, inset.Y);
        m_imageIcon.SetSprite(sprite);
        m_shadow.SetSprite(sprite);
        m_shadow.SetActive(isWrong);
        foreach (Image edge in m_edges)
        {
            edge.SetActive(isWrong);
            edge.SetSprite(sprite);
        }
    }

    /// <summary>Larger, aslant and high above the table.</summary>
    public void Lift(float scale, float angle)
    {
        Origin = null;
        m_shadow.SetActive(true);
        Object.Transform.LocalAngles = new(0, 0, angle);
        m_move = Tween.Scale(Object.Transform, new(scale, scale, 1), .12f).Play();
    }

    /// <summary>Slides to where it lies, from another point.</summary>
    public void MoveFrom(Vector2 place, float seconds)
    {
        Vector2 end = Object.Rect.AnchoredPosition;
        Object.Transform.SetAsLast();
        Object.Rect.AnchoredPosition = place;
        m_move = Tween.Anchored(Object.Rect, end, seconds).OnComplete(Land).Play();
    }

    void Land()
    {
        if (Origin == null)
            Object.Transform.SetAsFirst();
        AgileManager.Mode2("PuzzleBlock_Land", Object).Play();
    }

    public void Stop()
    {
        m_move?.Kill();
        m_move = null;
        Origin = null;
    }
}
