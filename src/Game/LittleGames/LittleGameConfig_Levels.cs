namespace Pebblewick;

/// <summary>A little game in which one climbs levels, each with its rewards. It has a gift of its own on offer.</summary>
public abstract class LittleGameConfig_Levels : LittleGameConfig
{
    /// <summary>What the windows have room for.</summary>
    const int MostLevels = 10, GiftRewards = 3;

    public List<LevelConfig> levelConfigs = [];

    /// <summary>The gift, in the catalogue of the shop.</summary>
    public int giftCode;

    /// <summary>What the offer holds, and what comes for nothing to those who took it.</summary>
    public MergeReward[] buyRewards = [], freeRewards = [];

    public sealed class LevelConfig
    {
        /// <summary>What completes it.</summary>
        public int exp;

        /// <summary>Which of the theme's boxes holds its rewards.</summary>
        public int boxId;

        public List<MergeReward> rewards = [];
    }

    public override void Check()
    {
        base.Check();
        Require(levelConfigs.Count is >= 1 and <= MostLevels, $"needs 1 to {MostLevels} levels");
        Require(levelConfigs.TrueForAll(static level => level.exp > 0), "has a level that is complete from the start");
        Require(buyRewards.Length == GiftRewards && freeRewards.Length == GiftRewards, $"shows {GiftRewards} rewards on each side of its gift");
        foreach (LevelConfig level in levelConfigs)
            MergeReward.Check(level.rewards, $"A level of {name}");
        MergeReward.Check(buyRewards.Concat(freeRewards), $"The gift of {name}");
    }
}
