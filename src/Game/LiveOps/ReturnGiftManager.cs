using static Pebblewick.MapPopManager;

namespace Pebblewick;

/// <summary>Welcomes players who were away for some days, with more the longer it was. A gift waits until its window was closed.</summary>
public static class ReturnGiftManager
{
    const string DayKey = "ReturnGiftDay", IndexKey = "ReturnGiftIndex", EarlierKey = "ReturnGiftEarlier", Window = "UIReturnGift";
    const int None = -1, Order = 1000;

    /// <summary>So many days of play show that a clock which went back is right now.</summary>
    const int DaysOfTrust = 7;

    static ReturnGiftConfig Config => ReturnGiftConfig.Instance;

    static int GiftIndex { get => DB.GetInt(IndexKey, None); set => DB.SetInt(IndexKey, value); }

    /// <summary>Looks whether the player was away, for each start and each new day. Days before he has come far enough count with the next ones.</summary>
    public static void CheckReturnGift()
    {
        if (LocalUser.Current.MergeLevel < Config.openLevel)
            return;
        int days = CountDaysAway();
        if (GiftIndex == None)
            GiftIndex = Array.FindLastIndex(Config.returnGifts, gift => gift.interval <= days);
        if (GiftIndex != None)
            Add(Window).SetPlace(PopPlace.AnyWhere).SetPriority(PopPriority.High).SetOrder(Order).SetCondition(static () => GetGiftRewards().Length > 0).SetPop<UIReturnGift>();
    }

    /// <summary>
    /// The days since the last one on which the player was here. Those to which a clock returns that was set back don't count again. One that
    /// was ahead by mistake doesn't keep the next gifts back until its day comes.
    /// </summary>
    static int CountDaysAway()
    {
        int today = GameApp.ClockDay, days = today - DB.GetInt(DayKey, today);
        if (days < 0)
        {
            if (!DB.HasKey(EarlierKey))
                DB.SetInt(EarlierKey, GameApp.TotalLoginCount);
            if (GameApp.TotalLoginCount - DB.GetInt(EarlierKey) < DaysOfTrust)
                return 0;
        }
        DB.SetInt(DayKey, today);
        DB.DeleteKey(EarlierKey);
        return days;
    }

    /// <summary>What waits for the player. A table may have lost a gift since.</summary>
    public static MergeReward[] GetGiftRewards() => Config.returnGifts.ElementAtOrDefault(GiftIndex)?.rewards ?? [];

    public static void ClaimGift()
    {
        MergeReward[] rewards = GetGiftRewards();
        GiftIndex = None;
        if (rewards.Length == 0)
            return;
        foreach (MergeReward reward in rewards)
            reward.Accept("ReturnGift");
        GameRewardManager.Instance!.Show(UIWindowManager.WindowMode.PopSub);   // another window may have taken the place of this one
        GameApp.Instance!.SaveGame(syncToCloud: false);
    }
}
