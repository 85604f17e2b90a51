namespace Pebblewick;

/// <summary>
/// Reminds the player while the game is closed, and tells the team whether that brought him back. Only developers send one so far.
/// </summary>
public sealed class NotificationTool : Component
{
    const string Tag = "NotifacationTool", FromHeart = "OpenFromHeart", FromReward = "OpenFromReward", FromTest = "OpenFromTest";
    const string HeartIcon = "s_showenergy", RewardIcon = "icon-gift";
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

    /// <summary>Tells that the energy is full.</summary>
    public static void SendHeartNotification(int minutes) => Send("HeartNotification", minutes * 60, HeartIcon, FromHeart);

    /// <summary>Tells that a reward waits.</summary>
    public static void SendRewardNotification(int minutes) => Send("RewardNotification", minutes * 60, RewardIcon, FromReward);

    public static void SendTestNotification()
    {
        GameDebug.Log(Tag, "Send test notification success!");
        Send("RewardNotification", TestSeconds, HeartIcon, FromTest);
    }

    static void Send(string texts, float seconds, string icon, string data) => DesktopNotices.Send(
        LocalizationManager.GetLocalizationStr(texts + "_Title"), LocalizationManager.GetLocalizationStr(texts + "_Content"), icon, seconds, data);
}
