namespace Pebblewick;

/// <summary>The player may collect cards from now on, and gets a package to begin with. It also tells of his first season, so that no second window has to.</summary>
public sealed class UICardSeasonUnlock : UICardSeasonNotice
{
    protected override void OnPreShow()
    {
        Manager.SetUnlockTold();
        base.OnPreShow();
    }

    [Click("m_buttonMask"), Click("m_buttonOK")]
    protected override void OnBackKey() => Windows.ClosePop();
}
