namespace Pebblewick.Engine;

/// <summary>Lets code listen to what fingers do to any object. Drags have a <see cref="DragTrigger"/> of their own.</summary>
public sealed class PointerTrigger : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
{
    public Action<PointerEvent>? Down, Up, Clicked, Entered, Left;

    void IPointerDown.PointerDown(PointerEvent e) => Down?.Invoke(e);
    void IPointerUp.PointerUp(PointerEvent e) => Up?.Invoke(e);
    void IPointerClick.PointerClick(PointerEvent e) => Clicked?.Invoke(e);
    void IPointerEnter.PointerEnter(PointerEvent e) => Entered?.Invoke(e);
    void IPointerExit.PointerExit(PointerEvent e) => Left?.Invoke(e);
}
