/*
 * Offers a way on for the price from TileMatchManager, which is read again at the click. Paying
 * only closes the window, and OnHideOver then tells the stage to go on. Mask, give-up button and
 * back key all lead to UIGiveUp.
 */
namespace Pebblewick;

/// <summary>The tray is full: some tiles can leave it for diamonds, or the stage ends.</summary>
public sealed class UIAddStep : UIWindow
{
    [Child("AddStepCost")] readonly Label m_cost = null!;
    [Child("TextRemove")] readonly Label m_textRemove = null!;

    public override string ShowSound => "sound_genfail";

    protected override void OnPreShow()
    {
        m_cost.Text = $"{TileMatchManager.Instance!.GetContinueCost()}";
        m_textRemove.Text = string.Format(LocalizationManager.GetLocalizationStr("UI_Button_Remove_Tile"), TavroLogic.RemovedTiles);
    }

    [Click("ContinueBtn")]
    static void OnClickContinue()
    {
        // Without a stage the result is null, which counts as not paid and opens the shop.
        if (TavroLogic.Instance?.Pay(TileMatchManager.Instance!.GetContinueCost()) == true)
            Windows.ClosePop();
        else
            Windows.PopSub<UIShop>();
    }

    protected override void OnHideOver() => TavroLogic.Instance?.GoOn();

    [Click("ButtonMask")]
    [Click("GiveUpBtn")]
    protected override void OnBackKey() => Windows.PopSub<UIGiveUp>();
}
