/*
 * Fills two rows of rewards, the experience factor and both prices from the pass settings before
 * the window shows, then updates the two buy buttons while it is open. A click hands the purchase
 * to BattlePassManager, and nothing here closes the window afterwards.
 */
namespace Pebblewick;

/// <summary>Offers both tickets of the pass.</summary>
public sealed class UIBattlePassSuperTicket : UIWindow
{
    [Child("VipItem_{1..2}")] UIRewardItemModule[] m_vipItems = null!;
    [Child("SuperItem_{1..2}")] UIRewardItemModule[] m_superItems = null!;
    [Child] Label m_textExpAdd = null!;
    [Child] PurchaseButton m_buttonBuyVip = null!, m_buttonBuySuper = null!;

    static BattlePassSettingData Config => BattlePassSettingData.Instance;

    protected override void OnPreShow()
    {
        // One index serves both rows, so the super row needs as many cells as the VIP row, and
        // each reward list at least as many entries.
        for (int i = 0; i < m_vipItems.Length; i++)
        {
            m_vipItems[i].Refresh(Config.vipRewards[i]);
            m_superItems[i].Refresh(Config.superRewards[i]);
        }
        m_textExpAdd.Text = $"x{Config.superExp}";
        m_buttonBuyVip.Refresh(Config.vipBuyCode);
        m_buttonBuySuper.Refresh(Config.superBuyCode);
    }

    protected override void OnUpdate()
    {
        m_buttonBuyVip.Update();
        m_buttonBuySuper.Update();
    }

    [Click("m_buttonBuyVip")]
    static void OnBuyVip() => BattlePassManager.Instance!.BuyTicket();

    [Click("m_buttonBuySuper")]
    static void OnBuySuper() => BattlePassManager.Instance!.BuySuperTicket();

    [Click("m_buttonHelp")]
    static void OnClickHelp() => Windows.PopSub<UIBattlePassSuperTip>();

    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
