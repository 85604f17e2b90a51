/*
 * Runs a window with three pages, of which one BagType is open at a time. Showing the window or
 * tapping a tab leads to Open, which stores the type and calls Refresh. Refresh counts all lists,
 * shows the tabs in use, fits the paper to the highest list and fills only the open one. BagType,
 * m_pages and the counts share one order, so an index into one is good for the others. OnCreate
 * makes m_pages, and must have run before Refresh.
 */
namespace Pebblewick;

/// <summary>Shows what the player keeps off the board: items, producers that have retired, and building materials.</summary>
public sealed partial class UIItemBag : UIWindow
{
    public enum BagType : byte { Item, Container, Material }

    /// <summary>The colour of what isn't there.</summary>
    internal static readonly Color COLOR_GREY = new(1, 1, 1, .5f);

    [Child] SceneObject m_imageSingle = null!, m_imageMultiple = null!;

    /// <summary>As high as the highest list, so that the tabs stay in their place.</summary>
    [Child] RectTransform m_paper = null!;

    [Child] SceneObject m_panelItem = null!, m_panelItemTab = null!, m_buttonItem = null!;
    [Child("ItemScrollView")] UIList<UIItemCell> m_items = null!;

    [Child] SceneObject m_panelContainer = null!, m_panelContainerTab = null!, m_buttonContainer = null!;
    [Child("ContainerScrollView")] UIList<ContainerStoreCell> m_containers = null!;

    [Child] SceneObject m_panelMaterial = null!, m_panelMaterialTab = null!, m_buttonMaterial = null!;
    [Child("MaterialScrollView")] UIList<UIMaterialCell> m_materials = null!;

    /// <summary>The lists in the order of their types.</summary>
    Page[] m_pages = [];

    BagType m_type;

    static ItemBagManager Bag => ItemBagManager.Instance!;
    static ContainerStoreManager Store => ContainerStoreManager.Instance!;
    static MaterialItemManager Materials => MaterialItemManager.Instance!;
    static MergeDataManager Catalogue => MergeDataManager.Instance!;
    static MergeLogic Board => MergeLogic.Instance!;

    protected override void OnCreate() => m_pages =
    [
        new(m_panelItem, m_panelItemTab, m_buttonItem, m_items.View),
        new(m_panelContainer, m_panelContainerTab, m_buttonContainer, m_containers.View),
        new(m_panelMaterial, m_panelMaterialTab, m_buttonMaterial, m_materials.View),
    ];

    protected override void OnPreShow()
    {
        if (MergeLogic.Instance != null)   // between maps there is no bag
            Open(BagType.Item);
    }

    [Click("m_buttonClose"), Click("ButtonMask")]
    protected override void OnBackKey() => Windows.ClosePop();

    [Click("m_buttonItem")]
    void OnClickItems() => Open(BagType.Item);

    [Click("m_buttonContainer")]
    void OnClickContainers() => Open(BagType.Container);

    [Click("m_buttonMaterial")]
    void OnClickMaterials() => Open(BagType.Material);

    void Open(BagType type)
    {
        m_type = type;
        Refresh();
    }

    void Refresh(bool moveToEnd = false)
    {
        bool hasProducers = Store.m_isActive, hasMaterials = Materials.IsMaterialBagOpen();
        // The items get one row beyond the bag's grids while some are still locked: 8 grids give 9
        // rows, or 8 once all are unlocked. A page that isn't in use counts 0.
        int[] counts =
        [
            Bag.GetGridCount() + (Bag.IsUnlockAllGrid() ? 0 : 1),
            hasProducers ? Store.GetAllStoreGroups().Count : 0,
            hasMaterials ? Materials.GetMaterialsCount() : 0,
        ];
        m_imageSingle.SetActive(!hasProducers && !hasMaterials);
        m_imageMultiple.SetActive(hasProducers || hasMaterials);
        m_pages[(int)BagType.Container].ShowTab(hasProducers);
        m_pages[(int)BagType.Material].ShowTab(hasMaterials);
        // Max draws each pair through Zip, so Fit runs once for every page, the closed ones too,
        // and before any page is opened.
        m_paper.Height = m_pages.Zip(counts, static (page, count) => page.Fit(count)).Max();
        for (int i = 0; i < m_pages.Length; i++)
            m_pages[i].Open(i == (int)m_type);
        // The other lists can wait, since a tap on their tab comes through here again.
        m_pages[(int)m_type].Fill(counts[(int)m_type], moveToEnd);
    }

    /// <summary>
    /// A merge id holds both group and level, which the info window takes apart from each other.
    /// </summary>
    internal static void Explain(int mergeId, bool popFromGame) =>
        UIMergeItemInfo.Open(MergeDataManager.GetMergeGroupId(mergeId), MergeDataManager.GetMergeLevel(mergeId), popFromGame);
}
