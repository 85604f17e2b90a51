using Newtonsoft.Json;

namespace Pebblewick;

/// <summary>
/// Takes the place of services that the game doesn't have, for developers and tests. Ads show pictures of our own, events go to the file
/// "events.log" beside the save, and what shall come from afar stands in "remote.json" there: names with their texts.
/// </summary>
public static class StandIns
{
    const string ModeKey = "StandIns", EventFile = "events.log", FlagFile = "remote.json";

    public enum Answer
    {
        /// <summary>There are no stand-ins, as for players.</summary>
        Off,

        /// <summary>Ads play; whoever closes one too early gets nothing. Players can log in elsewhere; in all other ways they can't.</summary>
        Plays,

        /// <summary>Ads are there, but can't be shown.</summary>
        Fails,

        /// <summary>There are no ads.</summary>
        Empty,

        /// <summary>Ads are there, and nothing comes of them.</summary>
        Silent,
    }

    /// <summary>How stand-ins answer, kept on this machine. Whether there are any is asked at the start, how ads answer at each of them.</summary>
    public static Answer Mode
    {
        get => (Answer)Preferences.GetInt(ModeKey);
        set => Preferences.Set(ModeKey, (int)value);
    }

    internal static OutsideServices Make() => new(
        new StandInAds(),
        new LineFile(Host.Current.Platform.Data),
        static () => Task.FromResult(ReadFlags(Host.Current.Platform.Data)),
        static () => Task.FromResult(new Dictionary<string, string> { ["af_status"] = "Organic" }))
    {
        Social = new StandInSocial(),
    };

    /// <summary>Answers as a system would that asks its players whether they may be followed.</summary>
    internal static void AskToTrack(MergeATT.TrackListener listener)
    {
        switch (Mode)
        {
            case Answer.Plays:
                listener.GameAnalyticsATTListenerAuthorized();
                break;
            case Answer.Fails:
                listener.GameAnalyticsATTListenerDenied();
                break;
            case Answer.Off:
                listener.GameAnalyticsATTListenerRestricted();
                break;
            default:
                listener.GameAnalyticsATTListenerNotDetermined();
                break;
        }
    }

    static Dictionary<string, string> ReadFlags(IFiles files) => files.Exists(FlagFile)
        ? JsonConvert.DeserializeObject<Dictionary<string, string>>(System.Text.Encoding.UTF8.GetString(files.Read(FlagFile))) ?? []
        : [];

    sealed class LineFile(IFiles files) : IEventSink
    {
        public void Write(string line) => files.Append(EventFile, System.Text.Encoding.UTF8.GetBytes(line + "\n"));
    }
}
