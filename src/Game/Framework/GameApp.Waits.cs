namespace Pebblewick;

/// <summary>
/// The clock of all waits, and the count of days. Neither ever goes back: when the machine's clock was wrong or is set back, they go on from
/// where they were. So a wait lasts as long as it is, whatever the clock did, and a day that was there doesn't come again.
/// </summary>
partial class GameApp
{
    const string WaitTimeKey = "WaitTime", WaitShiftKey = "WaitTimeShift", TodayKey = "WaitDay", DayShiftKey = "WaitDayShift";

    /// <summary>The year 3000, in ticks and in days.</summary>
    const long LastWait = (LastSecond + 62_135_596_800) * TimeSpan.TicksPerSecond;

    const int MostDays = 365_250;

    static readonly DateTime s_firstDay = new(2000, 1, 1);

    /// <summary>How far waits are ahead of the calendar, and where they stood last.</summary>
    static long s_waitShift, s_waitTicks;
    static int s_dayShift, s_today;

    /// <summary>
    /// What the end of a wait counts by: store <c>WaitTime + length</c> and compare with it. Time zones don't touch it. Only dates that
    /// everybody shares, as those of events, stand in <see cref="ProtectUTCTime"/>.
    /// </summary>
    public static DateTime WaitTime
    {
        get
        {
            long now = ProtectUTCTime.Ticks;
            s_waitShift = Math.Max(s_waitShift, s_waitTicks - now);
            s_waitTicks = now + s_waitShift;
            return new(s_waitTicks, DateTimeKind.Utc);
        }
    }

    /// <summary>
    /// Counts the days, from midnight to midnight where the player is. After a journey west, or when a clock that was hours ahead is set right,
    /// the day before would come once more: then this one lasts longer, or each such evening would take a day from all events.
    /// </summary>
    public static int Today
    {
        get
        {
            int day = (ProtectLocalTime - s_firstDay).Days + s_dayShift, back = s_today - day;
            if (back > 1)
                s_dayShift += back;
            return s_today = Math.Max(s_today, day);
        }
    }

    /// <summary>The day as the clock says it, which may go back; in UTC, so that no journey changes it.</summary>
    public static int ClockDay => (ProtectUTCTime - s_firstDay).Days;

    /// <summary>The player's own time on the calendar of <see cref="Today"/>. What begins anew each day or week goes by it.</summary>
    public static DateTime CalendarTime => s_firstDay.AddDays(Today) + ProtectLocalTime.TimeOfDay;

    static void LoadWaits()
    {
        (s_waitTicks, s_waitShift) = (Stored(WaitTimeKey), Stored(WaitShiftKey));
        (s_today, s_dayShift) = ((int)(Stored(TodayKey) % MostDays), (int)(Stored(DayShiftKey) % MostDays));

        // A damaged number must not lead out of the calendar.
        static long Stored(string key) => DB.GetLong(key) is > 0 and < LastWait and var value ? value : 0;
    }

    /// <summary>The ends that a save holds mean nothing without the clock by which they count.</summary>
    static void KeepWaits()
    {
        DB.SetLong(WaitTimeKey, WaitTime.Ticks);
        DB.SetLong(WaitShiftKey, s_waitShift);
        DB.SetLong(TodayKey, Today);
        DB.SetLong(DayShiftKey, s_dayShift);
    }
}
