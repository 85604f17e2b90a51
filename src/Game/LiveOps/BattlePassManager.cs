namespace Pebblewick;

/// <summary>
/// The pass: medals from the board bring its levels, and each level a reward for all and one for those with a ticket. When it ends, the player
/// gets what he has left there, and the next one begins.
/// </summary>
public sealed partial class BattlePassManager
{
    const string Key = "UserBattlePassData", LeftKey = "BattlePassSettlement", PoppedKey = "BattlePass_PopTip", Source = "BattlePass", PaidSource = "Payment:BattlePassVIP";

    /// <summary>Reports tell by the small letters what a player has left there.</summary>
    const string LeftPaidSource = "Payment:BattlePassVip";

    readonly Settlement m_left;
    float m_time;

    public BattlePassManager()
    {
        Instance = this;
        m_left = ArchiveLoader.Load<Settlement>(LeftKey);
        CurrentData = ArchiveLoader.Load<BattlePassData?>(Key, static () => null);
        EndInTime();
    }

    public static BattlePassManager? Instance { get; private set; }

    /// <summary>Null before the first pass.</summary>
    public BattlePassData? CurrentData { get; private set; }

    /// <summary>A new level was reached, and the window shall show it.</summary>
    public bool waittingPlayLevelUpEffect { get; set; }

    /// <summary>What the player saw last, from where the window goes on to the new level.</summary>
    public int tmp_exp { get; private set; } = -1;

    public int tmp_level { get; private set; } = -1;

    /// <summary>The time of the year, from which the pass has its name and its land.</summary>
    public static string Season => GameApp.CalendarTime.Month switch
    {
        12 or < 3 => "Winter",
        < 6 => "Spring",
        < 9 => "Summer",
        _ => "Autumn",
    };

    /// <summary>Whether the player has a ticket.</summary>
    public bool IsPaidUser => CurrentData?.IsPaid() == true;

    public bool IsSuperVip => CurrentData is { paidSuper: true };

    static BattlePassSettingData Config => BattlePassSettingData.Instance;

    static ActivityManager.ConfigItem? Schedule => ActivityManager.Instance?.GetConfig(ActivityIdentifier.BattlePass);

    /// <summary>What the player had reached on a pass that is over, and not taken. It waits until he sees it.</summary>
    sealed class Settlement
    {
        public List<MergeReward> free = [], paid = [];
    }

    public static bool IsOpenAble() => ActivityManager.Instance?.IsActive(ActivityIdentifier.BattlePass) == true
        && ModuleSwitch.Instance.BattlePass.IsActive()
        && Config is { OpenLevelB: var openLevel }   // the board and the energy go on without this table
        && LocalUser.Current.MergeLevel >= openLevel;

    /// <summary>Whether there is a pass to play on.</summary>
    public static bool IsActive() => IsOpenAble() && Instance is { CurrentData: not null };

    /// <summary>Whether all its levels are done.</summary>
    public bool FinishPass() => CurrentData is { level: >= BattlePassSettingData.Levels };

    public string GetDeltaTime() => CurrentData is { finishTicks: > 0 and var end } ? new TimeSpan(end - GameApp.WaitTime.Ticks).GetCountdownStr() : "";

    /// <summary>The way to the next level, from 0 to 1.</summary>
    public float GetLevelProgress() => CurrentData is not { } pass ? 0 : FinishPass() ? 1 : pass.exp / (float)BattlePassData.GetNextLevelExp(pass.level);

    /// <summary>The way to the next level, before the medals that the player hasn't seen counted.</summary>
    public float GetTmpProgress() => CurrentData == null ? 0 : tmp_exp / (float)BattlePassData.GetNextLevelExp(tmp_level);

    /// <summary>What came with the ticket that the player has.</summary>
    public static MergeReward[] GetTicketRewards(BattlePassData pass) => pass.paidSuper ? Config.superRewards : Config.vipRewards;

    public int WaittingCollectRewardCount() => CurrentData is { } pass ? pass.Waiting(free: true).Count() + pass.Waiting(free: false).Count() : 0;

    public static MergeRewards GetRewardByLv(int index, bool free) => (free ? Config.freeRewards : Config.paidRewards)[index];

    public void OnUpdate()
    {
        if (Time.Now < m_time || !IsOpenAble())
            return;
        m_time = Time.Now + 1;
        if (CurrentData is { finishTicks: > 0 } pass && GameApp.WaitTime.Ticks >= pass.finishTicks && !GoesOn(pass))
            Settle();
        if (CurrentData == null)
            Begin();
        if (HasSettlement && Windows.CanOpen && GameApp.Instance!.CanControl() && !MapPopManager.IsAnythingOpen() && GameBundleManager.HasLoaded("ui/ui_battlepass"))
            Windows.Pop<UIBattlePassEnd>();
    }

