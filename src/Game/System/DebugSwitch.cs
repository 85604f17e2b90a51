namespace Pebblewick;

/// <summary>Switches for developers.</summary>
public sealed class DebugSwitch
{
    public static DebugSwitch Instance { get; } = new();

    /// <summary>The board merges by itself, this many times as fast.</summary>
    public bool AutoMergeOpen;

    public float AutoMergeSpeed = 1;

    /// <summary>Logs what many draws of bubbles give; every merge brings a bubble.</summary>
    public bool TestRepeatBubble, OpenBubbleTest;

    /// <summary>All maps can be entered.</summary>
    public bool openAllMap;

    /// <summary>Nobody talks, and buildings are there at once.</summary>
    public bool skipDialog, skipBuildingAnim;
}
