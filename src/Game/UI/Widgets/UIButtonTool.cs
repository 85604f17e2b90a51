namespace Pebblewick;

/// <summary>A button that also tells when a finger goes down on it and leaves it.</summary>
public sealed class UIButtonTool : Button
{
    Action? m_onPointerUp, m_onPointerDown;

    public void SetOnPointerDown(Action onPointerDown) => m_onPointerDown = onPointerDown;
    public void SetOnPointerUp(Action onPointerUp) => m_onPointerUp = onPointerUp;
    public void ClearOnPointerDown() => m_onPointerDown = null;
    public void ClearOnPointerUp() => m_onPointerUp = null;

    public override void PointerDown(PointerEvent e)
    {
        base.PointerDown(e);
        m_onPointerDown?.Invoke();
    }

    public override void PointerUp(PointerEvent e)
    {
        base.PointerUp(e);
        m_onPointerUp?.Invoke();
    }
}
