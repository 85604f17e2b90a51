namespace Pebblewick;

/// <summary>How much energy some players get; see <see cref="ABTest_EnergyLevel"/>.</summary>
public sealed class EnergyLevel
{
    public int id;

    /// <summary>Seconds until there is one more.</summary>
    public int energyInterval;

    /// <summary>What the gift of energy holds.</summary>
    public MergeData.GiftItem energyItem = new();

    /// <summary>What the week asks for then.</summary>
    public List<WeekChallengeSettingData.DayChallenge> WeekChallengeDayConfig = [];
}
