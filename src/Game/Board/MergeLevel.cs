namespace Pebblewick;

/// <summary>What the levels of the player need and bring.</summary>
public sealed class MergeLevel
{
    /// <summary>The levels; the first row is that of level 1.</summary>
    public List<LevelConfig> levelConfigs = [];

    public sealed class LevelConfig
    {
        /// <summary>The experience from this level to the next.</summary>
        public int exp;

        /// <summary>The rewards for leaving this level.</summary>
        public List<MergeReward> rewards = [];
    }
}
