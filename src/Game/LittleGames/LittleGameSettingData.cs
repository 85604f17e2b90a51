namespace Pebblewick;

/// <summary>The little games in the order in which they take turns, and from when on. A new one is a row here and a folder of content.</summary>
public sealed class LittleGameSettingData : DataSetting<LittleGameSettingData>
{
    /// <summary>The day with which the first turn begins, in the player's own time.</summary>
    public int startYear, startMonth, startDay;

    public List<LittleGameConfig> configs = [];

    /// <summary>The offer of hearts, in the catalogue of the shop.</summary>
    public int energyGiftCode;

    /// <summary>What the offer holds, and what comes for nothing to those who took it.</summary>
    public MergeReward[] energyBuyRewards = [], energyFreeRewards = [];

    public override DataMode GetMode() => DataMode.GraphBinary;

    public LittleGameConfig? GetConfig(string name) => configs.Find(config => config.name == name);

    public override void Validate()
    {
        if (configs.Count == 0)
            return;
        Require(DateTime.TryParse($"{startYear}-{startMonth}-{startDay}", System.Globalization.CultureInfo.InvariantCulture, out _), "The first turn of the little games begins on no day.");
        Require(configs.DistinctBy(static config => config.name).Count() == configs.Count, "Two little games have one name.");
        Require(energyBuyRewards.Length > 1 && energyFreeRewards.Length > 1, "The offer of hearts shows two rewards on each side.");
        MergeReward.Check(energyBuyRewards.Concat(energyFreeRewards), "The offer of hearts");
        foreach (LittleGameConfig config in configs)
            config.Check();
    }
}
