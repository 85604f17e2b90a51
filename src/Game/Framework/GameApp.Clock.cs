using System.Globalization;

namespace Pebblewick;

/// <summary>The time as the backend has it, so that setting the machine's clock wins nothing.</summary>
partial class GameApp
{
    /// <summary>The year 3000: no backend means a later time, and the calendar has room to go on from here.</summary>
    const long LastSecond = 32_503_680_000;

    static TimeSpan s_serverToLocalTimeSpan;
    static bool s_isRequestServerTime, s_hasAsked;
    static DateTime? s_utcTimePause;

    /// <summary>UTC as the server has it; in develop mode as this machine has it.</summary>
    public static DateTime ProtectUTCTime
    {
        get
        {
            if (DevelopMode)
                return Time.UtcNow;
            return s_isRequestServerTime && s_utcTimePause is { } atPause ? atPause : Time.UtcNow - s_serverToLocalTimeSpan;
        }
    }

    /// <summary>The same in the player's time zone.</summary>
    public static DateTime ProtectLocalTime => Host.Current.Platform.Clock.ToLocal(ProtectUTCTime);

    /// <summary>Asks the backend for its time. Never fails; without an answer an earlier one goes on to count.</summary>
    public static async Task GetServerTime()
    {
        if (CloudSetting.Instance is not { Url.Length: > 0 } backend)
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
                s_serverToLocalTimeSpan = start - Time.UtcNow;   // the device's time, ahead by the length of the request
            s_hasAsked = true;
        }
        finally
        {
            s_isRequestServerTime = false;
        }
        GameDebug.Log("GameApp", FormattableString.Invariant($"LocalTime:{Time.LocalNow} ProtectUTCTime:{ProtectUTCTime} ProtectLocalTime:{ProtectLocalTime}"));
    }

    /// <summary>Whole seconds since 1970.</summary>
    static DateTime? ReadTime(string text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long seconds) && seconds is > 0 and < LastSecond
            ? DateTime.UnixEpoch.AddSeconds(seconds)
            : null;

    /// <summary>Remembers the time at a pause. It is shown while the backend is asked after it.</summary>
    static void KeepPauseTime() => s_utcTimePause = ProtectUTCTime;
}
