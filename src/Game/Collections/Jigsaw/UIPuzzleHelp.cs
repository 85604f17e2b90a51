namespace Pebblewick;

/// <summary>How jigsaws are played.</summary>
public sealed class UIPuzzleHelp : UIWindow
{
    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
