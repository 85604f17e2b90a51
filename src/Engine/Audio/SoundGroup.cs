namespace Pebblewick.Engine;

/// <summary>The sounds that share a switch and a volume. What plays while it is off goes on unheard.</summary>
public sealed class SoundGroup
{
    public bool On = true;

    /// <summary>How loud the group is, from 0 to 1.</summary>
    public float Volume = 1;

    internal float Loudness => On ? Volume : 0;
}
