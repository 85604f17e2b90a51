namespace Pebblewick;

/// <summary>There are no more pinatas for now.</summary>
public sealed class UIPinataEventOver : UIWindow
{
    [Click("CloseBtn"), Click("GetBtn")]
    protected override void OnBackKey() => Windows.ClosePop();
}
