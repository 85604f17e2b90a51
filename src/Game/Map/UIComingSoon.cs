namespace Pebblewick;

/// <summary>Tells that there will be more.</summary>
public sealed class UIComingSoon : UIWindow
{
    [Click("ButtonClose"), Click("ButtonMask")]
    protected override void OnBackKey() => Windows.ClosePop();
}
