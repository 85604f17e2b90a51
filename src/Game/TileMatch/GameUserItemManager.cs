namespace Pebblewick;

/// <summary>What the player has for the tile game: kept until it is used, for some time, or until the game is closed.</summary>
public sealed class GameUserItemManager
{
    public enum UserItemType { Normal, Time, FreeBox }

    const string Key = "UserItemData";

    readonly UserItemData userItemDatas = ArchiveLoader.Load<UserItemData>(Key);

    /// <summary>Lent until the game is closed, and only for stages.</summary>
    readonly List<GameUserItem> m_temporaryItem = [];

    float m_time;

    public GameUserItemManager()
    {
        if (Instance != null)
            throw new InvalidOperationException("重复的单例：GameUserItemManager");
        Instance = this;
    }

    public static GameUserItemManager? Instance { get; private set; }

    /// <summary>Takes away what has ended, so that no button promises it.</summary>
    public void OnUpdate()
    {
        if (Time.Now < m_time)
            return;
        m_time = Time.Now + 1;
        DropEnded(GameApp.WaitTime.Ticks);
    }

    /// <summary>Takes away what has ended. It stands apart, since what it hands on would take memory in every frame.</summary>
    void DropEnded(long now)
    {
        if (userItemDatas.m_timerItems.RemoveAll(entry => entry.EndTime <= now) > 0)
            MessageCenter.SendMessage(MessageName.ON_USER_ITEM_CHANGE);
    }

    public void SaveUserData() => ArchiveLoader.Save(Key, userItemDatas);

    public int GetItemCount(GameItem item) => Entries(item).Sum(static entry => entry.Count);

    /// <summary>What helps in a stage and can be had for good, but for taking back a tile.</summary>
    public int GetNormalItemCount() => GetItemCount(GameItem.ItemInGame_Remove3) + GetItemCount(GameItem.ItemInGame_Match3) + GetItemCount(GameItem.ItemInGame_Resort);

    /// <summary>How much the player has of all that is kept until it is used.</summary>
    public int GetTotalItemCount() => userItemDatas.m_normalItems.Sum(static entry => entry.Count);

    /// <summary>Takes all away but what is lent.</summary>
    public void ClearUserItem()
    {
        userItemDatas.m_normalItems.Clear();
        userItemDatas.m_timerItems.Clear();
        userItemDatas.m_backGroundIds.Clear();
        MessageCenter.SendMessage(MessageName.ON_USER_ITEM_CHANGE);
    }

    /// <param name="limit">Minutes for which it may be used; 0 for ever.</param>
    public void AddItem(GameItem item, int count, int limit = 0)
    {
        if (limit > 0)
            userItemDatas.m_timerItems.Add(new() { Item = item, Count = count, Type = UserItemType.Time, EndTime = GameApp.WaitTime.AddMinutes(limit).Ticks });
        else if (userItemDatas.m_normalItems.Find(entry => entry.Item == item) is { } entry)
            entry.Count += count;
        else
            userItemDatas.m_normalItems.Add(new() { Item = item, Count = count });
        MessageCenter.SendMessage(MessageName.ON_USER_ITEM_CHANGE);
    }

    public void AddTemporaryItem(GameItem item, int count)
    {
        if (m_temporaryItem.Find(entry => entry.Item == item) is { } entry)
            entry.Count += count;
        else
            m_temporaryItem.Add(new() { Item = item, Count = count, Type = UserItemType.FreeBox });
        MessageCenter.SendMessage(MessageName.ON_USER_ITEM_CHANGE);
    }

    public void ClearTemporaryItem()
    {
        m_temporaryItem.Clear();
        MessageCenter.SendMessage(MessageName.ON_USER_ITEM_CHANGE);
    }

    /// <summary>The gardens that the player has played in.</summary>
    public IReadOnlyList<int> GetBackGroundList() => userItemDatas.m_backGroundIds;

    public void AddBackGround(int background)
    {
        if (userItemDatas.m_backGroundIds.Contains(background))
            return;
        userItemDatas.m_backGroundIds.Add(background);
        MessageCenter.SendMessage(MessageName.ON_USER_ITEM_CHANGE);
    }

    /// <summary>Takes what is lent, then what ends first.</summary>
    public bool UseItem(GameItem item, int count)
    {
        if (Entries(item).Where(static entry => entry.Count > 0).OrderBy(static entry => entry.Type switch
            {
                UserItemType.FreeBox => 0,
                UserItemType.Time => entry.EndTime,
                _ => long.MaxValue,
            }).FirstOrDefault() is not { } entry || entry.Count < count)
            return false;
        entry.Count -= count;
        MessageCenter.SendMessage(MessageName.ON_USER_ITEM_CHANGE);
        return true;
    }

    /// <summary>The items that may still be used.</summary>
    IEnumerable<GameUserItem> Entries(GameItem item)
    {
        long now = GameApp.WaitTime.Ticks;
        IEnumerable<GameUserItem> lent = TileMatchManager.Instance is { IsPlaying: true } ? m_temporaryItem.Where(entry => entry.Item == item) : [];
        return lent.Concat(userItemDatas.m_timerItems.Where(entry => entry.Item == item && entry.EndTime > now)).Concat(userItemDatas.m_normalItems.Where(entry => entry.Item == item));
    }

    public sealed class GameUserItem
    {
        public GameItem Item;
        public int Count;
        public UserItemType Type;

        /// <summary>When the item ends, in ticks of <see cref="GameApp.WaitTime"/>.</summary>
        public long EndTime;
    }

    public sealed class UserItemData
    {
        public List<GameUserItem> m_normalItems = [], m_timerItems = [];
        public List<int> m_backGroundIds = [];
    }
}
