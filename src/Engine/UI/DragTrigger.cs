namespace Pebblewick.Engine;

/// <summary>Lets code listen to drags on any object. A scroll view around it no longer gets them; one on the same object does.</summary>
public sealed class DragTrigger : Component, IPointerDrag
{
    public Action<PointerEvent>? Began, Dragged, Ended;

    void IPointerDrag.BeginDrag(PointerEvent e) => Began?.Invoke(e);
    void IPointerDrag.Drag(PointerEvent e) => Dragged?.Invoke(e);
    void IPointerDrag.EndDrag(PointerEvent e) => Ended?.Invoke(e);
}
