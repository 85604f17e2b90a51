namespace Pebblewick;

/// <summary>How rewards that belong together are shown.</summary>
public sealed class RewardReveal
{
    public UINewItem.ETitle title;

    /// <summary>The gift box they come out of; below 1 for none.</summary>
    public int boxId;

    /// <summary>0 for a box that stands, others for one that flies.</summary>
    public int boxType;

    /// <summary>Where a flying box starts.</summary>
    public Transform? flyBox;

    /// <summary>Whether they fly to their counters.</summary>
    public bool needFlyEffect = true;

    /// <summary>Whether the counters are told when nothing flies.</summary>
    public bool refreshResources = true;
}
