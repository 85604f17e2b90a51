namespace Pebblewick;

/// <summary>Explains the energy booster, which it switches on, and leads to its switch.</summary>
public sealed class UIEnergyBoosterInfo : UIWindowManager.UIWindow
{
    /// <summary>What flows from the producer to its items. It begins when the window stands.</summary>
    SceneObject lightingEffect = null!;

    static State.StateUI Windows => GameApp.Instance!.CurentState!.UI;

    public override string GetUIName() => nameof(UIEnergyBoosterInfo);

    public static void Open() => Windows.Pop<UIEnergyBoosterInfo>();

    protected override void OnCreate()
    {
        lightingEffect = Find("Lianxian_Effect", transform)!.Object;
        AddClickEvent("UIEnergyBoosterInfo_Mask", OnBackKey);
        AddClickEvent("Continue", OnBackKey);
    }

    protected override void OnPreShow()
    {
        if (EnergyBoosterManager.Instance is { } booster)
            booster.IsBoosterOpen = true;
        lightingEffect.SetActive(false);
    }

    protected override void OnShowOver() => lightingEffect.SetActive(true);
    protected override void OnPreHide() => lightingEffect.SetActive(false);
    protected override void OnBackKey() => Windows.Pop<UIEnergyBooster>();
}
