namespace Pebblewick;

/// <summary>
/// Gives something for each day on which the player comes: the more days in a row, the better, up to a week. The days of a month count
/// together, also with gaps, and open its chests. An ad doubles the gift of the day.
/// </summary>
public sealed class RewardCalenderManager
{
    public const string AdPoint = "DailySign";

    public const int MonthDays = 30;

    const string Key = "RewardCalender_SignIn";
    const int WeekDays = 7;

    public RewardCalenderManager()
    {
        Instance = this;
        CurrentData = ArchiveLoader.Load<SignInData>(Key);
    }

    public static RewardCalenderManager? Instance { get; private set; }

    public SignInData CurrentData { get; }

    static RewardCalenderSettingData Config => RewardCalenderSettingData.Instance;

    public sealed class SignInData
    {
        /// <summary>Signed days of the month, and in a row.</summary>
        public int m_totalSignDays, m_sustainSignDays;

        /// <summary>The places of the chests that were opened.</summary>
        public List<int> m_getRewardReocrd = [];

        /// <summary>The last day that was signed; see <see cref="GameApp.Today"/>.</summary>
        public int m_signDate;

        /// <summary>The ad of that day was watched.</summary>
        public bool claimAdsReward;
    }

    /// <summary>What a day brought, to be shown one after another: its own gift, and the chests of the month that it opened, by their places.</summary>
    public sealed record Claimed(RewardReveal Gift, List<(int Place, RewardReveal Gift)> Chests);

    public static bool IsActive() => ModuleSwitch.Instance.RewardCalender.IsActive() && LocalUser.Current.MergeLevel >= Config.openLevel;

    public bool IsClaimToday() => CurrentData.m_signDate >= GameApp.Today;

    /// <summary>Whether an ad would bring more today.</summary>
    public bool CanWatch() => !(IsClaimToday() && CurrentData.claimAdsReward) && GameApp.Ads?.GetResult(AdPoint) == ShowResult.Success;

    public bool NeedPopWindow() => IsActive() && !IsClaimToday();
    public int GetRewardCount() => (IsClaimToday() ? 0 : 1) + (CanWatch() ? 1 : 0);
    public static string GetCountDownStr() => GameApp.DayLeft.GetCountdownStr();

    /// <summary>The place in the week of the day that was signed last, or will be.</summary>
    public int CurrentDay => IsClaimToday() ? CurrentData.m_sustainSignDays - 1 : NextDay;

    int NextDay => GameApp.DaysSince(CurrentData.m_signDate) > 1 || CurrentData.m_sustainSignDays >= WeekDays ? 0 : CurrentData.m_sustainSignDays;

    /// <summary>
    /// Gives what the day has: once by itself, and once more for an ad. All of it belongs to the player when this returns, so that nothing
    /// can be lost while it is shown.
    /// </summary>
    /// <returns>Null if there was nothing.</returns>
    public Claimed? Claim(bool forAd)
    {
        bool isFirst = !IsClaimToday();
        if (!isFirst && (!forAd || CurrentData.claimAdsReward))
            return null;
        if (isFirst)
            Sign();
        CurrentData.claimAdsReward |= forAd;
        MergeRewards gift = Config.sevenSignRewards[CurrentDay];
        gift.mergeRewards.ForEach(reward =>
        {
            MergeReward given = reward.Copy();
            given.count *= isFirst && forAd ? 2 : 1;
            given.Accept($"{(forAd ? "Ads:" : "Free:")}DaySign{CurrentDay + 1}");
        });
        ShuShuSDK.Track_SignDay(CurrentDay + 1);
        Claimed claimed = new(GameRewardManager.Instance!.KeepForLater(), isFirst ? OpenChests() : []);
        ArchiveLoader.Save(Key, CurrentData);
        GameApp.Instance?.SaveSoon();
        return claimed;
    }

    /// <summary>Begins a new month with the day after the last one.</summary>
    public void CheckData()
    {
        if (IsClaimToday() || CurrentData.m_totalSignDays < MonthDays)
            return;
        CurrentData.m_totalSignDays = 0;
        CurrentData.m_getRewardReocrd.Clear();
    }

    void Sign()
    {
        CheckData();
        CurrentData.m_sustainSignDays = NextDay + 1;
        CurrentData.m_totalSignDays++;
        (CurrentData.m_signDate, CurrentData.claimAdsReward) = (GameApp.Today, false);
    }

    /// <summary>For developers: days were signed until yesterday, and their chests opened.</summary>
    /// <param name="sustain">Those in a row.</param>
    /// <param name="total">All of this round.</param>
    public void DevAddSign(int sustain, int total)
    {
        if (sustain < 0 || total < 0)
        {
            GameDebug.LogError(nameof(RewardCalenderManager), "不能设置负数！！！");
            return;
        }
        (CurrentData.m_totalSignDays, CurrentData.m_sustainSignDays) = (total % MonthDays, sustain % WeekDays);
        (CurrentData.m_signDate, CurrentData.claimAdsReward) = (GameApp.Today - 1, false);
        CurrentData.m_getRewardReocrd = [.. Enumerable.Range(0, Config.monthSignTargetDays.Count).Where(chest => Config.monthSignTargetDays[chest] <= CurrentData.m_totalSignDays)];
        ArchiveLoader.Save(Key, CurrentData);
    }

    List<(int, RewardReveal)> OpenChests()
    {
        List<(int, RewardReveal)> opened = [];
        for (int i = 0; i < Config.monthSignTargetDays.Count; i++)
        {
            if (CurrentData.m_totalSignDays < Config.monthSignTargetDays[i] || CurrentData.m_getRewardReocrd.Contains(i))
                continue;
            CurrentData.m_getRewardReocrd.Add(i);
            Config.monthSignRewards[i].Accept($"RewardCalender_MonthReward_{i}");
            opened.Add((i, GameRewardManager.Instance!.KeepForLater()));
            ShuShuSDK.Track_SignWeek(i + 1);
        }
        return opened;
    }
}
