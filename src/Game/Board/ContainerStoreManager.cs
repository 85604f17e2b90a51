namespace Pebblewick;

/// <summary>Keeps the best producers of chains that have retired.</summary>
public sealed class ContainerStoreManager
{
    /// <summary>Where the producer of a group stands.</summary>
    public enum ItemState : byte { Using, Disused, Unlock, NewGrid, OutStore, InStore }

    public enum RewardState : byte { Locked, Unlock, WaitClaim, Claimed }

    public sealed class StoreItem
    {
        public ItemState itemState;
        public RewardState rewardState;
        public MergeItem? item;
    }

    public bool m_isActive;

    public ContainerStoreManager() => Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：ContainerStoreManager");

    public static ContainerStoreManager? Instance { get; private set; }

    public void SetItemState(int groupId, ItemState state) => throw new NotImplementedException();
    public ItemState GetItemState(int groupId) => throw new NotImplementedException();
    public StoreItem? GetItem(int groupId) => throw new NotImplementedException();
    public List<int> GetAllStoreGroups() => throw new NotImplementedException();

    /// <summary>Takes note of chains that have retired.</summary>
    public void CheckDisuseItem(List<int> groups) => throw new NotImplementedException();

    /// <summary>Gives retired producers a place.</summary>
    public void TryUnlockStoreGrid() => throw new NotImplementedException();

    /// <summary>Opens the places that the player has been told of.</summary>
    public void TryAddNewGrid() => throw new NotImplementedException();

    /// <summary>The first with a place that the player doesn't know yet; -1 when there is none.</summary>
    public int GetUnlockGroup() => throw new NotImplementedException();

    /// <summary>The first that has retired and has no place; -1 when there is none.</summary>
    public int GetDisusedGroup() => throw new NotImplementedException();

    /// <summary>Puts away a producer of a group, from this cell; -1 and -1: wherever it is.</summary>
    public bool MoveToStore(int groupId, int x, int y) => throw new NotImplementedException();

    /// <summary>Takes it out again.</summary>
    public bool MoveToArea(int groupId) => throw new NotImplementedException();

    public bool ClaimReward(int groupId) => throw new NotImplementedException();
    public void SaveUserData() => throw new NotImplementedException();
}
