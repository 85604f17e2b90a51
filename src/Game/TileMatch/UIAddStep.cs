namespace Pebblewick;

/// <summary>The tray is full: some tiles can leave it for diamonds, or the stage ends.</summary>
public sealed class UIAddStep : UIWindow
{
    [Child("AddStepCost")] readonly Label m_cost = null!;
    [Child("TextRemove")] readonly Label m_textRemove = null!;

    /// <summary>The player goes on: paid, and done, when he sees the tray again.</summary>
    bool m_addStep;

    static int Cost => TileMatchManager.Instance!.GetContinueCost();

    public override string ShowSound => "sound_genfail";

    protected override void OnPreShow()
    {
        m_cost.Text = $"{Cost}";
        m_textRemove.Text = string.Format(LocalizationManager.GetLocalizationStr("UI_Button_Remove_Tile"), TavroLogic.RemovedTiles);
    }

    [Click("ContinueBtn")]
    void OnClickContinue()
    {
        if (LocalUser.Current.Diamond < Cost)
        {
            Windows.PopSub<UIShop>();
            return;
        }
        m_addStep = true;
        Windows.ClosePop();
    }

    protected override void OnHideOver()
    {
        if (!m_addStep)
            return;
        m_addStep = false;
        if (TavroLogic.Instance is not { } stage || !LocalUser.Current.UseDiamond(Cost, "TileAddStep"))
            return;
        stage.OnUseBoosters(GameItem.ItemInGame_Remove3);
        stage.SetGameFlow(TavroLogic.TGameFlow.EGameState_Playing);
    }

    [Click("ButtonMask")]
    [Click("GiveUpBtn")]
    protected override void OnBackKey() => Windows.PopSub<UIGiveUp>();
}
