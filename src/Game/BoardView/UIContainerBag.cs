/*
 * Lists the producers of one basket in cells that are copied from a template and used again.
 * PopWindow hands over the bag, OnPreShow writes the title and calls Refresh, and OnUpdate keeps
 * the clocks turning. The cells call Refresh, too, after each selection or removal, since both
 * change what the window shows.
 */
namespace Pebblewick;

/// <summary>The producers in a basket. One of them works, and each can be taken out.</summary>
public sealed partial class UIContainerBag : UIWindow
{
    [Child("ContainerObject")] SceneObject defaultObj = null!;
    [Child("Title")] Label title = null!;
    [Child("Description")] Label tip = null!;

    /// <summary>The cells of the bag, as many as were ever needed at once.</summary>
    readonly List<ContainerObject> containerObjects = [];

    /// <summary>
    /// The bag itself, not a copy, so Refresh sees what the board has changed in it. The empty one
    /// stands in until PopWindow sets another.
    /// </summary>
    UserMergeData.ContainerBag m_curBag = new();

    static MergeLogic Board => MergeLogic.Instance!;
    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    public static void PopWindow(UserMergeData.ContainerBag bag) => Windows.Pop<UIContainerBag>(window => window.m_curBag = bag);

    /// <summary>
    /// The template is only there to be copied; Refresh activates the copies it needs.
    /// </summary>
    protected override void OnCreate() => defaultObj.SetActive(false);

    protected override void OnPreShow()
    {
        title.Text = LocalizationManager.GetLocalizationStr(Catalogue.GetMergeGroup(m_curBag.bagGroupId)?.name ?? "");
        Refresh();
    }

    protected override void OnUpdate()
    {
        // The list of the bag can change between two calls of Refresh, so the loop stops at the
        // shorter of the two.
        for (int i = 0; i < m_curBag.mergeItemList.Count && i < containerObjects.Count; i++)
            containerObjects[i].Update(m_curBag.mergeItemList[i]);
    }

    [Click("UnderBtn"), Click("CloseBtn")]
    protected override void OnBackKey() => Windows.ClosePop();

    [Click("InfoBtn")]
    static void OnClickInfo() => Windows.PopSub<UIContainerBagInfo>();

    void Refresh()
    {
        List<MergeItem> producers = m_curBag.mergeItemList;
        // Cells are added but not removed. After five producers, a bag with three hides the last
        // two cells, and a later one with five needs no new copies.
        while (containerObjects.Count < producers.Count)
            containerObjects.Add(MakePart<ContainerObject>(defaultObj.Copy()));
        for (int i = 0; i < containerObjects.Count; i++)
        {
            containerObjects[i].SetActive(i < producers.Count);
            if (i < producers.Count)
                containerObjects[i].Show(i, producers[i], isWorking: i == m_curBag.curSelectIndex);
        }
        tip.Text = LocalizationManager.GetLocalizationStr(producers.Count == 0 ? "UIContainerBag_Empty" : "UIContainerBag_Hint");
    }
}
