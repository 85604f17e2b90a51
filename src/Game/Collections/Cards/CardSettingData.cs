namespace Pebblewick;

/// <summary>When the seasons of cards are.</summary>
public sealed class CardSettingData : DataSetting<CardSettingData>
{
    public int openLevel;

    /// <summary>The first day of the first season.</summary>
    public int startYear = 2025, startMonth = 2, startDay = 20;

    /// <summary>Days of a season.</summary>
    public int duration;

    /// <summary>The season of which the oldest saves tell.</summary>
    public int oldSeasonId = 3;

    /// <summary>One after another, and again.</summary>
    public List<CardSeason> cardSeasons = [];

    public sealed class CardSeason
    {
        public int seasonId;
        [Names("key")] public string seasonName = "";
    }

    public override void Validate()
    {
        Require(duration > 0, "A season must last some days.");
        Require(startYear is > 0 and < 10000 && startMonth is > 0 and <= 12 && startDay > 0 && startDay <= DateTime.DaysInMonth(startYear, startMonth),
            $"{startYear}-{startMonth}-{startDay} is no day.");
    }
}
