using System.Text;
using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

/// <summary>
/// Tells apart what changed between two looks at Raylib's state. The mouse is finger 0; on a touch screen the system moves it with
/// the first finger.
/// </summary>
sealed class RaylibInput : IInput
{
    static readonly (KeyboardKey From, Key To)[] s_keys =
    [
        (KeyboardKey.Escape, Key.Back), (KeyboardKey.Tab, Key.Tab), (KeyboardKey.Enter, Key.Enter), (KeyboardKey.KpEnter, Key.Enter),
        (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Delete, Key.Delete), (KeyboardKey.Left, Key.Left),
        (KeyboardKey.Right, Key.Right), (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End),
    ];

    static readonly (KeyboardKey From, Key To)[] s_commands = [(KeyboardKey.C, Key.Copy), (KeyboardKey.V, Key.Paste), (KeyboardKey.A, Key.SelectAll)];

    readonly List<InputEvent> m_events = [];
    readonly List<KeyboardKey> m_pressed = [];
    Vector2 m_mouse;
    bool m_down, m_focused = true, m_minimized;
    int m_width = Raylib.GetRenderWidth(), m_height = Raylib.GetRenderHeight();

    /// <summary>A window must be open.</summary>
    public RaylibInput() => Presses.Listen();

    public void Add(InputEvent e) => m_events.Add(e);

    public void Take(List<InputEvent> to)
    {
        to.AddRange(m_events);
        m_events.Clear();
    }

    public void TextEntry(bool on) { }

    /// <summary>To be called more often than there are frames, so that all that happens keeps its order.</summary>
    public void Look()
    {
        Raylib.PollInputEvents();
        LookAtWindow();
        if (!m_minimized)   // then Windows says that it has no size
            LookAtMouse();
        LookAtKeys();
    }

    public void LookAtWindow()
    {
        if (Changed(ref m_minimized, Raylib.IsWindowMinimized()))
            Add(new(m_minimized ? InputKind.Pause : InputKind.Resume));
        if (Changed(ref m_focused, Raylib.IsWindowFocused()))
            Add(new(m_focused ? InputKind.FocusGained : InputKind.FocusLost));
        int width = Raylib.GetRenderWidth(), height = Raylib.GetRenderHeight();
        if (!m_minimized && (width, height) != (m_width, m_height))
        {
            (m_width, m_height) = (width, height);
            Add(new(InputKind.Resize));
        }
        if (Raylib.WindowShouldClose())
            Add(new(InputKind.Close));
    }

    static bool Changed(ref bool known, bool now)
    {
        bool changed = known != now;
        known = now;
        return changed;
    }

    void LookAtMouse()
    {
        Vector2 mouse = ToScreen(Raylib.GetMousePosition());
        if (Raylib.GetMouseWheelMoveV().Y is not 0 and var wheel)
            Add(new(InputKind.Wheel, Position: mouse, Amount: wheel));
        if (OperatingSystem.IsLinux() && X11Clicks.IsAhead)
            return;   // a press that Raylib hasn't heard of yet would count twice
        while (Presses.Take(out Vector2 place))
        {
            if (m_down)
                Add(new(InputKind.FingerUp, Position: m_mouse));
            (m_mouse, m_down) = (ToScreen(place), true);
            Add(new(InputKind.FingerDown, Position: m_mouse, Touch: IsTouch));
        }
        if (mouse != m_mouse)
        {
            m_mouse = mouse;
            Add(new(InputKind.FingerMove, Position: mouse));
        }
        if (Changed(ref m_down, Raylib.IsMouseButtonDown(MouseButton.Left)))
            Add(new(m_down ? InputKind.FingerDown : InputKind.FingerUp, Position: mouse, Touch: IsTouch));
    }

    /// <summary>Whether the last press came from a touch screen. Only Windows tells.</summary>
    static bool IsTouch => OperatingSystem.IsWindows() && WindowMessages.Touched;

    /// <summary>From points below the upper left corner to pixels above the lower left one.</summary>
    Vector2 ToScreen(Vector2 place)
    {
        float density = m_width / (float)Raylib.GetScreenWidth();
        return new(place.X * density, m_height - place.Y * density);
    }

    void LookAtKeys()
    {
        // A key that was released again since the last look counts, too.
        m_pressed.Clear();
        while (Raylib.GetKeyPressed() is not 0 and var key)
            m_pressed.Add((KeyboardKey)key);
        foreach ((KeyboardKey from, Key to) in s_keys)
        {
            bool pressed = m_pressed.Contains(from);
            if (pressed || Raylib.IsKeyPressedRepeat(from))
                Add(new(InputKind.KeyDown, Key: to));
            if (Raylib.IsKeyReleased(from) || pressed && !Raylib.IsKeyDown(from))
                Add(new(InputKind.KeyUp, Key: to));
        }
        bool command = OperatingSystem.IsMacOS()
            ? Raylib.IsKeyDown(KeyboardKey.LeftSuper) || Raylib.IsKeyDown(KeyboardKey.RightSuper)
            : Raylib.IsKeyDown(KeyboardKey.LeftControl) || Raylib.IsKeyDown(KeyboardKey.RightControl);
        foreach ((KeyboardKey from, Key to) in s_commands)
        {
            if (command && m_pressed.Contains(from))
                Add(new(InputKind.KeyDown, Key: to, Text: to == Key.Paste ? Raylib.GetClipboardText_() : null));
        }
        while (Raylib.GetCharPressed() is not 0 and var letter)
            Add(new(InputKind.Text, Text: new Rune(letter).ToString()));
    }
}
