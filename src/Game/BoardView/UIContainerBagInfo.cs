namespace Pebblewick;

/// <summary>Tells what a basket of producers is good for. Any tap closes it.</summary>
public sealed class UIContainerBagInfo : UIWindow
{
    [Child("Booster_1")] SceneObject midTrans = null!;

    protected override void OnPreShow() => midTrans.SetActive(true);

    [Click("UIContainerBagInfo_Mask")]
    protected override void OnBackKey() => Windows.ClosePop();
}
