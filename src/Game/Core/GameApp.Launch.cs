namespace Pebblewick;

/// <summary>Counts the starts and the days on which the game is played.</summary>
partial class GameApp
{
    const string LAST_LOGIN_DAY = "LastLoginDay", LastLoginDateKey = "LastLoginDate", TOTAL_LOGIN_COUNT = "TotalLoginCount", TODAY_LOGIN_COUNT = "TodayLoginCount", CONTINUOUS_LOGIN_COUNT = "ContinuousLoginCount";
    const string PerDayFlagsKey = "EveryDayFlag", StartsKey = "OpenAppCount", UntoldDaysKey = "UntoldLoginDays";
    const int MinutesPerDay = 24 * 60, LastLT = 720;

    /// <summary>What the save says of the last login.</summary>
    static readonly string[] s_loginKeys = [LastLoginDateKey, LAST_LOGIN_DAY, TOTAL_LOGIN_COUNT, TODAY_LOGIN_COUNT, CONTINUOUS_LOGIN_COUNT, UntoldDaysKey];

    /// <summary>The values of these keys before this start, and the flags of that day.</summary>
    static int?[] s_lastLogin = [];
    static string s_lastFlags = "";

    /// <summary>Days between the last login day and this one; 0 once the game was told. A start that breaks off leaves them to the next one.</summary>
    static int s_loginSpace;

    public static ABUser AB { get; private set; }

    /// <summary>Whether this is the first start of the install, or of a new build.</summary>
    public static InstallState installState { get; private set; }

    /// <summary>The install began with this build.</summary>
    public static bool isVersionNewUser { get; private set; }

    /// <summary>The build that was installed first.</summary>
    public static int InstallVersionNum { get; private set; }

    /// <summary>The build before the last upgrade.</summary>
    public static int LastVersionNum { get; private set; }

    /// <summary>Starts of the install, with this one.</summary>
    public static int OpenAppCount { get; private set; }

    /// <summary>Starts of this build, with this one.</summary>
    public static int VersionOpenCount { get; private set; }

    /// <summary>The first start, in local time.</summary>
    public static DateTime RegisterTime { get; private set; }

    /// <summary>Whole minutes from the first start to this one.</summary>
    public static int PlayMinutes { get; private set; }

    /// <summary>The day of the player's life with the game; see <see cref="GetLT"/>.</summary>
    public static int LT { get; private set; }

    public static int TotalLoginCount { get; private set; }

    /// <summary>Starts on this login day.</summary>
    public static int TodayLoginCount { get; private set; }

    /// <summary>Login days in a row.</summary>
    public static int ContinuousLoginCount { get; private set; }

    /// <summary>True the first time that a flag is asked on a login day.</summary>
    public static bool StartPerDayLogic(string flag)
    {
        string flags = DB.GetString(PerDayFlagsKey);
        if (flags.Split('\n').Contains(flag))
            return false;
        DB.SetString(PerDayFlagsKey, $"{flags}\n{flag}");
        return true;
    }

    /// <summary>1 on the first day, 2 up to the end of the second, and so on to 720; then 1 for good.</summary>
    public static int GetLT(int playMinutes)
    {
        float days = playMinutes / (float)MinutesPerDay;
        return days is < 1 or > LastLT ? 1 : Math.Max(2, (int)MathF.Ceiling(days));
    }

    /// <summary>Tells the game of a new login day. For the first state, once it has loaded.</summary>
    public void RefreshAppLanuchInfo()
    {
        if (s_loginSpace != 0)
        {
            OnContinuousLogin(interrupt: s_loginSpace > 1);
            OnLoginDayChange(s_loginSpace);
            s_loginSpace = 0;
        }
        OnTodayLogin();
    }

    static void InitAppLanuchInfo()
    {
        int today = Today;
        int space = DB.HasKey(LastLoginDateKey) ? Math.Max(0, DaysSince(DB.GetInt(LastLoginDateKey))) : OldLoginSpace();
        bool isNewDay = space != 0;
        s_loginSpace = isNewDay ? space : DB.GetInt(UntoldDaysKey);

        TotalLoginCount = DB.GetInt(TOTAL_LOGIN_COUNT, 1) + (isNewDay ? 1 : 0);
        TodayLoginCount = isNewDay ? 1 : DB.GetInt(TODAY_LOGIN_COUNT) + 1;
        ContinuousLoginCount = space > 1 ? 1 : DB.GetInt(CONTINUOUS_LOGIN_COUNT, 1) + space;
        if (isNewDay)
            DB.DeleteKey(PerDayFlagsKey);

        DB.SetInt(LastLoginDateKey, today);
        DB.SetInt(LAST_LOGIN_DAY, ProtectLocalTime.DayOfYear);
        DB.SetInt(TOTAL_LOGIN_COUNT, TotalLoginCount);
        DB.SetInt(TODAY_LOGIN_COUNT, TodayLoginCount);
        DB.SetInt(CONTINUOUS_LOGIN_COUNT, ContinuousLoginCount);
        KeepUntoldDays();
    }

