namespace Pebblewick.Engine;

/// <summary>What the player and the window system did since the last frame, in order.</summary>
public interface IInput
{
    void Take(List<InputEvent> to);

    /// <summary>Shows or hides an on-screen keyboard where there is one.</summary>
    void TextEntry(bool on);
}

public enum InputKind
{
    FingerDown, FingerMove, FingerUp, Wheel,
    KeyDown, KeyUp, Text,
    FocusGained, FocusLost, Pause, Resume, Resize, Close,
}

/// <param name="Finger">The mouse is finger 0.</param>
/// <param name="Position">Screen pixels from the bottom left.</param>
/// <param name="Amount">Of the wheel, in notches: up is positive.</param>
/// <param name="Touch">Of a press: it is a finger on the screen and no mouse, as far as the system tells.</param>
public readonly record struct InputEvent(
    InputKind Kind, int Finger = 0, Vector2 Position = default, float Amount = 0, Key Key = Key.None, string? Text = null, bool Touch = false);

/// <summary>The keys that the game listens to. <see cref="Paste"/> brings the copied text along.</summary>
public enum Key { None, Back, Tab, Enter, Backspace, Delete, Left, Right, Home, End, Copy, Paste, SelectAll }
