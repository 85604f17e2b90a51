namespace Pebblewick;

/// <summary>Explains how buildings grow.</summary>
public sealed class UIBuildingHelp : UIWindow
{
    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
