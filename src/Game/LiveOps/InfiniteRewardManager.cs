using static Pebblewick.InfiniteRewardSettingData;

namespace Pebblewick;

/// <summary>For some days of the week the tide brings gifts without end. Only the first can be taken, and every third is an offer or comes for an ad.</summary>
public sealed class InfiniteRewardManager
{
    public const string AdPoint = "GetInfiniteReward";

    const string EndKey = "InfiniteReward_LastEndDate", CountKey = "InfiniteReward_GetCount", PoppedKey = "InfiniteReward_Pop_Perday";

    public InfiniteRewardManager() => Instance = this;

    public static InfiniteRewardManager? Instance { get; private set; }

    /// <summary>Gifts that were taken since it began.</summary>
    public static int GotRewardCount { get => DB.GetInt(CountKey); private set => DB.SetInt(CountKey, value); }

    /// <summary>Whether the window was seen since it began.</summary>
    public static bool PopedToday { get => DB.GetBool(PoppedKey); set => DB.SetBool(PoppedKey, value); }

    static InfiniteRewardSettingData Config => InfiniteRewardSettingData.Instance;

    /// <param name="Step">How many the tide brought before it.</param>
    /// <param name="PurchaseId">0 for a gift that is no offer.</param>
    public sealed record InfiniteRewardItem(int Step, List<MergeReward> Rewards, int PurchaseId, bool IsForAd = false)
    {
        public bool IsFreeItem => PurchaseId == 0 && !IsForAd;
        public bool CanTake => IsFreeItem || (IsForAd ? GameApp.Ads?.IsActive(AdPoint) == true : GamePurchase.CanBuy(PurchaseId));
    }

    public static bool IsActive() => ActivityManager.Instance?.IsActive(ActivityIdentifier.InfiniteReward) == true
        && ModuleSwitch.Instance.InfiniteReward.IsActive()
        && LocalUser.Current.MergeLevel >= Config.openLevel
        && FindEnd() is not null;

    public static bool NeedPopWindow() => IsActive() && !PopedToday;
    public static string GetCountDown() => FindEnd() is { } end ? GameApp.TimeUntil(end).GetCountdownStr() : "";

    /// <summary>Whether an offer can be had before the tide goes, today or later.</summary>
    public static bool ComesInTime(int purchaseId) => FindEnd() is { } end && GamePurchase.DaysUntil(purchaseId) < (end - GameApp.CalendarTime.Date).TotalDays;

    /// <summary>Tells that the player looks at an offer.</summary>
    public static void TrackAdsEvent() => GameApp.Ads?.TrackLogicPoint(AdPoint);

    /// <summary>When the tide goes; null while there is none. A new one begins with the first gift.</summary>
    static DateTime? FindEnd()
    {
        DateTime now = GameApp.CalendarTime;
        foreach (WeekDuration window in Config.durations)
        {
            DateTime start = now.Date.AddDays(-((int)now.DayOfWeek - (int)window.week + 7) % 7), end = start.AddDays(window.duration);
            if (now >= end)
                continue;
            if (DB.GetLong(EndKey) != end.Ticks)
            {
                DB.SetLong(EndKey, end.Ticks);
                (GotRewardCount, PopedToday) = (0, false);
            }
            return end;
        }
        return null;
    }

    /// <param name="index">From the one that can be taken.</param>
    public static InfiniteRewardItem GetInfiniteRewardItem(int index)
    {
        int step = GotRewardCount + index, round = CycleSteps * Config.AdsRound;
        if (Config.purchaseConfigs.Count == 0)
        {
            int entry = step % Config.configs.Count;
            return new(step, Config.configs[entry].rewards, 0, IsForAd: entry % CycleSteps == CycleSteps - 1);
        }
        if (step >= round)
            step -= round;   // the first offers come twice
        PurchaseConfig stage = Config.purchaseConfigs[Math.Min(step / CycleSteps, Config.purchaseConfigs.Count - 1)];
        return new(GotRewardCount + index, stage.config[step % CycleSteps].rewards, step % CycleSteps == CycleSteps - 1 ? stage.purchaseId : 0);
    }

    /// <summary>Takes the first gift.</summary>
    /// <param name="onTaken">Shows what came.</param>
    public static void Take(Action onTaken)
    {
        if (!IsActive())
            return;
        InfiniteRewardItem first = GetInfiniteRewardItem(0);
        if (first.IsFreeItem)
            Give();
        else if (first.IsForAd)
            AdsAdapter.Watch(AdPoint, Give);
        else
            GamePurchase.Buy(first.PurchaseId, GamePurchase.Describe(first.Rewards), Give);

        void Give()
        {
            Accept(first);
            onTaken();
        }
    }

    /// <summary>Gives what is in a gift, and goes on to the next.</summary>
    public static void Accept(InfiniteRewardItem item)
    {
        item.Rewards.ForEach(reward => reward.Accept(item.IsFreeItem ? "InfiniteReward" : item.IsForAd ? "Ads:InfiniteReward" : "Payment:InfiniteReward"));
        if (GotRewardCount == item.Step)   // a payment or an ad may last until the next tide
            GotRewardCount++;
        GameApp.Instance?.SaveSoon();
    }

    /// <summary>Opens the gifts of the tide, for <see cref="ShopPopManager.SetOffer"/>.</summary>
    public static bool TryOpen(bool popSub)
    {
        if (!IsActive() || !GetInfiniteRewardItem(0).CanTake)
            return false;
        Windows.Pop<UIInfiniteReward>(popSub);
        return true;
    }
}
