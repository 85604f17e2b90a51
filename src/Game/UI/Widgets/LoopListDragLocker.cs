namespace Pebblewick;

/// <summary>On a cell of a list: only drags that begin along the list move it. The others are left to those who carry the cell away.</summary>
public sealed class LoopListDragLocker : Component, IPointerDrag
{
    LoopList? m_dragged;

    public void BeginDrag(PointerEvent e)
    {
        Vector2 way = e.Finger.ScreenPosition - e.Finger.StartPosition;
        LoopList? list = Object.FindUp<LoopList>();
        m_dragged = list?.Horizontal == Math.Abs(way.X) > Math.Abs(way.Y) ? list : null;
        m_dragged?.BeginDrag(e);
    }

    public void Drag(PointerEvent e) => m_dragged?.Drag(e);

    public void EndDrag(PointerEvent e)
    {
        m_dragged?.EndDrag(e);
        m_dragged = null;
    }
}
