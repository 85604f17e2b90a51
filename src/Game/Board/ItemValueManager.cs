namespace Pebblewick;

/// <summary>What items are worth by how far the player has come with their chain. In use only while its switch is on.</summary>
public sealed class ItemValueManager
{
    public ItemValueManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：ItemValueManager");
        Init();
    }

    public static ItemValueManager? Instance { get; private set; }

    /// <summary>Whether the tables of values hold, and not two to the power of the level.</summary>
    public static bool UseNewConfig() => ModuleSwitch.Instance.NewValueConfig.IsActive();

    public void Init() { }

    /// <summary>What it adds to the value of an order now.</summary>
    public int GetDifficultyValue(int mergeId) => throw new NotImplementedException();

    public float GetDifficultyRatio(int mergeId) => throw new NotImplementedException();

    /// <summary>What it adds to the value of an order at the beginning of its chain.</summary>
    public int GetBaseDifficultyValue(int mergeId) => throw new NotImplementedException();

    /// <summary>For selling it.</summary>
    public int GetTransactionValue(int mergeId) => throw new NotImplementedException();

    /// <summary>Divides the value when it is turned into stars.</summary>
    public float GetStartRatio(int mergeId) => throw new NotImplementedException();

    /// <summary>Whether the player has so many of it that an order shall take them.</summary>
    public bool NeedCreateCoverTask(int mergeId) => throw new NotImplementedException();

    /// <summary>How many such an order takes.</summary>
    public int GetCoverTaskCollectCount(int mergeId) => throw new NotImplementedException();

    public IReadOnlyDictionary<int, int> GetCoverTaskConfigs() => throw new NotImplementedException();
}
