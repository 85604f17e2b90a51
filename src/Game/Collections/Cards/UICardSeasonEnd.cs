namespace Pebblewick;

/// <summary>A season is over. The next one begins when the player has read it.</summary>
public sealed class UICardSeasonEnd : UIWindow
{
    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    /// <summary>Also when another window takes its place.</summary>
    protected override void OnHideOver() => CardSeasonManager.Instance!.Settlement();
}
