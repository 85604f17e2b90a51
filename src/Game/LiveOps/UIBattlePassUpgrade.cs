/*
 * Fills the reward cells, the experience factor and the price from the upgrade values of the
 * settings, which are separate from those for buying the super ticket directly. The purchase goes
 * to BattlePassManager.
 */
namespace Pebblewick;

/// <summary>Offers the better ticket to those who have the first.</summary>
public sealed class UIBattlePassUpgrade : UIWindow
{
    [Child("SuperItem_{1..2}")] UIRewardItemModule[] m_superItems = null!;
    [Child] Label m_textExpAdd = null!;
    [Child] PurchaseButton m_buttonBuySuper = null!;

    static BattlePassSettingData Config => BattlePassSettingData.Instance;

    protected override void OnPreShow()
    {
        // The cells set the count, so upgradeRewards needs an entry for each of them, and further
        // entries are not shown.
        for (int i = 0; i < m_superItems.Length; i++)
            m_superItems[i].Refresh(Config.upgradeRewards[i]);
        m_textExpAdd.Text = $"x{Config.upgradeExp}";
        m_buttonBuySuper.Refresh(Config.upgradeBuyCode);
    }

    protected override void OnUpdate() => m_buttonBuySuper.Update();

    [Click("m_buttonBuySuper")]
    static void OnBuySuper() => BattlePassManager.Instance!.BuyUpgradeTicket();

    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
