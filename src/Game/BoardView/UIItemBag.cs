using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>Shows what the player keeps off the board: items, producers that have retired, and building materials.</summary>
public sealed partial class UIItemBag : UIWindow
{
    public enum BagType : byte { Item, Container, Material }

    /// <summary>Of what isn't there.</summary>
    static readonly Color COLOR_GREY = new(1, 1, 1, .5f);

    Page[] m_pages = [];
    SceneObject m_imageSingle = null!, m_imageMultiple = null!;
    BagType m_type;

    static ItemBagManager Bag => ItemBagManager.Instance!;
    static ContainerStoreManager Store => ContainerStoreManager.Instance!;
    static MaterialItemManager Materials => MaterialItemManager.Instance!;
    static MergeDataManager Catalogue => MergeDataManager.Instance!;
    static MergeLogic Board => MergeLogic.Instance!;

    public override string GetUIName() => nameof(UIItemBag);

    protected override void OnCreate()
    {
        (m_imageSingle, m_imageMultiple) = (Child("m_imageSingle"), Child("m_imageMultiple"));
        m_pages =
        [
            new(this, BagType.Item, cell => new UIItemCell(this, cell).Refresh),
            new(this, BagType.Container, cell => new UIContainerCell(this, cell).Refresh),
            new(this, BagType.Material, cell => new UIMaterialCell(this, cell).Refresh),
        ];
        AddClickEvent("m_buttonClose", OnBackKey);
        AddClickEvent("ButtonMask", OnBackKey);
    }

    protected override void OnPreShow()
    {
        if (MergeLogic.Instance != null)   // between maps there is no bag
            Open(BagType.Item);
    }

    protected override void OnBackKey() => UIWindowManager.Instance!.ClosePop();

    void Open(BagType type)
    {
        m_type = type;
        Refresh();
    }

    void Refresh(bool moveToEnd = false)
    {
        int count = m_type switch
        {
            BagType.Container => Store.GetAllStoreGroups().Count,
            BagType.Material => Materials.GetMaterialsCount(),
            _ => Bag.GetGridCount() + (Bag.IsUnlockAllGrid() ? 0 : 1),
        };
        bool hasProducers = Store.m_isActive, hasMaterials = Materials.IsMaterialBagOpen();
        m_imageSingle.SetActive(!hasProducers && !hasMaterials);
        m_imageMultiple.SetActive(hasProducers || hasMaterials);
        m_pages[(int)BagType.Container].ShowTab(hasProducers);
        m_pages[(int)BagType.Material].ShowTab(hasMaterials);
        foreach (Page page in m_pages)
            page.Show(m_type);
        m_pages[(int)m_type].Fill(count, moveToEnd);
    }

    static void ShowTip(string key) => UIWindowManager.Instance!.Get<UIGameTips>().ShowLocalizationTips(key);

    static void Explain(int mergeId, bool popFromGame) =>
        UIMergeItemInfo.Open(MergeDataManager.GetMergeGroupId(mergeId), MergeDataManager.GetMergeLevel(mergeId), popFromGame);
}
