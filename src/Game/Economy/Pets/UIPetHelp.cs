/*
 * Shows a window that does nothing but close again.
 */
namespace Pebblewick;

/// <summary>What pets are about.</summary>
public sealed class UIPetHelp : UIWindow
{
    [Click("m_buttonMask")]
    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
