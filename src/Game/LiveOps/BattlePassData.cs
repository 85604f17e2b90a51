namespace Pebblewick;

/// <summary>How far the player is on the pass, and what he has taken. Places count from 0; one is reached when it lies below the level.</summary>
public sealed class BattlePassData
{
    /// <summary>Which rewards of one level were taken; the last value is both of the others.</summary>
    [Flags]
    public enum RewardFlow { GetNone, GetFree, GetPaid, GetAll }

    /// <summary>When the pass ends, in ticks of <see cref="GameApp.WaitTime"/>; 0: never.</summary>
    public long finishTicks;

    /// <summary>The tickets.</summary>
    public bool paid, paidSuper;

    /// <summary>Experience towards the next level.</summary>
    public int exp;

    public int level;
    public List<RewardFlow> getRewards = [];

    public static BattlePassData Begin(long finishTicks) => new() { finishTicks = finishTicks, level = 1, getRewards = [.. new RewardFlow[BattlePassSettingData.Levels]] };

    public bool IsPaid() => paid || paidSuper;
    public bool CanLevelUp() => level < BattlePassSettingData.Levels && exp >= GetNextLevelExp(level);

    /// <summary>What it takes to leave a level.</summary>
    public static int GetNextLevelExp(int level)
    {
        List<int> needs = BattlePassSettingData.Instance.expConfigs;
        return needs[Math.Min(level, needs.Count - 1)];
    }

    public bool IsCollectedReward(int index, bool free) => getRewards[index].HasFlag(Track(free));

    /// <param name="exceptPaid">Doesn't ask for a ticket.</param>
    public bool IsCanCollectReward(int index, bool free, bool exceptPaid = false) => (free || exceptPaid || IsPaid()) && index < level && !IsCollectedReward(index, free);

    public void SetCollectData(int index, bool free) => getRewards[index] |= Track(free);

    /// <summary>The places whose rewards wait for the player.</summary>
    public IEnumerable<int> Waiting(bool free) => Enumerable.Range(0, BattlePassSettingData.Levels).Where(index => IsCanCollectReward(index, free));

    static RewardFlow Track(bool free) => free ? RewardFlow.GetFree : RewardFlow.GetPaid;
}
