namespace Pebblewick;

/// <summary>A pass is over. What the player had reached and not taken is his as soon as this window opens.</summary>
public sealed class UIBattlePassEnd : UIWindow
{
    /// <summary>What it brings, until the player has seen it.</summary>
    RewardReveal? m_gift;

    protected override void OnPreShow()
    {
        if (!BattlePassManager.Instance!.HasSettlement)
            return;   // it comes back from below another window
        BattlePassManager.Instance.AcceptSettlementRewards();
        m_gift = GameRewardManager.Instance!.KeepForLater();
    }

    [Click("CollectBtn")]
    protected override void OnBackKey()
    {
        if (m_gift is not { } gift)
        {
            Windows.ClosePop();
            return;
        }
        m_gift = null;
        GameRewardManager.Instance!.Show(gift, UIWindowManager.WindowMode.Pop);
    }

    protected override void OnGone()
    {
        if (m_gift is not { } unseen)
            return;
        m_gift = null;
        GameRewardManager.Instance!.Skip(unseen);
    }
}
