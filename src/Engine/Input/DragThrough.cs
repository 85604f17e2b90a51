namespace Pebblewick.Engine;

/// <summary>For interface that stands in the world, such as a sign on a map: it takes clicks, but a finger that moves on drags the world.</summary>
public sealed class DragThrough : Component, IPointerDrag
{
    // To be dragged is to be no longer clicked.
    void IPointerDrag.BeginDrag(PointerEvent e) { }
    void IPointerDrag.Drag(PointerEvent e) { }
    void IPointerDrag.EndDrag(PointerEvent e) { }
}
