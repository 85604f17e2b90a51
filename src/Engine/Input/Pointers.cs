namespace Pebblewick.Engine;

/// <summary>Brings fingers to the interface and to colliders: presses, clicks, drags and the wheel.</summary>
public sealed class Pointers
{
    internal void Add(InputEvent e) { }
    internal void Update() { }

    /// <summary>Whether an interface element lies under a screen point.</summary>
    public bool OverUI(Vector2 screen) => throw new NotImplementedException();
}
