namespace Pebblewick;

/// <summary>The time as the backend has it, so that setting the machine's clock wins nothing.</summary>
partial class GameApp
{
    static TimeSpan s_serverToLocalTimeSpan;
    static bool s_isRequestServerTime, s_hasAsked;
    static DateTime? s_utcTimePause;

    /// <summary>UTC as the server has it.</summary>
    public static DateTime ProtectUTCTime => s_isRequestServerTime && s_utcTimePause is { } atPause ? atPause : UncheckedTime;

    /// <summary>The same in the player's time zone.</summary>
    public static DateTime ProtectLocalTime => Host.Current.Platform.Clock.ToLocal(ProtectUTCTime);

    static DateTime UncheckedTime => DevelopMode ? Time.UtcNow : Time.UtcNow - s_serverToLocalTimeSpan;

    /// <summary>Asks the backend for its time. Never fails; without an answer an earlier one goes on to count.</summary>
    public static async Task GetServerTime()
    {
        if (DevelopMode || CloudSetting.Instance is not { Url.Length: > 0 } backend)
            return;
        s_isRequestServerTime = true;
        try
        {
            DateTime start = Time.UtcNow;
            using var request = WebRequest.Get($"{backend.Url}/api/time");
            await request.Send();
            if (request.Outcome == WebOutcome.Success && ReadTime(request.Text) is { } told)
                s_serverToLocalTimeSpan = start - told;
            else if (!s_hasAsked)
                s_serverToLocalTimeSpan = start - Time.UtcNow;   // the device's time, as old as the request
            s_hasAsked = true;
        }
        finally
        {
            s_isRequestServerTime = false;
        }
        GameDebug.Log("GameApp", FormattableString.Invariant($"LocalTime:{Time.LocalNow} ProtectUTCTime:{ProtectUTCTime} ProtectLocalTime:{ProtectLocalTime}"));
    }

    /// <summary>Whole seconds since 1970. A number that no calendar has counts as none.</summary>
    static DateTime? ReadTime(string text) =>
        long.TryParse(text, out long seconds) && seconds > 0 && seconds < DateTimeOffset.MaxValue.ToUnixTimeSeconds()
            ? DateTimeOffset.FromUnixTimeSeconds(seconds).UtcDateTime
            : null;

    /// <summary>Remembers the time at a pause. It is shown while the backend is asked after it.</summary>
    static void KeepPauseTime() => s_utcTimePause = ProtectUTCTime;
}
