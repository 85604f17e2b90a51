namespace Pebblewick;

/// <summary>Keeps the best producers of chains that have retired. It lives as long as the game.</summary>
public sealed partial class ContainerStoreManager
{
    const string KEY_CONTAINER_DATA = "ContainerStoreData";

    /// <summary>Where the producer of a group stands.</summary>
    public enum ItemState : byte { Using, Disused, Unlock, NewGrid, OutStore, InStore }

    public enum RewardState : byte { Locked, Unlock, WaitClaim, Claimed }

    public sealed class StoreItem
    {
        public ItemState itemState;
        public RewardState rewardState;
        public MergeItem? item;
    }

    /// <summary>Whether the player can see it.</summary>
    public bool m_isActive;

    /// <summary>Where producers stand, by their group.</summary>
    SerializableDictionary<int, StoreItem> m_storeItem = [];

    public ContainerStoreManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：ContainerStoreManager");
        Init();
    }

    public static ContainerStoreManager? Instance { get; private set; }

    public void Init()
    {
        m_storeItem = ArchiveLoader.Load<SerializableDictionary<int, StoreItem>>(KEY_CONTAINER_DATA);
        foreach (ChainSettingData.ChainTree tree in ChainSettingData.Instance.chainTree)
            m_storeItem.TryAdd(tree.containerGroupId, new());
        foreach ((int groupId, StoreItem entry) in m_storeItem)
        {
            entry.item = MergeItem.OrNone(entry.item);
            if (entry.item?.groupId == groupId && entry.itemState != ItemState.InStore)
                SetItemState(groupId, ItemState.InStore);
        }
        TryAddNewGrid();
    }

    /// <summary>Up to an open place it only goes forward.</summary>
    public void SetItemState(int groupId, ItemState state)
    {
        if (GetItem(groupId) is not { } entry)
            m_storeItem.Add(groupId, entry = new());
        else if (state <= ItemState.NewGrid && entry.itemState >= state)
            return;
        entry.itemState = state;
        entry.rewardState = (state, entry.rewardState) switch
        {
            (ItemState.NewGrid, RewardState.Locked) => RewardState.Unlock,
            (ItemState.InStore, RewardState.Unlock) => RewardState.WaitClaim,
            _ => entry.rewardState,
        };
        DetectActive();
    }

    public ItemState GetItemState(int groupId) => GetItem(groupId)?.itemState ?? ItemState.Using;
    public StoreItem? GetItem(int groupId) => m_storeItem.GetValueOrDefault(groupId);

    /// <summary>The producer of a group that is put away; null when none is.</summary>
    public MergeItem? GetInStoreItem(int groupId) => GetItem(groupId)?.item;

    public void SetInStoreItem(int groupId, MergeItem? item) => GetItem(groupId)?.item = item;

    /// <summary>Whether a place is open, be there a producer in it or not.</summary>
    public bool HasDisusedItem() => m_storeItem.Values.Any(static entry => entry.itemState >= ItemState.NewGrid);

    public List<int> GetAllStoreGroups() => [.. m_storeItem.Keys];

    /// <summary>Takes note of chains that have retired.</summary>
    public void CheckDisuseItem(List<int> groups)
    {
        foreach (int groupId in groups)
            SetItemState(groupId, ItemState.Disused);
    }

    /// <summary>Gives retired producers a place.</summary>
    public void TryUnlockStoreGrid()
    {
        foreach (int groupId in GroupsIn(ItemState.Disused))
            SetItemState(groupId, ItemState.Unlock);
    }

    /// <summary>Opens the places that the player has been told of.</summary>
    public void TryAddNewGrid()
    {
        foreach (int groupId in GroupsIn(ItemState.Unlock))
        {
            SetItemState(groupId, ItemState.NewGrid);
            Report("Unlock", groupId);
        }
        DetectActive();
    }

    /// <summary>The first group with a place that the player doesn't know yet; -1 when there is none.</summary>
    public int GetUnlockGroup() => FirstIn(ItemState.Unlock);

    /// <summary>How many places are open and empty.</summary>
    public int GetNewItemCount() => GroupsIn(ItemState.NewGrid).Count;

    /// <summary>The first group that has retired and has no place; -1 when there is none.</summary>
    public int GetDisusedGroup() => FirstIn(ItemState.Disused);

    /// <summary>Gives the diamonds for the first time that a producer was put away.</summary>
    public bool ClaimReward(int groupId)
    {
        if (GetItem(groupId) is not { rewardState: RewardState.WaitClaim } entry)
            return false;
        GameRewardManager.Instance!.Append(MergeReward.RewardType.Diamond, ChainSettingData.Instance.inStoreReward, "ContainerStore").Finished();
        entry.rewardState = RewardState.Claimed;
        return true;
    }

    public void SaveUserData() => ArchiveLoader.Save(KEY_CONTAINER_DATA, m_storeItem);

    static void Report(string step, int groupId)
    {
        AnalyticsManager.LogEvent<AnalyticsGA>($"ContainerStore{step}:{groupId}");
        ShuShuSDK.Track_disuse_tree(groupId, "Store" + step, "");
    }

    void DetectActive() => m_isActive = ModuleSwitch.Instance.ContainerStore.IsActive() && HasDisusedItem();

    List<int> GroupsIn(ItemState state) => [.. m_storeItem.Where(entry => entry.Value.itemState == state).Select(static entry => entry.Key)];
    int FirstIn(ItemState state) => GroupsIn(state) is [int first, ..] ? first : -1;
}
