namespace Pebblewick.Engine;

/// <summary>
/// Gestures over the whole screen, told after the interface had its turn. A move is told only past 5 design pixels and then at
/// every frame until the release; a tap comes before its release.
/// </summary>
public sealed class Fingers
{
    public Action<Finger>? Down;
    public Action<Finger>? Moved;
    public Action<Finger>? Tapped;
    public Action<Finger>? Up;

    /// <summary>Two fingers spread (above 1) or pinched (below 1), or the wheel turned, about a screen point.</summary>
    public Action<float, Vector2>? Pinched;

    internal void Add(InputEvent e) { }
    internal void Update() { }
}
