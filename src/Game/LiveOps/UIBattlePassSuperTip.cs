namespace Pebblewick;

/// <summary>Explains what the better ticket brings beside the first one.</summary>
public sealed class UIBattlePassSuperTip : UIWindow
{
    [Click("BPUnderBtn")]
    protected override void OnBackKey() => Windows.ClosePop();
}
