namespace Pebblewick;

/// <summary>On a cell of a list: only drags that begin along the list move it. The others are left to those who carry the cell away.</summary>
public sealed class LoopListDragLocker : Component, IPointerDrag
{
    LoopList? m_dragged;
    PointerEvent? m_drag;
    bool m_lock;

    /// <summary>Whether the drag moves the list.</summary>
    public bool IsDrag => m_dragged != null;

    /// <summary>Whether there is a drag of which it is known where it goes.</summary>
    public bool Checked => m_drag != null;

    /// <summary>Keeps all drags from the list, which stops when one moves it now.</summary>
    public void Lock()
    {
        m_lock = true;
        if (m_drag == null)
            return;
        LoopList? list = m_dragged;
        EndDrag(m_drag);
        list?.Stop();
    }

    public void Unlock() => m_lock = false;

    public void BeginDrag(PointerEvent e)
    {
        if (m_lock)
            return;
        m_drag = e;
        Vector2 way = e.Finger.ScreenPosition - e.Finger.StartPosition;
        LoopList? list = Object.FindUp<LoopList>();
        m_dragged = list?.Horizontal == Math.Abs(way.X) > Math.Abs(way.Y) ? list : null;
        m_dragged?.BeginDrag(e);
    }

    public void Drag(PointerEvent e) => m_dragged?.Drag(e);

    public void EndDrag(PointerEvent e)
    {
        m_dragged?.EndDrag(e);
        (m_dragged, m_drag) = (null, null);
    }
}
