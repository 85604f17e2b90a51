/*
 * Keeps the tabs of the book and switches between one list that all pages of chains share and the
 * list of maps. OnPreShow and each tap on a tab lead to OnClickHead, which marks the tab, stores
 * m_type and fills the list through ShowManualView or ShowRoomView. The numbers on the tabs go
 * their own way: RefreshBookDot draws them when the window opens and whenever the manager raises
 * OnClaimDataChange, to which the window listens from OnCreate until OnDestroy.
 */
namespace Pebblewick;

/// <summary>
/// The item book: every chain with what the player has found of it and the presents that wait there, and the maps with their progress.
/// </summary>
public sealed partial class UIItemBook : UIWindow
{
    /// <summary>The pages, in the order of their tabs.</summary>
    public enum MenuBoardViewType : byte { Item, Container, Gift, Booster, LittleGame, Room, Max }

    [Child("ManualView")] SceneObject m_manualView = null!;
    [Child("ManualScroll")] UIList<ManualItem> m_manualScroll = null!;
    [Child("RoomView")] SceneObject m_roomViewTrans = null!;
    [Child("RoomScroll")] UIList<RoomItem> m_roomScroll = null!;
    [Child("ButtonClaimAll")] ClipPlayer m_buttonClaimAll = null!;
    [Child("TextClaimAllDot")] Label m_textClaimAllDot = null!;

    /// <summary>Effects that move to the row of the map that they belong to.</summary>
    [Child("UIEffect_RoomList_Progress")] Transform effect_Progress = null!;
    [Child("UIEffect_RoomList_Select")] Transform effect_Select = null!;

    Tab[] m_tabs = [];

    /// <summary>The open page, which stays until the map is changed.</summary>
    MenuBoardViewType m_type;

    List<int> m_currentGroups = [];

    static ItemManualManager Manual => ItemManualManager.Instance!;
    static MergeDataManager Catalogue => MergeDataManager.Instance!;
    static MergeLogic Board => MergeLogic.Instance!;

    protected override void OnCreate()
    {
        // Max isn't a page but the end of the range. Tab finds its scene objects by the names of
        // these values, so renaming one breaks that lookup.
        m_tabs = [.. Enumerable.Range(0, (int)MenuBoardViewType.Max).Select(type => new Tab(this, (MenuBoardViewType)type))];
        Manual.OnClaimDataChange += RefreshBookDot;
    }

    /// <summary>
    /// Otherwise the manager would hold on to the destroyed window and go on calling it.
    /// </summary>
    protected override void OnDestroy() => Manual.OnClaimDataChange -= RefreshBookDot;

    protected override void OnPreShow()
    {
        // The rows and HasReward read the board without asking whether it is there.
        if (MergeLogic.Instance == null)
            return;
        RefreshBookDot();
        OnClickHead(m_type);
    }

    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    void OnClickHead(MenuBoardViewType type)
    {
        foreach (Tab tab in m_tabs)
            tab.Open(tab.Type == type);
        m_type = type;
        m_manualView.SetActive(type != MenuBoardViewType.Room);
        m_roomViewTrans.SetActive(type == MenuBoardViewType.Room);
        if (type == MenuBoardViewType.Room)
            ShowRoomView();
        else
            ShowManualView();
    }

    /// <summary>Begins with the first chain in which a present waits.</summary>
    void ShowManualView()
    {
        // Must be set before Fill, since the rows look up their group in it by index.
        m_currentGroups = GroupsOf(m_type);
        // If the third chain is the first with a present, the list begins at 2; if none has one,
        // FindIndex gives -1 and the list begins at the top.
        m_manualScroll.View.Fill(m_currentGroups.Count, Math.Max(0, m_currentGroups.FindIndex(HasReward)));
    }

    /// <summary>
    /// The page of maps has no chains and gets an empty list, which is why Tab asks for its type
    /// before it asks for groups.
    /// </summary>
    static List<int> GroupsOf(MenuBoardViewType type) => type switch
    {
        MenuBoardViewType.Item => Manual.NormalGroups,
        MenuBoardViewType.Container => Manual.ContainerGroups,
        MenuBoardViewType.Gift => Manual.GiftGroups,
        MenuBoardViewType.Booster => Manual.BoosterGroups,
        MenuBoardViewType.LittleGame => Manual.LittleGameGroups.FindAll(HasPicture),
        _ => [],
    };

    /// <summary>Pictures of a little game come and go with it.</summary>
    static bool HasPicture(int group) => GameBundleManager.GetSprite(Catalogue.GetItemIcon(group, 0)) != null;

    /// <summary>
    /// The last level is included. Only the state Obtained itself counts, as in MergeItem, where it
    /// alone brings the box.
    /// </summary>
    static bool HasReward(int group)
    {
        for (int level = 0; level <= Catalogue.GetGroupMaxLevel(group); level++)
        {
            if (Board.GetUserMergedInfo(group, level) == MergeLogic.Obtained)
                return true;
        }
        return false;
    }

    void RefreshBookDot()
    {
        foreach (Tab tab in m_tabs)
            tab.ShowCount(CountOf(tab.Type));
        int total = Manual.TotalCount;
        m_buttonClaimAll.Object.SetActive(total > 0);
        m_textClaimAllDot.Text = Badge.TextOf(total);
        // With nothing to claim the button is hidden, and needs no animation.
        if (total < 1)
            return;
        m_buttonClaimAll.Play("Ani_UIButtonClaimAll");
        m_buttonClaimAll.SyncPlayTime();
    }

    /// <summary>
    /// The maps count as 1 at most, so 5 missions elsewhere show the same dot as one, and 0 hides
    /// it.
    /// </summary>
    static int CountOf(MenuBoardViewType type) => type switch
    {
        MenuBoardViewType.Item => Manual.NormalCount,
        MenuBoardViewType.Container => Manual.ContainerCount,
        MenuBoardViewType.Gift => Manual.GiftCount,
        MenuBoardViewType.Booster => Manual.BoosterCount,
        MenuBoardViewType.LittleGame => Manual.LittleGameCount,
        _ => Math.Min(1, GameMapLogic.OtherMapMissions),
    };

    [Click("ButtonClaimAll")]
    void OnClickClaimAll()
    {
        // The rows read their state only when they are drawn, so the page is filled again after
        // the claim. That also moves the list to the next waiting present, or to the top.
        Manual.ClaimAllRewards();
        OnClickHead(m_type);
    }
}
