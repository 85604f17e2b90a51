using static Pebblewick.MergeLogic;

namespace Pebblewick;

/// <summary>
/// The item book: all items that the player has met, and the rewards that wait there. It lives as long as the game, and counts anew what
/// each board says.
/// </summary>
public sealed class ItemManualManager
{
    /// <summary>A page, with the groups on it in order, and how many rewards wait there.</summary>
    sealed class Page
    {
        public List<int> Groups = [];
        public int Waiting;
    }

    readonly Page m_normal = new(), m_container = new(), m_gift = new(), m_booster = new(), m_littleGame = new();

    /// <summary>A group that is on several counts on the first.</summary>
    readonly Page[] m_pages;

    public ItemManualManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：ItemManualManager");
        m_pages = [m_normal, m_container, m_gift, m_booster, m_littleGame];
        Init();
    }

    public static ItemManualManager? Instance { get; private set; }

    public event Action? OnClaimDataChange;

    /// <summary>Items that the player has had.</summary>
    public int CollectCount { get; private set; }

    // Rewards that wait: all, and those of each page.

    public int TotalCount => m_pages.Sum(static page => page.Waiting);
    public int NormalCount => m_normal.Waiting;
    public int ContainerCount => m_container.Waiting;
    public int GiftCount => m_gift.Waiting;
    public int BoosterCount => m_booster.Waiting;
    public int LittleGameCount => m_littleGame.Waiting;

    public List<int> NormalGroups => m_normal.Groups;
    public List<int> ContainerGroups => m_container.Groups;
    public List<int> GiftGroups => m_gift.Groups;
    public List<int> BoosterGroups => m_booster.Groups;
    public List<int> LittleGameGroups => m_littleGame.Groups;

    static bool GivesRewards => ModuleSwitch.Instance.ManualReward.IsActive();

    public void Init()
    {
        MergeItemSortSettingData table = MergeItemSortSettingData.Instance;
        MergeDataManager catalogue = MergeDataManager.Instance!;
        // The little games have the highest numbers. Their page leaves out what is never made on a board: fish, and what stands there from the start.
        int firstGame = table.littleGame.Count > 0 ? table.littleGame.Min() : int.MaxValue;
        m_normal.Groups = Either(table.item, catalogue.normalGroups);
        m_container.Groups = Either(table.container, catalogue.containerGroups);
        m_gift.Groups = Either(table.gift, catalogue.GetGiftGroups(skipNoPoke: false));
        m_booster.Groups = Either(table.booster, catalogue.specialGroups);
        m_littleGame.Groups = [.. table.littleGame];

        List<int> Either(List<int> sorted, List<int> all) => sorted.Count > 0 ? [.. sorted] : all.FindAll(group => group < firstGame);
    }

    /// <summary>Counts anew what the board's record says.</summary>
    public void LoadData()
    {
        CollectCount = 0;
        foreach (Page page in m_pages)
            page.Waiting = 0;
        if (!GivesRewards)
            return;
        foreach ((int itemId, int state) in MergeLogic.Instance!.userMergeData.mergedInfos)
            AddCount(itemId, state);
        OnClaimDataChange?.Invoke();
    }

    /// <summary>The player has an item for the first time.</summary>
    public void OnItemMerged(int itemId)
    {
        if (!GivesRewards)
            return;
        AddCount(itemId, Obtained);
        OnClaimDataChange?.Invoke();
    }

    /// <summary>The player has taken its reward.</summary>
    public void OnItemClaimed(int itemId)
    {
        if (!GivesRewards)
            return;
        if (FindPage(itemId) is { Waiting: > 0 } page)
            page.Waiting--;
        OnClaimDataChange?.Invoke();
    }

    /// <summary>Takes all rewards that wait, and shows them.</summary>
    public void ClaimAllRewards()
    {
        foreach (int group in m_pages.SelectMany(static page => page.Groups))
        {
            for (int level = 0; level <= MergeDataManager.Instance!.GetGroupMaxLevel(group); level++)
                Claim(group, level);
        }
        if (GameRewardManager.Instance!.HasReward)
            GameRewardManager.Instance.Show(UIWindowManager.WindowMode.Normal);
    }

    /// <summary>Takes the reward of an item and gives it to the player. Null when none waits.</summary>
    public static MergeReward? Claim(int group, int level)
    {
        if (MergeLogic.Instance!.GetUserMergedInfo(group, level) != Obtained)
            return null;
        MergeLogic.Instance.SetUserMergedInfo(group, level, Claimed);
        MergeReward reward = MergeItemSortSettingData.Instance.GetManualReward(group, level);
        reward.Accept("AtlasReward");
        return reward;
    }

    void AddCount(int itemId, int state)
    {
        if (state < Obtained || FindPage(itemId) is not { } page)
            return;
        CollectCount++;
        if (state == Obtained)
            page.Waiting++;
    }

    Page? FindPage(int itemId) => Array.Find(m_pages, page => page.Groups.Contains(MergeDataManager.GetMergeGroupId(itemId)));
}
