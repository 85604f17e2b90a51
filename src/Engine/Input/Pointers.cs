/*
 * Turns queued finger and wheel events into pointer calls on the components of scene objects. Add
 * only stores events; Update takes them in order, then hovers and drags each finger that is still
 * down, so a held finger is handled once there however many moves came. Press picks the receivers
 * of click, drag and press, and the Pointer keeps them until Release clears them. Hit chooses the
 * object that is met, Nearest climbs from it to a listener, and Tell makes the calls.
 */
namespace Pebblewick.Engine;

/// <summary>
/// Brings fingers to the interface and to colliders: presses, clicks, drags and the wheel. Each thing that a finger does reaches
/// the interface first and then the gestures of <see cref="Fingers"/>.
/// </summary>
public sealed class Pointers
{
    /// <summary>What a finger has to do with objects.</summary>
    sealed class Pointer
    {
        public required PointerEvent Event { get; init; }

        /// <summary>The object that it meets, and those above that one.</summary>
        public List<SceneObject> Over = [], WasOver = [];

        /// <summary>
        /// Chosen at the press and kept until the release, wherever the finger goes meanwhile; null
        /// when nothing there listens.
        /// </summary>
        public SceneObject? Clicked, Dragged;

        /// <summary>Where the pointer was in the last frame.</summary>
        public Vector2 Last;
    }

    readonly List<InputEvent> m_events = [];
    /// <summary>
    /// One for each finger, made at its first event and kept. Its PointerEvent is used again for
    /// every call, so a listener that stores it sees later values.
    /// </summary>
    readonly List<Pointer> m_pointers = [];
    readonly List<Drawable> m_under = [];

    static Fingers Fingers => Host.Current.Fingers;

    internal void Add(InputEvent e) => m_events.Add(e);

    internal void Update()
    {
        try
        {
            foreach (InputEvent e in m_events)
                Take(e);
        }
        finally
        {
            // Runs even if an event throws, so the same events aren't taken again in the next
            // frame.
            m_events.Clear();
        }
        foreach (Pointer pointer in m_pointers)
        {
            if (pointer.Event.Finger.Down)
            {
                Hover(pointer, Hit(pointer.Event.Finger.ScreenPosition));
                Drag(pointer);
            }
        }
    }

    /// <summary>Whether an interface element lies under a screen point.</summary>
    public bool OverUI(Vector2 screen) => Interface(screen) != null;

    /// <summary>Whether the interface under a screen point keeps fingers from moving the world.</summary>
    public bool HoldsWorld(Vector2 screen) => Interface(screen) is { } found && found.FindUp<DragThrough>() == null;

    void Take(InputEvent e)
    {
        if (e.Kind is not (InputKind.FingerDown or InputKind.FingerMove or InputKind.FingerUp or InputKind.Wheel))
            return;
        Finger finger = Fingers[e.Finger];
        Pointer pointer = Of(finger);
        switch (e.Kind)
        {
            case InputKind.FingerDown when !finger.Down:
                // Comes first because Press below takes its starting point from the finger's
                // ScreenPosition.
                finger.Press(e.Position, e.Touch);
                Press(pointer, Hit(e.Position));
                Fingers.Press(finger);
                break;
            case InputKind.FingerUp when finger.Down:
                finger.MoveTo(e.Position);
                // Must be read before Release, whose Drag sets Last to this very position. It
                // tells the gestures whether a last stretch is still untold.
                bool moved = e.Position != pointer.Last;
                Release(pointer, Hit(e.Position));
                Fingers.Release(finger, moved);
                break;
            case InputKind.FingerMove:
                finger.MoveTo(e.Position);
                // Update skips fingers that are up, so a mouse with no button down is hovered
                // here.
                if (!finger.Down)
                    Hover(pointer, Hit(e.Position));
                break;
            case InputKind.Wheel:
                // Set for this call only: the event object is shared, and later calls must not see
                // an old wheel amount.
                pointer.Event.Wheel = e.Amount;
                Tell<IPointerWheel>(Nearest<IPointerWheel>(Hit(e.Position)), pointer, static (listener, e) => listener.PointerWheel(e));
                pointer.Event.Wheel = 0;
                Fingers.Wheel(e.Position, e.Amount);
                break;
        }
    }

    Pointer Of(Finger finger)
    {
        foreach (Pointer known in m_pointers)
        {
            if (known.Event.Finger == finger)
                return known;
        }
        var pointer = new Pointer { Event = new() { Finger = finger } };
        m_pointers.Add(pointer);
        return pointer;
    }

    void Press(Pointer pointer, SceneObject? hit)
    {
        Hover(pointer, hit);
        pointer.Last = pointer.Event.Finger.ScreenPosition;
        pointer.Clicked = Nearest<IPointerClick>(hit);
        pointer.Dragged = Nearest<IPointerDrag>(hit);
        // An object that only takes clicks still counts as pressed, so its IPointerUp, if any,
        // hears of the release.
        pointer.Event.Pressed = Nearest<IPointerDown>(hit) ?? pointer.Clicked;
        Tell<IPointerDown>(pointer.Event.Pressed, pointer, static (listener, e) => listener.PointerDown(e));
    }

