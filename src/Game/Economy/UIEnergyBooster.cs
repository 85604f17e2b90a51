/*
 * Shows and flips IsBoosterOpen, which EnergyBoosterManager holds; the window keeps no copy of it.
 * Opening and clicking both end in RefreshView, which reads the state anew and derives each
 * picture, text and the place of the switch from it.
 */
namespace Pebblewick;

/// <summary>Switches on and off that producers take more energy for higher items, and shows what it does.</summary>
public sealed class UIEnergyBooster : UIWindow
{
    const float SlideSeconds = .15f;

    static readonly Vector2 s_on = new(105, -3), s_off = new(-105, -3);

    [Child] Image m_imageBigEnergy = null!, m_buttonSwitch = null!;
    [Child("ImageItem_1")] Image m_imageItem1 = null!;
    [Child("ImageItem_2")] Image m_imageItem2 = null!;
    [Child("TextItem_1")] SceneObject m_textItem1 = null!;
    [Child("TextItem_2")] SceneObject m_textItem2 = null!;
    [Child("ImageEnergy_{1..3}")] Image[] m_energyIcons = null!;

    protected override void OnPreShow()
    {
        EnergyBoosterManager.IsBoosterPop = true;
        // Zero seconds put the switch in its place at once, so that it doesn't slide while the
        // window opens.
        RefreshView(slideSeconds: 0);
    }

    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    [Click("m_buttonSwitch")]
    void OnClickSwitch()
    {
        // Without a manager a click changes nothing, and RefreshView shows that case as off.
        if (EnergyBoosterManager.Instance is not { } booster)
            return;
        booster.IsBoosterOpen = !booster.IsBoosterOpen;
        RefreshView(SlideSeconds);
    }

    void RefreshView(float slideSeconds)
    {
        bool isOn = EnergyBoosterManager.Instance is { IsBoosterOpen: true };
        m_imageBigEnergy.SetSprite(isOn ? "energyboost" : "energyboost_c");
        // The step from 0 to 1 is fixed for the picture and doesn't follow the level in
        // EnergyBoosterSettingData.
        m_imageItem1.SetSprite(MergeDataManager.Instance!.GetItemIcon(Items.Groups.Fruit, isOn ? 1 : 0));
        m_imageItem2.SetSprite(MergeDataManager.Instance!.GetItemIcon(Items.Groups.Dairy, isOn ? 1 : 0));
        m_textItem1.SetActive(isOn);
        m_textItem2.SetActive(isOn);
        foreach (Image icon in m_energyIcons)
            icon.SetSprite(isOn ? "energy_icon_2" : "energy_icon_1");
        m_buttonSwitch.SetSprite(isOn ? "c_btn_green" : "c_btn_red");
        Tween.Anchored(m_buttonSwitch.Object.Rect, isOn ? s_on : s_off, slideSeconds).Play();
    }
}
