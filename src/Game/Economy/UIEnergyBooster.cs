namespace Pebblewick;

/// <summary>Switches on and off that producers take more energy for higher items, and shows what it does.</summary>
public sealed class UIEnergyBooster : UIWindowManager.UIWindow
{
    /// <summary>Two chains that everybody knows.</summary>
    const int itemGroup_1 = 4, itemGroup_2 = 5;

    const float SlideSeconds = .15f;

    static readonly Vector2 s_on = new(105, -3), s_off = new(-105, -3);

    readonly Image[] m_energyIcons = new Image[3];

    Image m_imageBigEnergy = null!, m_imageItem1 = null!, m_imageItem2 = null!, m_buttonSwitch = null!;
    SceneObject m_textItem1 = null!, m_textItem2 = null!;

    public override string GetUIName() => nameof(UIEnergyBooster);

    protected override void OnCreate()
    {
        (m_imageBigEnergy, m_buttonSwitch) = (GetChildComponent<Image>("m_imageBigEnergy")!, GetChildComponent<Image>("m_buttonSwitch")!);
        (m_imageItem1, m_imageItem2) = (GetChildComponent<Image>("ImageItem_1")!, GetChildComponent<Image>("ImageItem_2")!);
        (m_textItem1, m_textItem2) = (Find("TextItem_1", transform)!.Object, Find("TextItem_2", transform)!.Object);
        for (int i = 0; i < m_energyIcons.Length; i++)
            m_energyIcons[i] = GetChildComponent<Image>($"ImageEnergy_{i + 1}")!;
        AddClickEvent("m_buttonMask", OnBackKey);
        AddClickEvent("m_buttonClose", OnBackKey);
        AddClickEvent("m_buttonSwitch", OnClickSwitch);
    }

    protected override void OnPreShow()
    {
        EnergyBoosterManager.IsBoosterPop = true;
        RefreshView(slideSeconds: 0);
    }

    protected override void OnBackKey() => GameApp.Instance!.CurentState!.UI.ClosePop();

    void OnClickSwitch()
    {
        if (EnergyBoosterManager.Instance is not { } booster)
            return;
        booster.IsBoosterOpen = !booster.IsBoosterOpen;
        RefreshView(SlideSeconds);
    }

    void RefreshView(float slideSeconds)
    {
        bool isOn = EnergyBoosterManager.Instance is { IsBoosterOpen: true };
        m_imageBigEnergy.SetSprite(isOn ? "energyboost" : "energyboost_c");
        m_imageItem1.SetSprite(MergeDataManager.Instance!.GetItemIcon(itemGroup_1, isOn ? 1 : 0));
        m_imageItem2.SetSprite(MergeDataManager.Instance!.GetItemIcon(itemGroup_2, isOn ? 1 : 0));
        m_textItem1.SetActive(isOn);
        m_textItem2.SetActive(isOn);
        foreach (Image icon in m_energyIcons)
            icon.SetSprite(isOn ? "energy_icon_2" : "energy_icon_1");
        m_buttonSwitch.SetSprite(isOn ? "c_btn_green" : "c_btn_red");
        Tween.Anchored(m_buttonSwitch.Object.Rect, isOn ? s_on : s_off, slideSeconds).Play();
    }
}
