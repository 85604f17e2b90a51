namespace Pebblewick;

/// <summary>The item book: all items that the player has met, and the rewards that wait there.</summary>
public sealed class ItemManualManager
{
    public ItemManualManager() => Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：ItemManualManager");

    public static ItemManualManager? Instance { get; private set; }

    public event Action? OnClaimDataChange;

    /// <summary>Items that the player has had.</summary>
    public int CollectCount { get; private set; }

    /// <summary>Rewards that wait: all, and those of each page.</summary>
    public int TotalCount { get; private set; }

    public int NormalCount { get; private set; }
    public int ContainerCount { get; private set; }
    public int GiftCount { get; private set; }
    public int BoosterCount { get; private set; }
    public int LittleGameCount { get; private set; }

    // The groups of each page, in order.

    public List<int> NormalGroups { get; private set; } = [];
    public List<int> ContainerGroups { get; private set; } = [];
    public List<int> GiftGroups { get; private set; } = [];
    public List<int> BoosterGroups { get; private set; } = [];
    public List<int> LittleGameGroups { get; private set; } = [];

    /// <summary>Counts anew what the board's record says.</summary>
    public void LoadData() => throw new NotImplementedException();

    /// <summary>The player has an item for the first time.</summary>
    public void OnItemMerged(int itemId) => throw new NotImplementedException();

    /// <summary>The player has taken its reward.</summary>
    public void OnItemClaimed(int itemId) => throw new NotImplementedException();

    public void ClaimAllRewards()
    {
        OnClaimDataChange?.Invoke();
        throw new NotImplementedException();
    }
}
