namespace Pebblewick;

/// <summary>A reward lies in the box, and the board has room for it.</summary>
public sealed class FirstTimeCanRewardTrigger : FtueTrigger
{
    public override bool Validate() => Board is { } board && ShowsReward && board.HasEmptyPos();
}
