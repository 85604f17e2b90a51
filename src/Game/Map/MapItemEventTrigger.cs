namespace Pebblewick;

/// <summary>Lets fingers reach a thing on the map. It needs a collider.</summary>
public class MapItemEventTrigger : Component
{
    public event Action<Finger>? OnFingerDown, OnFingerUp, OnFingerTap, OnFingerUpdate;

    public virtual void FingerDown(Finger finger) => OnFingerDown?.Invoke(finger);
    public virtual void FingerUp(Finger finger) => OnFingerUp?.Invoke(finger);
    public virtual void FingerTap(Finger finger) => OnFingerTap?.Invoke(finger);
    public virtual void FingerUpdate(Finger finger) => OnFingerUpdate?.Invoke(finger);
}