    static void KeepUntoldDays() => DB.SetInt(UntoldDaysKey, s_loginSpace);

    /// <summary>The days since the last login, out of an older save. Those hold the day of the year, so a gap of a whole year counts as none.</summary>
    static int OldLoginSpace()
    {
        int today = ProtectLocalTime.DayOfYear, lastDay = DB.GetInt(LAST_LOGIN_DAY, today);
        return (lastDay, today) == (366, 1) ? 1 : (today - lastDay + 365) % 365;
    }

    /// <summary>Midnight has passed while the game is open. The new day waits until nothing else goes on.</summary>
    void DetectNewDay()
    {
        if (!m_coreLoaded || Today == DB.GetInt(LastLoginDateKey) || !CanControl())
            return;
        InitAppLanuchInfo();
        RefreshAppLanuchInfo();
    }

    /// <summary>
    /// Reads what the save says of the clock, the days and the install. Once at the start, and again before the first state when the save of
    /// another machine took the place of the own one, which has then not counted this start yet.
    /// </summary>
    internal void TakeUpSave()
    {
        LoadWaits();   // the days count by it
        s_lastLogin = [.. s_loginKeys.Select(static key => DB.HasKey(key) ? DB.GetInt(key) : (int?)null)];
        s_lastFlags = DB.GetString(PerDayFlagsKey);
        InitAppLanuchInfo();
        LoadAppData();
    }

    /// <summary>The backend says that the machine's clock is wrong, by which this start was counted. Once anybody goes by that, it has to stay.</summary>
    static void CountLoginAgain()
    {
        if (Instance is not { m_coreLoaded: false })
            return;
        LoadWaits();
        foreach ((string key, int? value) in s_loginKeys.Zip(s_lastLogin))
        {
            if (value is { } known)
                DB.SetInt(key, known);
            else
                DB.DeleteKey(key);
        }
        DB.SetString(PerDayFlagsKey, s_lastFlags);
        InitAppLanuchInfo();
    }

    void LoadAppData()
    {
        if (!DB.HasKey("UserAB"))
            DB.SetInt("UserAB", Dice.Range(0, 2));
        AB = (ABUser)DB.GetInt("UserAB");
        LoadInstallState();
        LoadPlayerSettings();
        OpenAppCount = CountStart(StartsKey);
        VersionOpenCount = CountStart("VersionOpenAppCount");

        DateTime now = Time.LocalNow;
        if (DB.GetLong("RegDay") is < 1 or > LastWait)   // none yet, or damaged
            DB.SetLong("RegDay", now.Ticks);
        RegisterTime = new DateTime(DB.GetLong("RegDay"), DateTimeKind.Local);
        PlayMinutes = (int)(now - RegisterTime).TotalMinutes;
        LT = GetLT(PlayMinutes);
        DB.Save();
    }

    static void LoadInstallState()
    {
        installState = InstallState.Normal;
        int lastBuild = DB.GetInt(DB.BuildKey);
        if (!DB.GetBool("GameInstalled"))
        {
            installState = InstallState.Install;
            DB.SetBool("GameInstalled", true);
            DB.SetInt("InstallVersion", BuildVersionNum);
            DB.SetInt("LastVersion", BuildVersionNum);
            DB.SetBool("VersionNewUser", true);
        }
        else if (lastBuild != BuildVersionNum)
        {
            installState = InstallState.Upgrade;
            DB.SetInt("LastVersion", lastBuild);
            DB.SetBool("VersionNewUser", false);
            DB.SetInt("VersionOpenAppCount", 0);
        }
        DB.SetInt(DB.BuildKey, BuildVersionNum);
        InstallVersionNum = DB.GetInt("InstallVersion");
        LastVersionNum = DB.GetInt("LastVersion", BuildVersionNum);
        isVersionNewUser = DB.GetBool("VersionNewUser");
    }

    static int CountStart(string key)
    {
        int count = DB.GetInt(key) + 1;
        DB.SetInt(key, count);
        return count;
    }
}
