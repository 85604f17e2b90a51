/*
 * Draws the state of PiggyBankManager when it is shown, and afterwards renews just the time and
 * the buy button on each update. The window keeps no state of its own: the handlers read the bank
 * again at every tap. CanTake decides between the buy button and the way to the board, and
 * WaittingResetData switches to the look of the last chance and may make leaving ask for a
 * confirmation.
 */
namespace Pebblewick;

/// <summary>The pig: how full it is, and a button to take it, or the way to where it fills.</summary>
public sealed class UIPiggyBank : UIWindow
{
    [Child("Piggy")] PiggyPicture m_piggy = null!;
    [Child("PigIcon")] Image m_icon = null!;
    [Child("Wall")] Image m_wall = null!;
    [Child("LastChanceFire_{1..2}")] SceneObject[] m_fires = null!;
    [Child("Effect_UIPig_Collect")] SceneObject m_collected = null!;
    [Child("Effect_UIPig_CollectFull")] SceneObject m_collectedFull = null!;
    [Child("Progress")] Slider m_progress = null!;
    [Child("TimeText")] Label m_time = null!;
    [Child("CurDiamondCount")] Label m_count = null!;
    [Child("CurDiamondCount0")] Label m_half = null!;
    [Child("MaxDiamondCount")] Label m_max = null!;
    [Child("TextTip")] Label m_tip = null!;
    [Child("HalfTick")] SceneObject m_halfTick = null!;
    [Child("BuyButton")] PurchaseButton m_buy = null!;
    [Child("Tag")] SceneObject m_tag = null!;
    [Child("OffPercent")] Label m_discount = null!;
    [Child("MergeBtn")] SceneObject m_merge = null!;

    static PiggyBankManager Bank => PiggyBankManager.Instance!;

    protected override void OnPreShow()
    {
        m_piggy.Show(Bank.CurrentLevel, Bank.CurProgress, Bank.WaittingResetData);
        m_icon.SetSprite($"a_pig_pig_{Bank.CurrentLevel}");
        m_wall.SetSprite(Bank.WaittingResetData ? "piggy-wall_last" : $"piggy-wall_{Bank.CurrentLevel}");
        foreach (SceneObject fire in m_fires)
            fire.SetActive(Bank.WaittingResetData);
        m_progress.Value = Bank.CurProgress;
        m_count.Text = $"{Bank.CurDiamond}";
        m_half.Text = $"{Bank.CurMaxDiamond / 2}";
        m_max.Text = $"{Bank.CurMaxDiamond}";
        m_halfTick.SetActive(Bank.CanTake);
        // Full is tested before takeable, so a full pig that can also be taken gets the text for
        // full. The texts can use {0} for the least number of diamonds and {1} for the coloured
        // title.
        m_tip.Text = string.Format(LocalizationManager.GetLocalizationStr(
            Bank.CurProgress >= 1 ? "UIPiggyBank_Full" : Bank.CanTake ? "UIPiggyBankBuy_Tip" : "UIPiggyBank_Tip"), Bank.CurMinDiamond, $"<color=#C633BF>{LocalizationManager.GetLocalizationStr("UIPiggyBank_Title")}</color>");
        m_buy.SetActive(Bank.CanTake);
        m_buy.Refresh(Bank.CurPurchaseId);
        m_merge.SetActive(!Bank.CanTake);
        // All three must hold: the pig can be taken, the discount is above 0, and its purchase has
        // a price.
        m_tag.SetActive(Bank is { CanTake: true, CurDiscount: > 0 } && GamePurchase.HasPrice(Bank.CurPurchaseId));
        // The cast cuts the fraction off: .125 shows 12%.
        m_discount.Text = $"{(int)(Bank.CurDiscount * 100)}%";
        // At most one of the two effects is on: below 1 the first, from 1 the second, and neither
        // if diamondChanged is false.
        m_collected.SetActive(Bank.diamondChanged && Bank.CurProgress < 1);
        m_collectedFull.SetActive(Bank.diamondChanged && Bank.CurProgress >= 1);
        if (Bank.diamondChanged)
            AgileManager.Mode2("UIPiggy_Shake", m_piggy.Object).Sound("sound_piggyshake").Play();
        // Comes after the last read of diamondChanged, so whatever the bank does here can't alter
        // what this showing draws.
        Bank.OnPopTipWindow();
    }

    protected override void OnUpdate()
    {
        m_time.Text = Bank.GetTimeString();
        m_buy.Update();
    }

    [Click("InfoBtn")]
    static void OnClickInfo() => Windows.PopSub<UIPiggyBankInfo>();

    [Click("BuyButton")]
    static void OnClickBuy() => Bank.OnBuy();

    [Click("MergeBtn")]
    static void OnClickMerge()
    {
        GameApp.Instance!.CurentState!.UI.ClearWindowStack();
        Windows.ClosePop();
        if (Windows.IsActive<UIJigsawPuzzle>())
            Windows.Hide<UIJigsawPuzzle>();
        // The pattern fails on null too, so GoThere needs a board that exists and isn't being
        // played.
        if (MergeLogic.Instance is { IsPlaying: false } board)
            board.GoThere();
    }

    /// <summary>Whoever leaves a pig whose time is over is asked whether it may go. One that can't be taken today waits for him.</summary>
    [Click("CloseBtn")]
    protected override void OnBackKey()
    {
        // LevelDown runs only from the callback of the confirmation. If either condition fails,
        // the window just closes and the bank isn't touched.
        if (Bank.WaittingResetData && GamePurchase.CanBuy(Bank.CurPurchaseId))
            Windows.Get<UISecondConfirmation>().PopConfirm($"a_pig_pig_{Bank.CurrentLevel}", "PiggyBankWillEmpty", "UI_Btn_Abandon", static () =>
            {
                Bank.LevelDown();
                GameApp.Instance!.CurentState!.UI.ClearWindowStack();
            }, popSub: true);
        else
            Windows.ClosePop();
    }
}
