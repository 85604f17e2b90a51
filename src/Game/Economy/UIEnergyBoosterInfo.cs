namespace Pebblewick;

/// <summary>Explains the energy booster, which it switches on, and leads to its switch.</summary>
public sealed class UIEnergyBoosterInfo : UIWindow
{
    /// <summary>What flows from the producer to its items. It begins when the window stands.</summary>
    [Child("Lianxian_Effect")] SceneObject lightingEffect = null!;

    public static void Open() => Windows.Pop<UIEnergyBoosterInfo>();

    protected override void OnPreShow()
    {
        if (EnergyBoosterManager.Instance is { } booster)
            booster.IsBoosterOpen = true;
        lightingEffect.SetActive(false);
    }

    protected override void OnShowOver() => lightingEffect.SetActive(true);
    protected override void OnPreHide() => lightingEffect.SetActive(false);

    [Click("UIEnergyBoosterInfo_Mask"), Click("Continue")]
    protected override void OnBackKey() => Windows.Pop<UIEnergyBooster>();
}
