namespace Pebblewick;

/// <summary>
/// The clock of all waits, and the count of days. Neither ever goes back: when the machine's clock is set back, they go on from where they
/// were. So a wait lasts as long as it is, whatever the clock did, and a day that was there doesn't come again. When it turns out that the
/// clock was only wrong for a while, as after a flat battery, they follow the calendar again, and nothing is skipped.
/// </summary>
partial class GameApp
{
    /// <summary>By how much waits and days are ahead of the clock.</summary>
    sealed class ClockLead
    {
        public long ticks;
        public int days;

        /// <summary>How often the game had been started when the clock went back.</summary>
        public int starts;
    }

    const string WaitTimeKey = "WaitTime", WaitShiftKey = "WaitTimeShift", TodayKey = "WaitDay", DayShiftKey = "WaitDayShift", LeadsKey = "WaitLeads", RightDayKey = "WaitRightDay", UnknownDaysKey = "WaitUnknownDays";

    /// <summary>
    /// The year 9900, in ticks and in days: nearly the end of the calendar, since a clock may have been any time ahead. Whatever ended by it
    /// would never end if that was forgotten.
    /// </summary>
    const long LastWait = 3_615_535 * TimeSpan.TicksPerDay;

    const int MostDays = 2_885_416, MostLeads = 8;

    static readonly DateTime s_firstDay = new(2000, 1, 1);

    static ClockLead s_lead = new();

    /// <summary>How it was each time before the clock went back, the smallest first.</summary>
    static readonly List<ClockLead> s_earlierLeads = [];

    /// <summary>Where waits and days stood last.</summary>
    static long s_waitTicks;
    static int s_today;

    /// <summary>Starts with a wrong clock, until the days have heard that it is right again.</summary>
    static int s_wrongStarts;

    /// <summary>The day on which a clock was set right last, and on how many before it the player may have come.</summary>
    static int s_rightDay, s_unknownDays;

    /// <summary>
    /// What the end of a wait counts by: store <c>WaitTime + length</c> and compare with it. Time zones don't touch it. Only dates that
    /// everybody shares, as those of events, stand in <see cref="ProtectUTCTime"/>.
    /// </summary>
    public static DateTime WaitTime
    {
        get
        {
            long now = ProtectUTCTime.Ticks;
            if (now + s_lead.ticks < s_waitTicks)
            {
                s_lead.starts = DB.GetInt(StartsKey);
                if (s_earlierLeads.Count < MostLeads)
                    s_earlierLeads.Add(s_lead);
                s_lead = new() { ticks = s_waitTicks - now, days = s_lead.days };
            }
            else if (s_earlierLeads.Count > 0)
                DetectRightClock(now);
            s_waitTicks = now + s_lead.ticks;
            return new(s_waitTicks, DateTimeKind.Utc);
        }
    }

    /// <summary>
    /// The clock went back, and now it has come so far that it could stand where it would be if it hadn't. Either somebody has set it right, or
    /// it was right all along and the game was closed that long. Nobody can tell, so it counts as set right: at worst that takes back once what the
    /// clock had been ahead. Otherwise a clock that is hours wrong at each start would take days from all events.
    /// </summary>
    static void DetectRightClock(long now)
    {
        for (int i = 0; i < s_earlierLeads.Count; i++)
        {
            ClockLead earlier = s_earlierLeads[i];
            if (now + earlier.ticks < s_waitTicks)
                continue;
            (s_lead, s_wrongStarts) = (earlier, DB.GetInt(StartsKey) - earlier.starts);
            s_earlierLeads.RemoveRange(i, s_earlierLeads.Count - i);
            return;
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
            _ = WaitTime;   // knows when a clock was set right
            int day = (ProtectLocalTime - s_firstDay).Days + s_lead.days, back = s_today - day;
            if (back > 1)
                s_lead.days += back;
            if (s_wrongStarts > 0 && back < -1)
                (s_rightDay, s_unknownDays) = (day, Math.Min(-back - 1, s_wrongStarts));
            s_wrongStarts = 0;
            return s_today = Math.Max(s_today, day);
        }
    }

    /// <summary>
    /// How long ago the player was here, for what lasts as long as he comes every day. While a clock was wrong, nobody knows on which days he
    /// came, so a day for each start doesn't count.
    /// </summary>
    /// <param name="day">See <see cref="Today"/>.</param>
    public static int DaysSince(int day) => Today - day - (day < s_rightDay ? s_unknownDays : 0);

    /// <summary>What is left of <see cref="Today"/>.</summary>
    public static TimeSpan DayLeft => TimeUntil(s_firstDay.AddDays(Today + 1));

    /// <summary>The day as the clock says it, which may go back; in UTC, so that no journey changes it.</summary>
    public static int ClockDay => (ProtectUTCTime - s_firstDay).Days;

    /// <summary>The player's own time on the calendar of <see cref="Today"/>. What begins anew each day or week goes by it.</summary>
    public static DateTime CalendarTime => s_firstDay.AddDays(Today) + ProtectLocalTime.TimeOfDay;

    /// <summary>How long it lasts until <see cref="CalendarTime"/> has come so far. A difference of the two lacks the hour that daylight saving takes or gives.</summary>
    public static TimeSpan TimeUntil(DateTime calendarTime)
    {
        _ = Today;   // knows when the calendar is ahead of the clock
        return Host.Current.Platform.Clock.ToUtc(calendarTime.AddDays(-s_lead.days)) - ProtectUTCTime;
    }

    static void LoadWaits()
    {
        s_waitTicks = Stored(WaitTimeKey);
        (s_today, s_rightDay, s_unknownDays) = (StoredDays(TodayKey), StoredDays(RightDayKey), StoredDays(UnknownDaysKey));
        s_lead = new() { ticks = Stored(WaitShiftKey), days = StoredDays(DayShiftKey) };
        s_earlierLeads.Clear();
        s_earlierLeads.AddRange(ArchiveLoader.Load<JsonTemplate<ClockLead>>(LeadsKey).values.Where(static lead => lead is { ticks: >= 0, days: >= 0 and < MostDays } && lead.ticks < s_lead.ticks));

        // A damaged number must not lead out of the calendar.
        static long Stored(string key) => DB.GetLong(key) is > 0 and < LastWait and var value ? value : 0;
        static int StoredDays(string key) => (int)(Stored(key) % MostDays);
    }

    /// <summary>Writes the clock of the waits into the save. The ends that it holds mean nothing without the clock by which they count.</summary>
    static void KeepWaits()
    {
        DB.SetLong(WaitTimeKey, WaitTime.Ticks);
        DB.SetLong(TodayKey, Today);
        DB.SetLong(WaitShiftKey, s_lead.ticks);
        DB.SetLong(DayShiftKey, s_lead.days);
        DB.SetLong(RightDayKey, s_rightDay);
        DB.SetLong(UnknownDaysKey, s_unknownDays);
        ArchiveLoader.Save(LeadsKey, new JsonTemplate<ClockLead> { values = [.. s_earlierLeads] });
    }
}
