namespace Pebblewick;

/// <summary>
/// Reminds the player while the game is closed, and tells the team whether that brought him back. Only developers send one so far.
/// </summary>
public sealed class NotificationTool : Component
{
    const string Tag = "NotifacationTool", FromHeart = "OpenFromHeart", FromReward = "OpenFromReward", FromTest = "OpenFromTest";
    const int ShortestDelay = 60, FirstHour = 10, LastHour = 21, TestSeconds = 30;

    /// <summary>Minutes after which it would be good to know that the energy is full; 0 when nothing waits.</summary>
    public static int heartMaxMinutes { get; private set; }

    protected override void Start() => Refresh();

    protected override void OnFocus(bool focused)
    {
        if (focused)
            Refresh();
        else if (heartMaxMinutes != 0)
            GameDebug.Log(Tag, $"Send notification{heartMaxMinutes}");
    }

    static void Refresh()
    {
        OnAnalysis(DesktopNotices.TakeOpening());
        heartMaxMinutes = 0;
    }

    /// <param name="data">Of the notification that opened the game; blank for none.</param>
    public static void OnAnalysis(string data)
    {
        GameDebug.Log(Tag, data.Length == 0 ? "Null Str." : data);
        switch (data)
        {
            case FromHeart:
                Tell("SentHeartNotificationEvent", data);
                break;
            case FromReward:
                Tell("SentRewardNotificationEvent", data);
                break;
        }
    }

    static void Tell(string flag, string data)
    {
        if (!GameApp.StartPerDayLogic(flag))
            return;
        AnalyticsManager.LogEvent<AnalyticsGA>("Notification:" + data);
        AnalyticsManager.LogEvent<AnalyticsFirebase>("Notification_" + data);
    }

    /// <summary>The energy will be full then. Nobody is woken for it.</summary>
    public static void SetHeartMaxMinutes(int minutes)
    {
        if (CloudFlag.GetInt("ForceCloseNotification") == 1)
            return;
        minutes = Math.Max(minutes, ShortestDelay);
        if (GameApp.ProtectLocalTime.AddMinutes(minutes).Hour is >= FirstHour and <= LastHour)
            heartMaxMinutes = minutes;
    }

    public static void SendTestNotification()
    {
        GameDebug.Log(Tag, "Send test notification success!");
        DesktopNotices.Send("RewardNotification_Title", "RewardNotification_Content", TestSeconds, FromTest);
    }
}