    /// <summary>Experience from medals or a ticket. With the last level the pass shows itself, after the rewards that came with it.</summary>
    public void OnGetExp(int score)
    {
        if (CurrentData is not { } pass)
            return;
        int before = pass.level;
        if (!waittingPlayLevelUpEffect)
            (tmp_exp, tmp_level) = (pass.exp, pass.level);
        for (pass.exp = pass.exp.Plus(score); pass.CanLevelUp(); pass.level++)
        {
            pass.exp -= BattlePassData.GetNextLevelExp(pass.level);
            waittingPlayLevelUpEffect = true;
            ShuShuSDK.Track_bp_progress("Normal", pass.level + 1);
        }
        Save();
        if (!FinishPass())
            return;
        if (before < pass.level)
            ReportFinish(pass.level);
        MergeLogic.Instance?.ClearBattlePassItem();
        if (Windows.CanOpen && GameRewardManager.Instance is not { HasReward: true })
            Windows.Pop<UIBattlePass>();
    }

    static void ReportFinish(int level)
    {
        int day = (int)GameApp.ProtectLocalTime.DayOfWeek;
        AnalyticsManager.LogEvent<AnalyticsGA>($"battlepass:FinishPassDay:{day}");
        AnalyticsManager.LogEvent<AnalyticsFirebase>($"battlepass_FinishPassDay{day}");
        ShuShuSDK.Track_bp_progress("End", level);
    }

    /// <summary>Gives what a level has for the player.</summary>
    /// <returns>Null when there is nothing for him now.</returns>
    public MergeRewards? AcceptReward(int index, bool free)
    {
        if (CurrentData is not { } pass || !pass.IsCanCollectReward(index, free))
            return null;
        MergeRewards rewards = free || index > 0 ? GetRewardByLv(index, free) : new() { mergeRewards = [.. GetTicketRewards(pass)] };
        pass.SetCollectData(index, free);
        Save();
        rewards.Accept(free ? Source : PaidSource);
        GameApp.Instance?.SaveSoon();
        return rewards;
    }

    void Begin()
    {
        long end = FindEnd();
        if (!IsOpenAble())
            return;
        CurrentData = BattlePassData.Begin(end);
        Save();
        HeartManager.RefreshMaxHeart();
        ShuShuSDK.Track_bp_progress("Normal", 0);
    }

    /// <summary>When a pass ends that begins now; 0: never.</summary>
    static long FindEnd()
    {
        Schedule?.GetEndDate();   // looks whether the next one has begun
        return Schedule is { } schedule && schedule.GetLength() > TimeSpan.Zero ? (GameApp.WaitTime + schedule.GetTimeSpan()).Ticks : 0;
    }

    /// <summary>
    /// Lets a pass last until its time is over on the calendar, too, which may have gone back since it began. Else the next one would come at
    /// once, for the few hours that are left.
    /// </summary>
    bool GoesOn(BattlePassData pass)
    {
        long end = FindEnd();
        if (end < GameApp.WaitTime.Ticks || end - pass.finishTicks > Schedule!.GetLength().Ticks / 2)
            return false;
        pass.finishTicks = end;
        Save();
        return true;
    }

    /// <summary>
    /// Shortens a pass that lasts too long, and ends one that had no end when it began. With a clock that was ahead, earlier versions could begin
    /// one for a year.
    /// </summary>
    void EndInTime()
    {
        if (CurrentData is not { } pass || Schedule?.GetLength() is not { Ticks: > 0 } length || pass.finishTicks > 0 && pass.finishTicks <= (GameApp.WaitTime + length).Ticks)
            return;
        pass.finishTicks = FindEnd();
        Save();
    }

    void Settle()
    {
        BattlePassData pass = CurrentData!;
        m_left.free.AddRange(pass.Waiting(free: true).SelectMany(static index => GetRewardByLv(index, free: true).mergeRewards));
        m_left.paid.AddRange(pass.Waiting(free: false).SelectMany(static index => GetRewardByLv(index, free: false).mergeRewards));
        ArchiveLoader.Save(LeftKey, m_left);
        (CurrentData, waittingPlayLevelUpEffect) = (null, false);
        DB.DeleteKey(Key);
        MergeLogic.Instance?.ClearBattlePassItem();
        int quarter = Math.Min(pass.level / 5, 3);
        AnalyticsManager.LogEvent<AnalyticsGA>($"BattlePassEnd:{quarter}");
        AnalyticsManager.LogEvent<AnalyticsFirebase>($"BattlePassEnd_{quarter}");
        PopedTipWindow = false;
        LivePopUps.Register();
        GameApp.Instance?.SaveSoon();
        MessageCenter.SendMessage(MessageName.ON_BATTLEPASS_TIMEUP);
    }

    /// <summary>Whether rewards of a pass that is over wait.</summary>
    public bool HasSettlement => m_left.free.Count + m_left.paid.Count > 0;

    public void AcceptSettlementRewards()
    {
        m_left.free.ForEach(static reward => reward.Accept(Source));
        m_left.paid.ForEach(static reward => reward.Accept(LeftPaidSource));
        m_left.free.Clear();
        m_left.paid.Clear();
        ArchiveLoader.Save(LeftKey, m_left);
        GameApp.Instance?.SaveSoon();
    }

    void Save() => ArchiveLoader.Save(Key, CurrentData!);
}
