using System.Globalization;

namespace Pebblewick;

/// <summary>The time as the backend has it, so that setting the machine's clock wins nothing.</summary>
partial class GameApp
{
    /// <summary>The year 3000: no backend means a later time, and the calendar has room to go on from here.</summary>
    const long LastSecond = 32_503_680_000;

    /// <summary>Seconds that the machine's clock may lose or win against the time that passes, before somebody must have set it.</summary>
    const double ClockSlack = 60;

    /// <summary>The address of the backend, which tells the time. Blank when there is none.</summary>
    public static string Backend { get; set; } = "";

    /// <summary>What the backend said, and what the machine's clocks showed then.</summary>
    static (DateTime Utc, DateTime Device, double Real)? s_told;

    static bool s_isRequestServerTime;
    static DateTime? s_utcTimePause;

    /// <summary>UTC as the server has it; in develop mode as this machine has it. For the calendar; see <see cref="WaitTime"/>.</summary>
    public static DateTime ProtectUTCTime
    {
        get
        {
            if (DevelopMode)
                return Time.UtcNow;
            if (s_isRequestServerTime && s_utcTimePause is { } atPause)
                return atPause;
            return s_told is var (utc, _, real) ? utc.AddSeconds(Time.Real - real) : Time.UtcNow;
        }
    }

    /// <summary>The server's time in the player's time zone.</summary>
    public static DateTime ProtectLocalTime => Host.Current.Platform.Clock.ToLocal(ProtectUTCTime);

    /// <summary>Asks the backend for its time. Never fails; without an answer the machine's clock goes on from the last one.</summary>
    public static async Task GetServerTime()
    {
        if (Backend.Length == 0)
            return;
        s_isRequestServerTime = true;
        try
        {
            using var request = WebRequest.Get($"{Backend}/api/time");
            double asked = Time.Real;
            await request.Send();
            if (request.Outcome == WebOutcome.Success && ReadTime(request.Text) is { } told)
            {
                bool isFirst = s_told == null;
                s_told = (told.AddSeconds(Time.Real - asked), Time.UtcNow, Time.Real);   // the answer took a while to come
                if (isFirst && Math.Abs((told - Time.UtcNow).TotalSeconds) > ClockSlack)
                    CountLoginAgain();
            }
            else if (s_told is var (utc, device, _))
                s_told = (utc + (Time.UtcNow - device), Time.UtcNow, Time.Real);
        }
        finally
        {
            (s_isRequestServerTime, s_utcTimePause) = (false, null);   // a later request, without a pause, must not lead back there
        }
        GameDebug.Log("GameApp", FormattableString.Invariant($"LocalTime:{Time.LocalNow} ProtectUTCTime:{ProtectUTCTime} ProtectLocalTime:{ProtectLocalTime}"));
    }

    /// <summary>The machine has slept, or somebody has set its clock: only the backend knows.</summary>
    static void CheckClock()
    {
        if (!s_isRequestServerTime && s_told is var (_, device, real) && Math.Abs((Time.UtcNow - device).TotalSeconds - (Time.Real - real)) > ClockSlack)
            GetServerTime().Forget(nameof(GetServerTime));
    }

    /// <summary>Reads a time that is told in whole seconds since 1970.</summary>
    static DateTime? ReadTime(string text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long seconds) && seconds is > 0 and < LastSecond
            ? DateTime.UnixEpoch.AddSeconds(seconds)
            : null;

    /// <summary>Remembers the time at a pause. It is shown while the backend is asked after it.</summary>
    static void KeepPauseTime() => s_utcTimePause = ProtectUTCTime;
}
