namespace Pebblewick;

/// <summary>Energy for players who take part in a test of it. All others have the usual one.</summary>
public sealed class EnergyABTestConfig : DataSetting<EnergyABTestConfig>
{
    /// <summary>The gift that a level fills otherwise.</summary>
    [Names("item")] public int energyItemId;

    public EnergyLevel[] energyLevels = [];

    bool m_initialized;
    EnergyLevel? m_level;

    /// <summary>The player's own, null for the usual energy. It stays for the run.</summary>
    EnergyLevel? Level
    {
        get
        {
            if (!m_initialized)
                (m_initialized, m_level) = (true, FindLevel());
            return m_level;
        }
    }

    EnergyLevel? FindLevel()
    {
        if (!ABTestManager.IsABTesting<ABTest_EnergyLevel>())
            return null;
        ABTest_EnergyLevel test = ABTestManager.GetConfig<ABTest_EnergyLevel>()!;
        int id = ABTestManager.GetABTestGroup<ABTest_EnergyLevel>() == 0 ? test.levelA : test.levelB;
        EnergyLevel? level = Array.Find(energyLevels, level => level.id == id);
        if (level == null)
            GameDebug.LogError("EnergyABTestConfig", $"找不到对应的能量档位配置:{id}");
        return level;
    }

    /// <summary>Seconds until there is one more.</summary>
    public int GetEnergyInterval() => Level?.energyInterval ?? HeartConfig.Instance.interval;

    /// <summary>What the gift of energy holds; null: what the catalogue says.</summary>
    public MergeData.GiftItem? GetEnergyItem() => Level?.energyItem;

    /// <summary>What the week asks for today; an empty one when there is nothing.</summary>
    public WeekChallengeSettingData.DayChallenge GetWeekChallengeDayConfig()
    {
        DayOfWeek today = GameApp.CalendarTime.DayOfWeek;
        return (Level?.WeekChallengeDayConfig ?? WeekChallengeSettingData.Instance.dayConfig).Find(day => day.dayOfWeek == today) ?? new();
    }

    public override void Validate()
    {
        Require(Array.TrueForAll(energyLevels, static level => level.energyInterval > 0), "Energy must take some time to come back.");
        foreach (EnergyLevel level in energyLevels)
            level.WeekChallengeDayConfig.ForEach(static day => day.Check());
    }
}
