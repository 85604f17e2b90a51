using static Pebblewick.WeekChallengeSettingData;

namespace Pebblewick;

/// <summary>
/// Each day asks for small things on two ladders: the first is open as a whole and ends with a box, the second follows step by step. All
/// steps bring coins, and those of a week its gifts.
/// </summary>
public sealed partial class WeekChallengeManager
{
    const string DayKey = "WeekChallengeDayData", WeekKey = "WeekChallengeWeekData", PoppedKey = "WeekChallenge_PopTip";

    /// <summary>Seconds between two looks at the calendar.</summary>
    const float CheckPause = 1;

    /// <summary>The box in which the gift of a day comes.</summary>
    const int DayBox = 4;

    float m_time;
    bool m_isChecking;

    /// <summary>The board shows a step that is done, and the gift that it brings.</summary>
    public bool IsShowing { get; private set; }

    public WeekChallengeManager()
    {
        Instance = this;
        (dayData, weekData) = (ArchiveLoader.Load(DayKey, static () => new DayData()), ArchiveLoader.Load(WeekKey, static () => new WeekData()));
        CheckEnd();
    }

    public static WeekChallengeManager? Instance { get; private set; }

    public DayData dayData { get; private set; }
    public WeekData weekData { get; private set; }

    static WeekChallengeSettingData Config => WeekChallengeSettingData.Instance;
    static List<WeekItem> WeekRewards => Config.weekConfig.weekRewards;

    /// <summary>What today asks for.</summary>
    public static DayChallenge Today => EnergyABTestConfig.Instance.GetWeekChallengeDayConfig();

    public static bool IsOpenAble() => ActivityManager.Instance?.IsActive(ActivityIdentifier.WeekChallenge) == true
        && ModuleSwitch.Instance.WeekChallenge.IsActive()
        && LocalUser.Current.MergeLevel >= Config.OpenLevel;

    public bool IsActive() => IsOpenAble();

    /// <summary>Whether the window was ever seen. It comes by itself only until then.</summary>
    public static bool PopedTipWindow { get => DB.GetBool(PoppedKey); set => DB.SetBool(PoppedKey, value); }

    public static bool NeedPopWindow() => IsOpenAble() && !PopedTipWindow;

    public static void Open() => Windows.Pop<UIWeekChallenge>();

    public void SaveUserData()
    {
        ArchiveLoader.Save(DayKey, dayData);
        ArchiveLoader.Save(WeekKey, weekData);
    }

    public void OnUpdate()
    {
        if (Time.Now < m_time || !IsOpenAble())
            return;
        m_time = Time.Now + CheckPause;
        CheckEnd();
    }

    /// <summary>Begins a new day and a new week when it is time. Nothing of one that is over counts for the next one.</summary>
    void CheckEnd()
    {
        if (dayData.day != GameApp.Today)
            dayData = new() { day = GameApp.Today, difficultyTime = GetDifficultRatio() };
        if (weekData.monday != MondayOf(GameApp.CalendarTime))
            weekData = new() { monday = MondayOf(GameApp.CalendarTime) };
    }

    /// <summary>The Monday of a day's week, as a number of days.</summary>
    static int MondayOf(DateTime day) => GameApp.Today - ((int)day.DayOfWeek + 6) % 7;

    public void OnMergeItem() => Count(static day => day.mergeCount++);
    public void OnFinishTask() => Count(static day => day.taskCount++);
    public void OnGetStar(int amount) => Count(day => day.starCount = day.starCount.Plus(amount));
    public void OnUseDiamond(int amount) => Count(day => day.diamondCount = day.diamondCount.Plus(amount));

    /// <summary>Gives back what a sale has earned. Otherwise one item that is sold and taken back again and again would do every step.</summary>
    public void OnUndoSale(Funds price)
    {
        if (price.Currency == MergeReward.RewardType.Star)
            Count(day => day.starCount = Math.Max(0, day.starCount - price.Amount));
    }

    void Count(Action<DayData> count)
    {
        if (!IsOpenAble())
            return;
        CheckEnd();
        count(dayData);
        CheckAllTask();
    }

    public int GetTodayTypeProgress(ChallengeType type) => CountOf(type);

    ref int CountOf(ChallengeType type)
    {
        switch (type)
        {
            case ChallengeType.UseDiamond:
                return ref dayData.diamondCount;
            case ChallengeType.GetStar:
                return ref dayData.starCount;
            case ChallengeType.FinishTask:
                return ref dayData.taskCount;
            default:
                return ref dayData.mergeCount;
        }
    }

    /// <summary>For developers: lets each open step lack one thing.</summary>
    public void OnDev()
    {
        foreach (ChallengeItem step in GetPlayingTask().DistinctBy(static step => step.type))
            CountOf(step.type) = NeedOf(step) - 1;
    }

    /// <summary>For developers: begins the day and the week anew.</summary>
    public void DevReset()
    {
        (dayData, weekData) = (new(), new());
        CheckEnd();
    }

    /// <summary>For developers: goes one step on through the day, and after the last one begins it anew.</summary>
    public void OnClickTest()
    {
        if (CanGetDayBox())
            GetDailyChallengeRewrad();
        else if (GetPlayingTask() is [var step, ..])
            FinishTask(step);
        else
        {
            dayData = new();
            CheckEnd();
        }
    }

    /// <summary>What a step asks for. Stars grow with the level that the player had when the day began.</summary>
    public int NeedOf(ChallengeItem step) => step.type == ChallengeType.GetStar ? GetStarNeedCount(step.needCount) : step.needCount;

    /// <summary>The need as people would ask for it: two digits and noughts.</summary>
    public int GetStarNeedCount(int needCount)
    {
        int need = (int)MathF.Round(dayData.difficultyTime * needCount), step = 1;
        while (need / step >= 100)
            step *= 10;
        return step * (int)Math.Round(need / (double)step);
    }

    static float GetDifficultRatio() => AutoTaskSettingData.Instance.defaultRatio * Math.Max(Config.OpenLevel, LocalUser.Current.MergeLevel) * Config.GetStarRatio;

    /// <summary>The time until midnight.</summary>
    public static string GetDayTimeStr() => TimeSpan.FromSeconds(CountDownManager.TodayTimeRemainingSecond()).GetCountdownStr();

    /// <summary>The time until the next Monday.</summary>
    public string GetWeekTimeStr() =>
        GameApp.TimeUntil(GameApp.CalendarTime.Date.AddDays(weekData.monday + 7 - GameApp.Today)).GetCountdownStr();
}
