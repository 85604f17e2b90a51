/*
 * Shows how many coins giving up returns. Confirming ends the stage, clears the windows and then
 * pays the coins, while the other buttons only close the question.
 */
namespace Pebblewick;

/// <summary>Asks whether the player gives the stage up, and pays a part of its coins back.</summary>
public sealed class UIGiveUp : UIWindow
{
    [Child] readonly Label m_textCoin = null!;
    [Child] readonly Image m_imageCoin = null!;

    protected override void OnPreShow() => m_textCoin.Text = $"{TileMatchManager.GetReturnCoins()}";

    [Click("GiveUpBtn")]
    void OnClickSure()
    {
        // Taken before GiveUp, so the payment doesn't depend on what ending the stage does to the
        // amount.
        int coins = TileMatchManager.GetReturnCoins();
        TavroLogic.Instance!.GiveUp();
        GameApp.Instance!.CurentState!.UI.ClearWindowStack();
        Windows.ClosePop();
        LocalUser.Current.AddTileCoin(coins, "TileGiveUp");
        Windows.Get<UIResPanel>().PlayCollectEffect(m_imageCoin.Transform, MergeReward.RewardType.TileCoin, coins);
    }

    [Click("UnderBtn")]
    [Click("ButtonClose")]
    [Click("ContinueBtn")]
    protected override void OnBackKey() => Windows.ClosePop();
}
