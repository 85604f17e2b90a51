namespace Pebblewick;

/// <summary>What the player needs for a level, and gets for leaving it.</summary>
public sealed class MergeLevelManager
{
    const string TAG = "MergeLevelManager";

    /// <summary>Past the table each level needs this much more than the one before, up to the last.</summary>
    const int MoreExp = 30, LastRise = 100;

    /// <summary>The level whose rewards, without items, stand for those that are missing.</summary>
    const int UsualRewards = 10;

    public MergeLevel mergeLevel = new();

    public MergeLevelManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：MergeLevelManager");
        LoadData();
    }

    public static MergeLevelManager? Instance { get; private set; }

    public int GetLevelExp(int level)
    {
        List<MergeLevel.LevelConfig> levels = mergeLevel.levelConfigs;
        if (levels.Count == 0)
            return int.MaxValue;
        return level <= levels.Count ? levels[level - 1].exp : levels[^1].exp + (Math.Min(level, LastRise) - levels.Count) * MoreExp;
    }

    public List<MergeLevel.LevelConfig> GetAllLevelConfig() => mergeLevel.levelConfigs;

    /// <summary>One reward of the table; both are counted from 0.</summary>
    public MergeReward GetLevelReward(int levelIndex, int rewardIndex) => mergeLevel.levelConfigs[levelIndex].rewards[rewardIndex];

    /// <summary>The rewards for leaving a level.</summary>
    /// <param name="onlyConfig">Only what the table has for it.</param>
    public List<MergeReward> GetLevelReward(int level, bool onlyConfig)
    {
        List<MergeLevel.LevelConfig> levels = mergeLevel.levelConfigs;
        if (onlyConfig)
            return level <= levels.Count ? levels[level - 1].rewards : [];
        if (level < levels.Count && levels[level - 1].rewards.Count > 0)
            return levels[level - 1].rewards;
        return levels.Count < UsualRewards
            ? []
            : [.. levels[UsualRewards - 1].rewards.Where(static reward => reward.type != MergeReward.RewardType.MergeItem).Select(static reward => reward.Copy())];
    }

    /// <summary>Reads the levels, and mends those that need nothing: they would be passed again and again.</summary>
    void LoadData()
    {
        mergeLevel = ConfigLoader.Load<MergeLevel>(nameof(MergeLevel), TAG, "没有找到等级配置数据，请在编辑器配置等级数据！") ?? mergeLevel;
        foreach (MergeLevel.LevelConfig level in mergeLevel.levelConfigs.Where(static level => level.exp < 1))
        {
            GameDebug.LogError(TAG, $"Level {mergeLevel.levelConfigs.IndexOf(level) + 1} needs {level.exp} experience.");
            level.exp = MoreExp;
        }
    }
}
