using System.Globalization;

namespace Pebblewick;

/// <summary>
/// Events for the service that follows single players. Whether a player takes part is decided once. Developers never do: their games would tell
/// the team nothing.
/// </summary>
public sealed partial class ShuShuSDK : GameSDKManager.GameSDK
{
    const string DeveloperKey = "MergeThinkingAnalyticsDEV", SampledKey = "UseMergeThinkingAnalytics";

    /// <summary>What is told of the player, until the end of the frame.</summary>
    static readonly Dictionary<string, object?> m_userSetDic = [];

    static bool m_init;

    /// <summary>Whether this player's events are told.</summary>
    public static bool IsListening { get; private set; }

    /// <summary>Whether this player's events may be told, once the game has started.</summary>
    static bool MayListen => OutsideServices.Reports != null && (IsListening || !m_init);

    public override bool IsInitialized => m_init;

    public override async Task Init()
    {
        await Wait.Until(static () => ThinkingAnalyticsSettingData.Instance != null && AnalyticsAF.installData != null && LocalUser.Current.Loaded);
        IsListening = CanStart();
        m_init = true;
        if (!IsListening)
            return;
        GameApp.Ads!.OnCompleteShowAds += TellAd;
        Track_app_start();
        UserSet("User_source_media", AnalyticsAF.GetInstallData("media_source"));
        UserSet("User_source_campaign", AnalyticsAF.GetInstallData("campaign"));
        OnLogin();
    }

    static bool CanStart()
    {
        if (string.IsNullOrWhiteSpace(ThinkingAnalyticsSettingData.Instance.APPID_Android) || !ModuleSwitch.Instance.ThinkingAnalytics.IsActive())
            return false;
        if (!GameApp.DevelopMode && !DB.HasKey(DeveloperKey))
            return CheckSampling();
        OnOpenDev();
        return false;
    }

    /// <summary>This is the game of a developer from now on.</summary>
    public static void OnOpenDev()
    {
        if (DB.HasKey(DeveloperKey))
            return;
        DB.SetBool(DeveloperKey, true);
        UserSet("IsDev", true);
        UserSetCommit();
        IsListening = false;
    }

    static bool CheckSampling()
    {
        int sampled = DB.GetInt(SampledKey, -1);
        if (sampled < 0)
        {
            ThinkingAnalyticsSettingData table = ThinkingAnalyticsSettingData.Instance;
            sampled = GameApp.InstallVersionNum < table.samplingVersion || Dice.Range(0, 100) < table.percent ? 1 : 0;
            DB.SetInt(SampledKey, sampled);
        }
        return sampled == 1;
    }

    public override void Update() => UserSetCommit();

    /// <summary>Tells something of the player, with the next frame.</summary>
    static void UserSet(string property, object value)
    {
        if (MayListen)
            m_userSetDic[property] = value;
    }

    static void UserSetCommit()
    {
        if (!m_init || m_userSetDic.Count == 0)
            return;
        if (IsListening)
            Send("UserSet", m_userSetDic, "UserSet");
        m_userSetDic.Clear();
    }

    /// <summary>Tells something of the player at once. What was told before stands.</summary>
    public static void UserSetOnce(Dictionary<string, object?> properties)
    {
        if (IsListening)
            Send("UserSetOnce", properties, "UserSetOnce");
    }

    /// <param name="kind">What the log calls it.</param>
    static void Send(string eventName, Dictionary<string, object?> values, string kind)
    {
        OutsideServices.Reports?.Send(nameof(ShuShuSDK), eventName, values);
        if (DebugSwitch.Instance.ShowThinkAnalyticsLog)
            GameDebug.Log($"Debug_ThinkingAnalytics_{kind}", kind == "Track" ? $"{eventName} ## {ParseStr(values)}" : ParseStr(values));
    }

    /// <summary>Writes values for the log, which names neither player nor machine.</summary>
    internal static string ParseStr(Dictionary<string, object?>? values) =>
        string.Concat((values ?? []).Select(static value => string.Create(CultureInfo.InvariantCulture, $"{value.Key}: {(value.Key is "player_name" or "device_id" ? "***" : value.Value)}, ")));

    static void Track(string eventName, params ReadOnlySpan<(string Name, object Value)> properties)
    {
        if (!IsListening)
            return;
        Dictionary<string, object?> values = [];
        foreach ((string name, object value) in properties)
            values[name] = value;
        Track(eventName, values);
    }

    /// <summary>Tells an event. It is guarded, since no event is worth a merge.</summary>
    static void Track(string eventName, Dictionary<string, object?> values) => Neighbours.Run(nameof(ShuShuSDK), () =>
    {
        AddSuperProperties(values);
        Send(eventName, values, "Track");
    });

    /// <summary>What is told with every event.</summary>
    static void AddSuperProperties(Dictionary<string, object?> values)
    {
        values["curr_level"] = LocalUser.Current.MergeLevel;
        values["curr_energy"] = HeartManager.LastCount;
        values["curr_stars"] = LocalUser.Current.Star;
        values["curr_diamond"] = LocalUser.Current.Diamond;
        values["curr_map"] = GameMapLogic.GetLastOpenMapId();
        values["curr_building_id"] = GameMapLogic.GetLastBuildingId();
        if (EnergyBoosterManager.Instance is { } booster)
            values["curr_energy_state"] = booster.IsBoosterOpen ? 1 : 0;
        if (CardSeasonManager.Instance is { IsActive: true } cards)
            values["card_season_star"] = cards.GetStarCount();
    }

    static string Text(DateTime time) => time.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture);

    /// <summary>The number 10203 is version 1.2.3.</summary>
    internal static string ConvertToVersionString(int number) => string.Create(CultureInfo.InvariantCulture, $"{number / 10000}.{number / 100 % 100}.{number % 100}");
}
