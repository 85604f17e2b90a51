namespace Pebblewick;

/// <summary>Rewards that the player has got, to be shown together, and how.</summary>
public sealed class RewardReveal
{
    /// <summary>Copies, since equal ones are shown as one.</summary>
    public List<MergeReward> rewards = [];

    public UINewItem.ETitle title;

    /// <summary>The gift box they come out of; below 1 for none.</summary>
    public int boxId;

    /// <summary>0 for a box that stands, others for one that flies.</summary>
    public int boxType;

    /// <summary>Where a flying box starts.</summary>
    public Transform? flyBox;

    /// <summary>Whether the rewards fly to their counters.</summary>
    public bool needFlyEffect = true;

    /// <summary>Whether the counters are told when nothing flies.</summary>
    public bool refreshResources = true;

    /// <summary>Called once when all rewards have arrived.</summary>
    public Action? onComplete;
}
