namespace Pebblewick;

/// <summary>Explains the piggy bank.</summary>
public sealed class UIPiggyBankInfo : UIWindow
{
    [Click("Mask")]
    protected override void OnBackKey() => Windows.ClosePop();
}
