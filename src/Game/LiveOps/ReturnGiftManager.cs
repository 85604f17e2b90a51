using static Pebblewick.MapPopManager;

namespace Pebblewick;

/// <summary>Welcomes players who were away for some days, with more the longer it was. A gift waits until its window was closed.</summary>
public static class ReturnGiftManager
{
    const string DayKey = "ReturnGiftDay", IndexKey = "ReturnGiftIndex", Window = "UIReturnGift";
    const int None = -1, Order = 1000;

    static ReturnGiftConfig Config => ReturnGiftConfig.Instance;

    static int GiftIndex { get => DB.GetInt(IndexKey, None); set => DB.SetInt(IndexKey, value); }

    /// <summary>For each start and each new day. Days before the player has come far enough count with the next ones.</summary>
    public static void CheckReturnGift()
    {
        if (LocalUser.Current.MergeLevel < Config.openLevel)
            return;
        int today = GameApp.Today, days = today - DB.GetInt(DayKey, today);
        DB.SetInt(DayKey, today);
        if (GiftIndex == None)
            GiftIndex = Array.FindLastIndex(Config.returnGifts, gift => gift.interval <= days);
        if (GiftIndex != None)
            Add(Window).SetPlace(PopPlace.AnyWhere).SetPriority(PopPriority.High).SetOrder(Order).SetCondition(static () => GetGiftRewards().Length > 0).SetPop(static () => Windows.Pop<UIReturnGift>());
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
        GameRewardManager.Instance!.Show(UIWindowManager.WindowMode.Pop);
        GameApp.Instance!.SaveGame(syncToCloud: false);
    }
}
