/*
 * Runs the live events beside the board and claims what they give. StartEvents creates the
 * managers and has to come first, as the other methods reach them through their static Instance;
 * UpdateEvents then keeps them going. TakeGifts claims through Take and TakeOffer, which book the
 * income by name, while CountSteps only counts rewards that are paid elsewhere.
 */
namespace Pebblewick.TestHost;

/// <summary>Takes part in the live events, and takes all that they give.</summary>
partial class StoryPlayer
{
    static void StartEvents()
    {
        _ = new ActivityManager(new() { code = 1 });
        _ = new BattlePassManager();
        _ = new PiggyBankManager();
        _ = new RewardCalenderManager();
        _ = new InfiniteRewardManager();
        _ = new TaskDailyRewardManager();
        _ = new WeekChallengeManager();
    }

    void UpdateEvents()
    {
        BattlePassManager.Instance!.OnUpdate();
        PiggyBankManager.Instance!.OnUpdate();
        WeekChallengeManager.Instance!.OnUpdate();
        AllLocalRankingManager.Instance?.Update();
        LookAtRankings(comes: false);
    }

    /// <summary>At the beginning and the end of each session.</summary>
    void TakeGifts()
    {
        // Both are subtracted again at the end, so the day gets the net change: 30 diamonds from
        // gifts and 10 spent in the flash sale count as 20.
        int energy = HeartManager.heartCount, diamonds = User.Diamond;
        LookAtRankings(comes: true);
        if (RewardCalenderManager.IsActive())
            Take("calendar", static () => RewardCalenderManager.Instance!.Claim(forAd: false));
        Take("order bonus", TaskDailyRewardManager.Instance!.StartCountDown);
        // The body is empty because TakeOffer does the work. It returns false at the first gift
        // that has a price and that the player won't or can't buy.
        while (InfiniteRewardManager.IsActive() && InfiniteRewardManager.GetInfiniteRewardItem(0) is var gift && TakeOffer("tide", gift.PurchaseId, () => InfiniteRewardManager.Accept(gift))) { }
        PiggyBankManager bank = PiggyBankManager.Instance!;
        if (bank.IsActive() && bank.CanTake)
            TakeOffer("piggy bank", bank.CurPurchaseId, () => bank.Take(bank.userData!));
        if (BattlePassManager.IsActive())
            TakeFromPass(BattlePassManager.Instance!);
        WeekChallengeManager week = WeekChallengeManager.Instance!;
        if (week.CanGetDayBox())
        {
            week.dayData.collecedReward = true;
            Take("box of the day", static () => WeekChallengeManager.Today.dailyReward.Accept(""));
        }
        if (m_kind.Takes == PlayerKind.Offers.All)
            TakeOffersOfShop();
        BuyWhatOrdersNeed();
        // Comes after the gifts, since CanSpare allows a fifth of the diamonds in hand, and new
        // ones raise that limit.
        GameRewardManager.Instance!.Finished();
        (Day.GiftEnergy, Day.GiftDiamonds) = (Day.GiftEnergy + HeartManager.heartCount - energy, Day.GiftDiamonds + User.Diamond - diamonds);
    }

    void TakeFromPass(BattlePassManager pass)
    {
        if (!pass.IsPaidUser)
            TakeOffer("pass", BattlePassSettingData.Instance.superBuyCode, pass.SupplementSuper);
        // At level 3 this tries rows 0, 1 and 2, and does so again at each call; Take books
        // nothing for a row that brings nothing. It also calls the lambda at once, so the captured
        // level is still the right one.
        for (int level = 0; level < pass.CurrentData!.level; level++)
        {
            Take("pass, free row", () => pass.AcceptReward(level, free: true));
            Take("pass", () => pass.AcceptReward(level, free: false));
        }
        if (pass.HasSettlement)
            Take("pass", pass.AcceptSettlementRewards);
        First($"level {pass.CurrentData.level} of the pass");
    }

    /// <summary>The steps of the week pay by themselves.</summary>
    void CountSteps()
    {
        WeekChallengeManager week = WeekChallengeManager.Instance!;
        // Only adds up the counts and accepts nothing, or the rewards would be paid twice.
        foreach (MergeReward reward in week.GetFinishedTask().SelectMany(static step => step.rewards.mergeRewards))
        {
            Day.GiftEnergy += reward.type == MergeReward.RewardType.Heart ? reward.count : 0;
            Day.GiftDiamonds += reward.type == MergeReward.RewardType.Diamond ? reward.count : 0;
        }
        (Day.Medals, Day.Coins) = (BattlePassManager.Instance!.CurrentData?.level ?? 0, week.weekData.weekCoin);
    }
}
