namespace Pebblewick;

/// <summary>Shows what an item takes in before it gives something.</summary>
public sealed class UITranslatorHelp : UIWindow
{
    [Child("ImageIcon")] Image m_imageIcon = null!;
    [Child("ImageTranslator")] Image m_imageTranslator = null!;
    [Child("ImageMaterialIcon")] Image m_imageMaterialIcon = null!;
    [Child("ImageMaterial")] Image m_imageMaterial = null!;

    /// <summary>Lies over the window about the item, to which it leads back.</summary>
    public static void Open(int groupId, int mergeLevel, MergeData.TranslatorItem config) => Windows.PopSub<UITranslatorHelp>(window =>
    {
        string translator = MergeDataManager.Instance!.GetItemIcon(groupId, mergeLevel), material = MergeDataManager.Instance.GetItemIcon(config.material.mergeId);
        window.m_imageIcon.SetSprite(translator);
        window.m_imageTranslator.SetSprite(translator);
        window.m_imageMaterialIcon.SetSprite(material);
        window.m_imageMaterial.SetSprite(material);
    });

    [Click("ButtonMask"), Click("ButtonClose"), Click("ButtonOK")]
    protected override void OnBackKey() => Windows.ClosePop();
}
