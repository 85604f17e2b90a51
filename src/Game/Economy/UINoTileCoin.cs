namespace Pebblewick;

/// <summary>Tells where coins for tiles come from: the orders.</summary>
public sealed class UINoTileCoin : UIWindow
{
    [Child("TextTitle")] Label m_title = null!;

    protected override void OnPreShow() =>
        m_title.Text = LocalizationManager.GetLocalizationStr(LocalUser.Current.TileCoin < TileMatchConfig.Instance.clickCost ? "UINoTileCoin_Title" : "UINoTileCoin_TitleSome");

    /// <summary>Leads to an order that pays them, with the stage kept as it is.</summary>
    [Click("m_buttonPlay")]
    static void OnClickPlay()
    {
        Windows.ClosePop();
        if (TavroLogic.Instance is not { IsPlaying: true })
            return;
        TileMatchManager.Instance!.OnStagePause();
        // Who is back in the stage before the board has come asks for no order any more.
        Timer.AddDelayFunc(static () => MergeLogic.Instance is not { IsMoving: true }, static () =>
        {
            if (MergeLogic.Instance is { IsPlaying: true })
                UIMergeTop.Current?.ShowOrderThatPays(MergeReward.RewardType.TileCoin);
        });
    }

    [Click("m_buttonMask")]
    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
