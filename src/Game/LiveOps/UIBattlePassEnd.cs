namespace Pebblewick;

/// <summary>A pass is over. What the player had reached and not taken is his as soon as this window opens.</summary>
public sealed class UIBattlePassEnd : UIWindow
{
    protected override void OnPreShow() => BattlePassManager.Instance!.AcceptSettlementRewards();

    [Click("CollectBtn")]
    protected override void OnBackKey() => GameRewardManager.Instance!.Show(UIWindowManager.WindowMode.Pop);
}
