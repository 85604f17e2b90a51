namespace Pebblewick;

/// <summary>Tells what a card that goes with every item does.</summary>
public sealed class UIUniversalCardTip : UIWindow
{
    [Click("ButtonMask"), Click("ButtonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
