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
    Vector2 m_mouse;
    bool m_down, m_focused = true, m_minimized;
    int m_width = Raylib.GetRenderWidth(), m_height = Raylib.GetRenderHeight();

    public void Add(InputEvent e) => m_events.Add(e);

    public void Take(List<InputEvent> to)
    {
        to.AddRange(m_events);
        m_events.Clear();
    }

    public void TextEntry(bool on) { }

    /// <summary>To be called more often than there are frames: a click that begins and ends between two looks is lost.</summary>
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
        float density = m_width / (float)Raylib.GetScreenWidth();
        Vector2 mouse = Raylib.GetMousePosition() * density;
        mouse.Y = m_height - mouse.Y;
        if (mouse != m_mouse)
        {
            m_mouse = mouse;
            Add(new(InputKind.FingerMove, Position: mouse));
        }
        bool down = Raylib.IsMouseButtonDown(MouseButton.Left);
        if (OperatingSystem.IsWindows())
        {
            down |= WindowMessages.Pressed;
            WindowMessages.Pressed = false;
        }
        else if (OperatingSystem.IsMacOS())
        {
            down |= MacClicks.Pressed;
            MacClicks.Pressed = false;
        }
        if (Changed(ref m_down, down))
            Add(new(m_down ? InputKind.FingerDown : InputKind.FingerUp, Position: mouse, Touch: OperatingSystem.IsWindows() && WindowMessages.Touched));
        if (Raylib.GetMouseWheelMoveV().Y is not 0 and var wheel)
            Add(new(InputKind.Wheel, Position: mouse, Amount: wheel));
    }

    void LookAtKeys()
    {
        foreach ((KeyboardKey from, Key to) in s_keys)
        {
            if (Raylib.IsKeyPressed(from) || Raylib.IsKeyPressedRepeat(from))
                Add(new(InputKind.KeyDown, Key: to));
            if (Raylib.IsKeyReleased(from))
                Add(new(InputKind.KeyUp, Key: to));
        }
        bool command = OperatingSystem.IsMacOS()
            ? Raylib.IsKeyDown(KeyboardKey.LeftSuper) || Raylib.IsKeyDown(KeyboardKey.RightSuper)
            : Raylib.IsKeyDown(KeyboardKey.LeftControl) || Raylib.IsKeyDown(KeyboardKey.RightControl);
        foreach ((KeyboardKey from, Key to) in s_commands)
        {
            if (command && Raylib.IsKeyPressed(from))
                Add(new(InputKind.KeyDown, Key: to, Text: to == Key.Paste ? Raylib.GetClipboardText_() : null));
        }
        while (Raylib.GetCharPressed() is not 0 and var letter)
            Add(new(InputKind.Text, Text: new Rune(letter).ToString()));
    }
}
