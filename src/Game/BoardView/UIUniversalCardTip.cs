using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>Tells what a card that goes with every item does.</summary>
public sealed class UIUniversalCardTip : UIWindow
{
    public override string GetUIName() => nameof(UIUniversalCardTip);

    protected override void OnCreate()
    {
        AddClickEvent("ButtonMask", OnBackKey);
        AddClickEvent("ButtonClose", OnBackKey);
    }

    protected override void OnBackKey() => GameApp.Instance!.CurentState!.UI.ClosePop();
}
