/*
 * Keeps a pending pair of picture and frame ids apart from the pair that SkinManager holds.
 * Opening copies the held pair in, a tap on a cell changes one half of it through SetSelectId, and
 * the save button writes both halves back. Closing without a save needs no undo, since the next
 * opening copies the held pair again. The cells keep only their own id and read the tab and the
 * pending pair from the window.
 */
namespace Pebblewick;

/// <summary>Lets the player choose his picture and its frame. The choice counts when he saves it.</summary>
public sealed class UIChangeHead : UIWindow
{
    public enum PageType : byte { Head, Frame }

    [Child("ListView")] UIList<Cell> m_listView = null!;

    /// <summary>The open tab, and the button to the other.</summary>
    [Child] SceneObject TabHead = null!, TabFrame = null!, ButtonHead = null!, ButtonFrame = null!;

    PageType m_pageType;
    int m_selectHeadId, m_selectFrameId;

    static SkinManager Skins => SkinManager.Instance!;

    List<int> Ids => m_pageType == PageType.Head ? Skins.GetHeadList() : Skins.GetFrameList();

    protected override void OnPreShow()
    {
        (m_selectHeadId, m_selectFrameId) = (Skins.GetHeadId(), Skins.GetFrameId());
        SwitchPage(PageType.Head);
    }

    [Click("ButtonMask"), Click("ButtonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    [Click("ButtonHead")]
    void OnClickHead() => SwitchPage(PageType.Head);

    [Click("ButtonFrame")]
    void OnClickFrame() => SwitchPage(PageType.Frame);

    void SwitchPage(PageType page)
    {
        // Comes before the fill: Ids picks its list by this field, so the count would otherwise be
        // that of the tab just left.
        m_pageType = page;
        TabHead.SetActive(page == PageType.Head);
        ButtonHead.SetActive(page != PageType.Head);
        TabFrame.SetActive(page == PageType.Frame);
        ButtonFrame.SetActive(page != PageType.Frame);
        m_listView.View.Fill(Ids.Count);
    }

    /// <summary>How the player would look with another picture or frame.</summary>
    sealed class Cell : UIPart<UIChangeHead>, IListCell
    {
        [Child("ImageHead")] Image m_head = null!;
        [Child("ImageFrame")] Image m_frame = null!;
        [Child("ImageSelect")] SceneObject m_selected = null!;
        int m_id;

        public void Refresh(int index)
        {
            m_id = Window.Ids[index];
            (int head, int frame) = Window.m_pageType == PageType.Head ? (m_id, Window.m_selectFrameId) : (Window.m_selectHeadId, m_id);
            m_head.SetSprite(Skins.GetHeadIcon(head));
            m_frame.SetSprite(Skins.GetFrameIcon(frame));
            // The half that this tab doesn't offer comes from the pending pair itself, so only the
            // cell's own id decides. With picture 3 and frame 7 pending, the cell of picture 3
            // gives (3, 7) and is marked; that of picture 5 gives (5, 7) and isn't.
            m_selected.SetActive((head, frame) == (Window.m_selectHeadId, Window.m_selectFrameId));
        }

        [Click("ButtonSelect")]
        void OnClick() => Window.SetSelectId(m_id);
    }

    void SetSelectId(int id)
    {
        if (m_pageType == PageType.Head)
            m_selectHeadId = id;
        else
            m_selectFrameId = id;
        m_listView.View.Refresh();
    }

    [Click("ButtonSave")]
    void OnClickSave()
    {
        // Both ids are written whatever tab is open. A half that wasn't touched still has the id
        // read in OnPreShow.
        Skins.SetHeadId(m_selectHeadId);
        Skins.SetFrameId(m_selectFrameId);
        GameApp.Instance?.SaveSoon();
        Windows.Find<UIResPanel>()?.RefreshHead();
        Windows.ClosePop();
    }
}
