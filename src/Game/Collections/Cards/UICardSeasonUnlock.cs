namespace Pebblewick;

/// <summary>The player may collect cards from now on, and gets a package to begin with.</summary>
public sealed class UICardSeasonUnlock : UIWindow
{
    protected override void OnPreShow() => CardSeasonManager.Instance!.SetUnlockTold();

    [Click("m_buttonMask"), Click("m_buttonOK")]
    protected override void OnBackKey() => Windows.ClosePop();
}
