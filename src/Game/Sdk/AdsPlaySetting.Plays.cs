namespace Pebblewick;

/// <summary>What was shown where. It belongs to the machine, not to the save, and the first start on a login day begins a new day.</summary>
partial class AdsPlaySetting
{
    const string PlaysKey = "LocalAdsPlayDatas", ArchiveKey = "AdPlayArchive";

    /// <summary>Seconds after the start, and after a rewarded ad, in which no ad comes by itself.</summary>
    const int InsertPauseSeconds = 300;

    static JsonTemplate<AdPlayData> playDatas = new();
    static AdPlayArchive playArchive = new();

    /// <summary>Places that were changed from afar, as this run has them.</summary>
    static readonly Dictionary<string, AdLogicUnit> m_cacheUnits = [];

    /// <summary>The kind of the last ad of this run.</summary>
    public static AdType GetLastShowAdType { get; private set; } = AdType.Native;

    /// <summary>When the last ad was shown, in engine time.</summary>
    public static float LastShowAdTime { get; set; }

    /// <summary>Lets the next ad that comes by itself wait longer.</summary>
    public static void ExtendInsertAdPlayTime() => LastShowAdTime = Time.Now;

    static void RefreshPlayDatas()
    {
        playArchive = Stored<AdPlayArchive>(ArchiveKey);
        playDatas = Stored<JsonTemplate<AdPlayData>>(PlaysKey);
        foreach (AdPlayData played in playDatas.values)
            (played.perOpenPlayCount, played.space) = (0, 0);
        if (GameApp.StartPerDayLogic("RefreshPerDayAdsTimes"))
        {
            playArchive.todayPlayTimes = 0;
            foreach (AdPlayData played in playDatas.values)
                played.perDayPlayCount = 0;
        }
        Store();
        LastShowAdTime = Time.Now;
    }

    /// <summary>Reads a record of this machine. A damaged one begins anew.</summary>
    static T Stored<T>(string key) where T : new()
    {
        try
        {
            return GameSerialization.FromEngineJson<T>(Preferences.GetText(key)) ?? new();
        }
        catch (InvalidDataException error)
        {
            GameDebug.LogError(nameof(AdsPlaySetting), $"\"{key}\" begins anew: {error.Message}");
            return new();
        }
    }

    static void Store()
    {
        Preferences.Set(PlaysKey, GameSerialization.ToEngineJson(playDatas, prettyPrint: false));
        Preferences.Set(ArchiveKey, GameSerialization.ToEngineJson(playArchive, prettyPrint: false));
    }

    /// <summary>Whether a place may show an ad now, or why not.</summary>
    public ShowResult GetState(string logicPoint)
    {
        if (normalConfig.perDayPlayTimes > 0 && playArchive.todayPlayTimes >= normalConfig.perDayPlayTimes)
            return ShowResult.CountErr;
        return GetUnit(logicPoint)?.Validate() ?? ShowResult.LogicPointNotFound;
    }

    public bool IsActive(string logicPoint) => GetState(logicPoint) == ShowResult.Success;

    /// <summary>A place as it was changed from afar, or else as the table has it.</summary>
    public AdLogicUnit? GetUnit(string logicPoint)
    {
        string remote = CloudFlag.GetString(logicPoint);
        if (string.IsNullOrWhiteSpace(remote))
            return logicUnits.Find(unit => unit.logicPoint == logicPoint);
        if (m_cacheUnits.TryGetValue(logicPoint, out AdLogicUnit? known))
            return known;
        try
        {
            AdLogicUnit changed = GameSerialization.FromEngineJson<AdLogicUnit>(remote)!;
            Check(changed);
            return m_cacheUnits[logicPoint] = changed;
        }
        catch (InvalidDataException error)
        {
            Log.WarnOnce($"The remote place {logicPoint} is refused: {error.Message}");
            return logicUnits.Find(unit => unit.logicPoint == logicPoint);
        }
    }

    public static AdPlayData GetAdPlayData(string logicPoint)
    {
        if (Played(logicPoint) is { } known)
            return known;
        var played = new AdPlayData { logicPoint = logicPoint };
        playDatas.values.Add(played);
        return played;
    }

    static AdPlayData? Played(string logicPoint) => playDatas.values.Find(played => played.logicPoint == logicPoint);

    /// <summary>An ad was watched. That is on the disk at once, or killing the game would bring more of them.</summary>
    public void Record(string logicPoint)
    {
        if (GetUnit(logicPoint) is not { } unit || Played(unit.logicPoint) is not { } played)
            return;
        (GetLastShowAdType, LastShowAdTime) = (unit.type, Time.Now);
        AdCondition limits = unit.Condition;
        played.perDayPlayCount += limits.perDayCount > 0 ? 1 : 0;
        played.perOpenPlayCount += limits.perOpenCount > 0 ? 1 : 0;
        played.perStagePlayCount += limits.perStageCount > 0 ? 1 : 0;
        if (limits.showSpace > 0)
            played.space = limits.showSpace;
        if (normalConfig.perDayPlayTimes > 0)
            playArchive.todayPlayTimes++;
        Store();
        Preferences.Flush();
    }

    /// <summary>A chance has passed unused.</summary>
    public static void SpaceReduce(string logicPoint)
    {
        if (Played(logicPoint) is not { space: > 0 } played)
            return;
        played.space--;
        Store();
    }

    /// <summary>Another stage has begun.</summary>
    public static void RefreshPerStage()
    {
        foreach (AdPlayData played in playDatas.values)
            played.perStagePlayCount = 0;
        Store();
    }

    /// <summary>Seconds until an ad may come by itself; null when it may now. After another such ad only the place itself has a say.</summary>
    internal static float? GetInsertPause()
    {
        if (GetLastShowAdType == AdType.Insert)
            return null;
        float left = LastShowAdTime - Time.Now + CloudFlag.GetInt("ADS_I_GCD", InsertPauseSeconds);
        return left > 0 || left == 0 && GetLastShowAdType == AdType.Native ? left : null;
    }
}
