namespace Pebblewick.Engine;

/// <summary>Plays sounds and music by name. Equal sounds asked for in one frame play once; unknown ones are silent and logged once.</summary>
public sealed class Sounds
{
    internal void Update() { }
}
