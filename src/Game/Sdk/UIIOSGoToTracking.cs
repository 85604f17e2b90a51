namespace Pebblewick;

/// <summary>Tells why the system is about to ask whether ads may follow the player. Only developers see it on a desktop.</summary>
public sealed class UIIOSGoToTracking : UIWindow
{
    const string Event = "LAT_Progress:", AnsweredKey = "TrackLAT";

    protected override void OnPreShow() => AnalyticsManager.LogEvent<AnalyticsGA>(Event + 0);

    [Click("ButtonOK")]
    static void GoToTracking()
    {
        AnalyticsManager.LogEvent<AnalyticsGA>(Event + 1);
        DB.SetBool(AnsweredKey, true);
        Windows.ClosePop();
        StandIns.AskToTrack(new());
    }

    [Click("ButtonClose")]
    [Click("ButtonMask")]
    protected override void OnBackKey() => Windows.ClosePop();
}
