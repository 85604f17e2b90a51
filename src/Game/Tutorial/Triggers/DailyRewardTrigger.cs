namespace Pebblewick;

/// <summary>The first of the daily rewards waits.</summary>
public sealed class DailyRewardTrigger : FtueTrigger
{
    public override bool Validate() =>
        Windows.CurrentPop == null && GameScreens.Current == GameScreen.Board && DailyRewardManager.IsActive() && DailyRewardManager.Instance?.IsClaimed(0) == false;
}
