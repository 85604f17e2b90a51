/*
 * Keeps a pending head and frame apart from the saved ones. OnPreShow copies the current ids from
 * SkinManager, a click on a cell changes only the copies, and OnClickSave writes both back. Both
 * pages share one list: m_pageType decides which ids fill it and which copy a click changes.
 * Closing without saving leaves SkinManager as it was, and the next OnPreShow overwrites the
 * copies.
 */
using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>Lets the player choose his picture and its frame. The choice counts when he saves it.</summary>
public sealed class UIChangeHead : UIWindow
{
    public enum PageType : byte { Head, Frame }

    /// <summary>The id that each cell shows.</summary>
    readonly Dictionary<SceneObject, int> m_cells = [];

    LoopList m_listView = null!;
    PageType m_pageType;
    int m_selectHeadId, m_selectFrameId;

    static SkinManager Skins => SkinManager.Instance!;

    List<int> Ids => m_pageType == PageType.Head ? Skins.GetHeadList() : Skins.GetFrameList();

    public override string GetUIName() => nameof(UIChangeHead);

    protected override void OnCreate()
    {
        m_listView = GetChildComponent<LoopList>("ListView")!;
        m_listView.Show = OnScrollCell;
        AddClickEvent("ButtonMask", OnBackKey);
        AddClickEvent("ButtonClose", OnBackKey);
        AddClickEvent("ButtonHead", () => SwitchPage(PageType.Head));
        AddClickEvent("ButtonFrame", () => SwitchPage(PageType.Frame));
        AddClickEvent("ButtonSave", OnClickSave);
    }

    protected override void OnPreShow()
    {
        (m_selectHeadId, m_selectFrameId) = (Skins.GetHeadId(), Skins.GetFrameId());
        SwitchPage(PageType.Head);
    }

    protected override void OnBackKey() => UIWindowManager.Instance!.ClosePop();

    void SwitchPage(PageType page)
    {
        // Set before Fill, since Ids and OnScrollCell read it.
        m_pageType = page;
        foreach (PageType other in (ReadOnlySpan<PageType>)[PageType.Head, PageType.Frame])
        {
            // The names come from the enum, as in TabHead and ButtonHead, so renaming a PageType
            // member breaks the lookup.
            Find($"Tab{other}", transform)!.Object.SetActive(other == page);
            Find($"Button{other}", transform)!.Object.SetActive(other != page);
        }
        m_listView.Fill(Ids.Count);
    }

    void OnScrollCell(SceneObject cell, int index)
    {
        // A cell can come again with another index, so it gets its handler only once. The handler
        // reads m_cells when clicked and so finds the id shown then.
        if (!m_cells.ContainsKey(cell))
            AddClickEvent(GetChildComponent<Button>("ButtonSelect", cell.Transform), () => SetSelectId(m_cells[cell]));
        int id = m_cells[cell] = Ids[index];
        (int head, int frame) = m_pageType == PageType.Head ? (id, m_selectFrameId) : (m_selectHeadId, id);
        GetChildComponent<Image>("ImageHead", cell.Transform)!.SetSprite(Skins.GetHeadIcon(head));
        GetChildComponent<Image>("ImageFrame", cell.Transform)!.SetSprite(Skins.GetFrameIcon(frame));
        // With head 3 and frame 7 chosen, the head page compares (id, 7) with (3, 7), so only id 3
        // is marked.
        Find("ImageSelect", cell.Transform)!.Object.SetActive((head, frame) == (m_selectHeadId, m_selectFrameId));
    }

    void SetSelectId(int id)
    {
        if (m_pageType == PageType.Head)
            m_selectHeadId = id;
        else
            m_selectFrameId = id;
        m_listView.Refresh();
    }

    void OnClickSave()
    {
        Skins.SetHeadId(m_selectHeadId);
        Skins.SetFrameId(m_selectFrameId);
        UIWindowManager.Instance!.Get<UIResPanel>(nameof(UIResPanel))?.RefreshHead();
        UIWindowManager.Instance!.ClosePop();
    }
}
