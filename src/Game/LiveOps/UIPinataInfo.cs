namespace Pebblewick;

/// <summary>Explains the pinata on the board.</summary>
public sealed class UIPinataInfo : UIWindow
{
    [Click("UIPinataInfo_Mask")]
    protected override void OnBackKey() => Windows.ClosePop();
}
