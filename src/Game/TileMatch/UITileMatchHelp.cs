namespace Pebblewick;

/// <summary>The rules of the tile game.</summary>
public sealed class UITileMatchHelp : UIWindow
{
    [Click("m_buttonMask")]
    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
