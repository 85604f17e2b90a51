namespace Pebblewick;

/// <summary>Tells where coins for tiles come from: the orders.</summary>
public sealed class UINoTileCoin : UIWindow
{
    /// <summary>To an order that pays them, with the stage kept as it is.</summary>
    [Click("m_buttonPlay")]
    static void OnClickPlay()
    {
        Windows.ClosePop();
        if (TavroLogic.Instance is not { IsPlaying: true })
            return;
        TileMatchManager.Instance!.OnStagePause();
        Timer.AddDelayFunc(static () => MergeLogic.Instance is { IsPlaying: true, IsMoving: false }, static () => UIMergeTop.Current?.ShowOrderThatPays(MergeReward.RewardType.TileCoin));
    }

    [Click("m_buttonMask")]
    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
