namespace Pebblewick;

/// <summary>How cards are collected.</summary>
public sealed class UICardHelp : UIWindow
{
    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
