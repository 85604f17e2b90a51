namespace Pebblewick;

/// <summary>How long the player plays, without the pauses.</summary>
partial class GlobalVars
{
    const string LastCheckKey = "LastCheckPlayTimeTime", TodayKey = "TotalPlayTime", ReportedKey = "LogPlayTimeTag";
    const int SecondsPerMinute = 60;

    /// <summary>The tag of all that the log tells of this.</summary>
    public const string PlayTimeTag = "KorvendPlayTime";

    /// <summary>Minutes of a day that are reported when they are reached.</summary>
    static readonly int[] m_logTime = [15, 20, 40, 60, 90];

    /// <summary>Seconds in this run.</summary>
    public static int PlayTime { get; private set; }

    /// <summary><see cref="Time.Real"/> at the last look.</summary>
    static double s_lastReal;

    /// <summary>From now on time counts.</summary>
    public static void RefreshCheckPlayTime()
    {
        DB.SetLong(LastCheckKey, GameApp.WaitTime.Ticks);
        s_lastReal = Time.Real;
    }

    /// <summary>Counts the time since the last look.</summary>
    public static void RefreshPlayTime()
    {
        long last = DB.GetLong(LastCheckKey), passed = GameApp.WaitTime.Ticks - last;
        // A clock that was set back takes nothing away.
        if (last == 0 || passed < 0)
        {
            RefreshCheckPlayTime();
            return;
        }
        long seconds = passed / TimeSpan.TicksPerSecond, awake = (long)(Time.Real - s_lastReal);
        if (seconds > awake + 1)
        {
            // The machine has slept, or its clock was set forward. Nobody has played meanwhile.
            seconds = awake;
            RefreshCheckPlayTime();
        }
        else
        {
            // What is left of a second counts the next time, or many short looks would lose much.
            DB.SetLong(LastCheckKey, last + seconds * TimeSpan.TicksPerSecond);
            s_lastReal += seconds;
        }
        DB.SetInt(TodayKey, DB.GetInt(TodayKey) + (int)seconds);
        PlayTime += (int)seconds;
    }

    public static void TryLogPlayTimeEvent()
    {
        RefreshPlayTime();
        int minutes = DB.GetInt(TodayKey) / SecondsPerMinute;
        GameDebug.Log(PlayTimeTag, $"当前游戏时长(分钟):{minutes}");
        foreach (int mark in m_logTime)
        {
            if (minutes < mark || DB.GetInt(ReportedKey) >= mark)
                continue;
            AnalyticsManager.LogEvent<AnalyticsFirebase>($"playgame_time:{mark}");
            DB.SetInt(ReportedKey, mark);
            GameDebug.Log(PlayTimeTag, $"FireBaseLogEvent:playgame_time:{mark}");
        }
    }

    /// <summary>Begins the time of a new login day, which may begin in the middle of a game.</summary>
    public static void ResetPlayTimeOfDay()
    {
        RefreshPlayTime();   // the evening belongs to the day before
        DB.SetInt(TodayKey, 0);
        DB.SetInt(ReportedKey, 0);
    }
}
