namespace Pebblewick;

/// <summary>The battle pass: what its levels need and give, and how its medals come.</summary>
public sealed class BattlePassSettingData : DataSetting<BattlePassSettingData>
{
    public const int Levels = 20;

    /// <summary>The level of the player from which it is open.</summary>
    public int OpenLevelB;

    /// <summary>Experience to leave one level after another; the last number stands for all further ones.</summary>
    public List<int> expConfigs = [];

    /// <summary>The rewards of each level: for all, and for those with a ticket.</summary>
    public List<MergeRewards> freeRewards = [], paidRewards = [];

    /// <summary>The ticket in the catalogue of the shop, and what comes with it.</summary>
    public int vipBuyCode;

    public MergeReward[] vipRewards = [];

    /// <summary>The better ticket.</summary>
    public int superBuyCode;

    public MergeReward[] superRewards = [];
    public int superExp;

    /// <summary>The energy that comes with either ticket.</summary>
    public int ticketHeart = 50;

    /// <summary>The product that leads from the first ticket to the better one.</summary>
    public int upgradeBuyCode;

    public MergeReward[] upgradeRewards = [];
    public int upgradeExp;

    /// <summary>Items for the pass come with merges of this value and more.</summary>
    public int generateValueLine;

    /// <summary>How often merges bring items of the pass, by ticket.</summary>
    public ConfigGroup freeUser = new(), paidUser = new(), paidSuperUser = new();

    public sealed class ConfigGroup
    {
        /// <summary>The chances by rising level.</summary>
        public List<GenConfig> configs = [];
    }

    /// <summary>Chances for players up to this level; both lists by rising value.</summary>
    public sealed class GenConfig
    {
        public int levelRange;
        public List<GenProbability> genProbability = [];
        public List<ItemProbability> typeProbability = [];
    }

    /// <summary>Chances for merged items up to this value; in percent.</summary>
    public sealed class GenProbability
    {
        public int maxValue, probability;
    }

    public sealed class ItemProbability
    {
        public int maxValue;
        public List<ProbabilityItem> probability = [];

        /// <summary>An item with its weight.</summary>
        public sealed class ProbabilityItem
        {
            [Names("item")] public int itemId;
            public int probability;
        }
    }

    /// <summary>Whether a merge of an item of this value drops one for the pass.</summary>
    public bool NeedGen(int itemValue) => itemValue >= generateValueLine
        && Find(CurrentConfig?.genProbability, itemValue, static entry => entry.maxValue) is { } chance
        && Dice.Range(0, 100) < chance.probability;

    /// <summary>The item that drops; -1 for none.</summary>
    public int GetGenItem(int itemValue)
    {
        List<ItemProbability.ProbabilityItem> items = Find(CurrentConfig?.typeProbability, itemValue, static entry => entry.maxValue)?.probability ?? [];
        int drawn = Dice.Range(0, Math.Max(1, items.Sum(static item => item.probability)));
        return items.Find(item => (drawn -= item.probability) < 0)?.itemId ?? -1;
    }

    GenConfig? CurrentConfig
    {
        get
        {
            ConfigGroup group = BattlePassManager.Instance switch { { IsSuperVip: true } => paidSuperUser, { IsPaidUser: true } => paidUser, _ => freeUser };
            return Find(group.configs, LocalUser.Current.MergeLevel, static config => config.levelRange);
        }
    }

    /// <summary>The first entry whose bound reaches the value, else the last one.</summary>
    static T? Find<T>(List<T>? entries, int value, Func<T, int> boundOf) where T : class => entries?.Find(entry => boundOf(entry) >= value) ?? entries?.LastOrDefault();

    public override void Validate()
    {
        Require(expConfigs.Count > 0 && expConfigs.TrueForAll(static exp => exp > 0), "Each level of the pass must need something.");
        Require(freeRewards.Count == Levels && paidRewards.Count == Levels, $"The pass has {Levels} levels.");
        foreach (MergeRewards rewards in freeRewards.Concat(paidRewards))
            MergeReward.Check(rewards.mergeRewards, "A level of the pass");
        Require(ticketHeart > 0, "A ticket must bring energy.");
        MergeReward.Check(vipRewards, "The ticket");
        MergeReward.Check(superRewards, "The better ticket");
        MergeReward.Check(upgradeRewards, "The way to the better ticket");
        foreach (GenConfig config in freeUser.configs.Concat(paidUser.configs).Concat(paidSuperUser.configs))
        {
            RequireRising(config.genProbability.Select(static entry => entry.maxValue), "The values of merged items");
            RequireRising(config.typeProbability.Select(static entry => entry.maxValue), "The values of merged items");
        }
    }
}
