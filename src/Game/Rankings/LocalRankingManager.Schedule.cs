using static Pebblewick.LocalRankingSettingData;

namespace Pebblewick;

/// <summary>The calendar of the week. Each ranking begins on its weekday at midnight, and several of one format take turns by the week.</summary>
partial class LocalRankingManager
{
    /// <summary>A ranking whose time it is.</summary>
    /// <param name="StartDay">Counts the days of the calendar.</param>
    public readonly record struct Opening(RankingSkinConfig Skin, int StartDay, DateTime Finish);

    Opening? FindOpening()
    {
        if (DebugSwitch.Instance.ForcedRanking is { Length: > 0 } forced && GameApp.DevelopMode)
            return FindForced(forced);
        Opening? found = FindOpening(Table, ActivityType, LocalUser.Current.MergeLevel, GameApp.CalendarTime);
        return found?.Skin.id == CurrentData.Identifier && found?.StartDay == CurrentData.startDay ? null : found;
    }

    /// <summary>The ranking that opens at a time.</summary>
    public static Opening? FindOpening(LocalRankingSettingData table, AllLocalRankingManager.EActivityType type, int mergeLevel, DateTime now)
    {
        int count = 0;
        foreach (RankingSkinConfig skin in table.rankingSkins)
            count += IsOpen(skin, type, mergeLevel, now) ? 1 : 0;
        if (count == 0)
            return null;
        int week = (int)(now.Ticks / TimeSpan.TicksPerDay) / 7;   // the first day of all was a Monday
        int turn = week % count;
        foreach (RankingSkinConfig skin in table.rankingSkins)
        {
            if (IsOpen(skin, type, mergeLevel, now) && turn-- == 0)
                return OpeningOf(skin, StartOf(skin, now));
        }
        return null;
    }

    static bool IsOpen(RankingSkinConfig skin, AllLocalRankingManager.EActivityType type, int mergeLevel, DateTime now) =>
        skin.activityType == type && mergeLevel >= skin.openLevel && now < StartOf(skin, now).AddHours(skin.duration - Math.Max(0, skin.openThreshold));

    /// <summary>The last midnight at which the ranking began.</summary>
    static DateTime StartOf(RankingSkinConfig skin, DateTime now) => now.Date.AddDays(-((now.DayOfWeek - skin.openDayOfWeek + 7) % 7));

    static Opening OpeningOf(RankingSkinConfig skin, DateTime start) => new(skin, (int)(start.Ticks / TimeSpan.TicksPerDay), start.AddHours(skin.duration));

    /// <summary>The ranking that a developer wants to see; no other opens meanwhile.</summary>
    Opening? FindForced(string id)
    {
        RankingSkinConfig? skin = Table.rankingSkins.Find(skin => skin.id == id && skin.activityType == ActivityType);
        return skin == null ? null : OpeningOf(skin, GameApp.CalendarTime.Date);
    }
}
