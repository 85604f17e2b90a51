namespace Pebblewick;

/// <summary>A condition under which a tutorial starts.</summary>
public abstract class FtueTrigger : FtueManager.IFtueTrigger
{
    protected static MergeLogic? Board => MergeLogic.Instance is { IsPlaying: true } board && IsMapReady ? board : null;
    protected static bool IsMapReady => GameApp.Instance?.CurentState is MapState { IsComplete: true };
    protected static UserMergeData.RewardItem? NextReward => Board?.GetRewardItems() is [var first, ..] ? first : null;

    /// <summary>A reward lies in the box, and the bar stands still.</summary>
    protected static bool ShowsReward => UIMergeTop.Current is { rewardBtnShowed: true } top && !top.IsSorting();

    public abstract bool Validate();
    public virtual string DumpLogic() => GetType().Name;
}
