namespace Pebblewick;

/// <summary>What the player has for the tile game: kept until it is used, or for some time.</summary>
public sealed class GameUserItemManager
{
    public enum UserItemType { Normal, Time, FreeBox }

    const string Key = "UserItemData";

    readonly UserItemData userItemDatas = ArchiveLoader.Load<UserItemData>(Key);

    public GameUserItemManager()
    {
        if (Instance != null)
            throw new InvalidOperationException("重复的单例：GameUserItemManager");
        Instance = this;
    }

    public static GameUserItemManager? Instance { get; private set; }

    public void SaveUserData() => ArchiveLoader.Save(Key, userItemDatas);

    public int GetItemCount(GameItem item) => Entries(item).Sum(static entry => entry.Count);

    /// <param name="limit">Minutes for which it may be used; 0 for ever.</param>
    public void AddItem(GameItem item, int count, int limit = 0)
    {
        if (limit > 0)
            userItemDatas.m_timerItems.Add(new() { Item = item, Count = count, Type = UserItemType.Time, EndTime = GameApp.WaitTime.AddMinutes(limit).Ticks });
        else if (userItemDatas.m_normalItems.Find(entry => entry.Item == item) is { } entry)
            entry.Count += count;
        else
            userItemDatas.m_normalItems.Add(new() { Item = item, Count = count });
    }

    /// <summary>Takes what ends first.</summary>
    public bool UseItem(GameItem item, int count)
    {
        if (Entries(item).Where(static entry => entry.Count > 0).OrderBy(static entry => entry.Type == UserItemType.Time ? entry.EndTime : long.MaxValue).FirstOrDefault() is not { } entry || entry.Count < count)
            return false;
        entry.Count -= count;
        return true;
    }

    /// <summary>The items that may still be used.</summary>
    IEnumerable<GameUserItem> Entries(GameItem item)
    {
        long now = GameApp.WaitTime.Ticks;
        return userItemDatas.m_timerItems.Where(entry => entry.Item == item && entry.EndTime > now).Concat(userItemDatas.m_normalItems.Where(entry => entry.Item == item));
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
    }
}
