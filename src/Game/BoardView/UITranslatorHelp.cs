using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>Shows what an item takes in before it gives something.</summary>
public sealed class UITranslatorHelp : UIWindow
{
    Image m_imageIcon = null!, m_imageTranslator = null!, m_imageMaterialIcon = null!, m_imageMaterial = null!;

    static State.StateUI Windows => GameApp.Instance!.CurentState!.UI;

    public override string GetUIName() => nameof(UITranslatorHelp);

    /// <summary>Lies over the window about the item, to which it leads back.</summary>
    public static void Open(int groupId, int mergeLevel, MergeData.TranslatorItem config)
    {
        UITranslatorHelp window = Windows.Get<UITranslatorHelp>();
        string translator = MergeDataManager.Instance!.GetItemIcon(groupId, mergeLevel), material = MergeDataManager.Instance.GetItemIcon(config.material.mergeId);
        window.m_imageIcon.SetSprite(translator);
        window.m_imageTranslator.SetSprite(translator);
        window.m_imageMaterialIcon.SetSprite(material);
        window.m_imageMaterial.SetSprite(material);
        Windows.PopSub(window);
    }

    protected override void OnCreate()
    {
        (m_imageIcon, m_imageTranslator) = (GetChildComponent<Image>("ImageIcon")!, GetChildComponent<Image>("ImageTranslator")!);
        (m_imageMaterialIcon, m_imageMaterial) = (GetChildComponent<Image>("ImageMaterialIcon")!, GetChildComponent<Image>("ImageMaterial")!);
        foreach (string button in (ReadOnlySpan<string>)["ButtonMask", "ButtonClose", "ButtonOK"])
            AddClickEvent(button, OnBackKey);
    }

    protected override void OnBackKey() => Windows.ClosePop();
}
