namespace Pebblewick;

/// <summary>Tells where coins for tiles come from: the orders.</summary>
public sealed class UINoTileCoin : UIWindow
{
    /// <summary>To the orders, with the stage kept as it is.</summary>
    [Click("m_buttonPlay")]
    static void OnClickPlay()
    {
        Windows.ClosePop();
        if (TavroLogic.Instance is { IsPlaying: true })
            TileMatchManager.Instance!.OnStagePause();
    }

    [Click("m_buttonMask")]
    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