    void Release(Pointer pointer, SceneObject? hit)
    {
        Hover(pointer, hit);
        PointerEvent e = pointer.Event;
        // Moves queued together with the release haven't been dragged yet. A press at x 0 and a
        // release at x 40 in one frame begins a drag here, if something takes drags, and so is no
        // click.
        if (e.Finger.ScreenPosition != pointer.Last)
            Drag(pointer);
        TellUp(pointer);
        // Dragging is set only when something takes drags, so without such an object a finger that
        // slid but ends on the same clickable object still clicks.
        if (!e.Dragging && pointer.Clicked != null && Nearest<IPointerClick>(hit) == pointer.Clicked)
            Tell<IPointerClick>(pointer.Clicked, pointer, static (listener, e) => listener.PointerClick(e));
        if (e.Dragging)
            Tell<IPointerDrag>(pointer.Dragged, pointer, static (listener, e) => listener.EndDrag(e), ends: true);
        (e.Pressed, e.Dragging, e.Delta, pointer.Clicked, pointer.Dragged) = (null, false, default, null, null);
        if (e.Finger.Index > 0)
            Hover(pointer, null);   // only the mouse stays on the screen
    }

    static void TellUp(Pointer pointer) =>
        Tell<IPointerUp>(pointer.Event.Pressed, pointer, static (listener, e) => listener.PointerUp(e), ends: true);

    static void Drag(Pointer pointer)
    {
        PointerEvent e = pointer.Event;
        // Kept up to date even before a drag begins, so the first Delta holds only the latest
        // step: after steps of 3 and 4 pixels the finger is 7 away, past the slip of 5, and the
        // drag begins with 4.
        e.Delta = e.Finger.ScreenPosition - pointer.Last;
        pointer.Last = e.Finger.ScreenPosition;
        if (pointer.Dragged == null || !e.Finger.Moved)
            return;
        if (!e.Dragging)
        {
            e.Dragging = true;
            // A button inside a draggable list loses its press here; clearing Pressed keeps
            // Release from telling it a second time.
            if (e.Pressed != pointer.Dragged)
            {
                TellUp(pointer);
                e.Pressed = null;
            }
            Tell<IPointerDrag>(pointer.Dragged, pointer, static (listener, e) => listener.BeginDrag(e));
        }
        Tell<IPointerDrag>(pointer.Dragged, pointer, static (listener, e) => listener.Drag(e));
    }

    static void Hover(Pointer pointer, SceneObject? hit)
    {
        if (hit == (pointer.Over.Count > 0 ? pointer.Over[0] : null))
            return;
        (pointer.Over, pointer.WasOver) = (pointer.WasOver, pointer.Over);
        pointer.Over.Clear();
        for (Transform? at = hit?.Transform; at != null; at = at.Parent)
            pointer.Over.Add(at.Object);
        // Only the difference is told: going from one child to its sibling, the first exits, the
        // second enters, and their common parent hears nothing.
        foreach (SceneObject left in pointer.WasOver)
        {
            if (!pointer.Over.Contains(left))
                Tell<IPointerExit>(left, pointer, static (listener, e) => listener.PointerExit(e), ends: true);
        }
        foreach (SceneObject met in pointer.Over)
        {
            if (!pointer.WasOver.Contains(met))
                Tell<IPointerEnter>(met, pointer, static (listener, e) => listener.PointerEnter(e));
        }
    }

    /// <summary>What a finger meets at a screen point: the interface covers the world.</summary>
    SceneObject? Hit(Vector2 screen) => Interface(screen) ?? Colliders.First(screen)?.Object;

    /// <summary>The interface element under a screen point, or null.</summary>
    public SceneObject? Interface(Vector2 screen)
    {
        m_under.Clear();
        Host.Current.Renderer.Under(screen, m_under);
        // The first match wins, so the result rests on the order in which the renderer fills the
        // list.
        foreach (Drawable drawable in m_under)
        {
            // Labels also stand in the world, and there they are only seen.
            if (drawable is Graphic && drawable.Object.FindUp<Canvas>() != null)
                return drawable.Object;
        }
        return null;
    }

    /// <summary>The nearest object from this one up that listens.</summary>
    static SceneObject? Nearest<T>(SceneObject? from) where T : class
    {
        for (Transform? at = from?.Transform; at != null; at = at.Parent)
        {
            IReadOnlyList<Component> components = at.Object.Components;
            for (int i = 0; i < components.Count; i++)
            {
                // A listener that takes no fingers now is passed over, and the search goes on
                // upwards.
                if (components[i] is T && components[i].TakesFingers)
                    return at.Object;
            }
        }
        return null;
    }

    /// <param name="ends">What has begun also ends for those that were switched off in between.</param>
    static void Tell<T>(SceneObject? target, Pointer pointer, Action<T, PointerEvent> call, bool ends = false) where T : class
    {
        if (!target.Alive())
            return;
        IReadOnlyList<Component> components = target.Components;
        for (int i = 0; i < components.Count; i++)
        {
            Component component = components[i];
            if (component is not T listener || !(ends || component.TakesFingers))
                continue;
            // Caught for each listener, so one that fails keeps neither the others from their call
            // nor Release from clearing its state.
            try
            {
                call(listener, pointer.Event);
            }
            catch (Exception error)
            {
                Log.Error($"{component.GetType().Name} on \"{target.Name}\"", error);
            }
        }
    }
}
