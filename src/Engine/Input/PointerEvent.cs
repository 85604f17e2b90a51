namespace Pebblewick.Engine;

/// <summary>What a finger did to an interface element or a collider.</summary>
public sealed class PointerEvent
{
    public required Finger Finger { get; init; }

    /// <summary>
    /// The object that took the press; it also gets the release, wherever that happens. When a drag begins that another object
    /// takes, the press ends there.
    /// </summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>Screen pixels since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Notches of the wheel.</summary>
    public float Wheel { get; internal set; }

    public bool Dragging { get; internal set; }
}

public interface IPointerDown { void PointerDown(PointerEvent e); }

/// <summary>Told to the object that took the press.</summary>
public interface IPointerUp { void PointerUp(PointerEvent e); }

/// <summary>Pressed and released on the same object without a drag in between.</summary>
public interface IPointerClick { void PointerClick(PointerEvent e); }

public interface IPointerEnter { void PointerEnter(PointerEvent e); }

public interface IPointerExit { void PointerExit(PointerEvent e); }

/// <summary>Takes drags; the nearest one at or above the pressed object gets them, at every frame from the beginning to the end.</summary>
public interface IPointerDrag
{
    void BeginDrag(PointerEvent e);
    void Drag(PointerEvent e);
    void EndDrag(PointerEvent e);
}

public interface IPointerWheel { void PointerWheel(PointerEvent e); }
