namespace Pebblewick;

/// <summary>Explains where building materials come from.</summary>
public sealed class UIMaterialHelp : UIWindow
{
    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
