using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.LiveOps;

/// <summary>Kills the game at each moment at which something changes while a gift is taken.</summary>
public class KilledGiftTests
{
    const int Energy = 500;   // more than comes back by itself

    /// <param name="Ready">Makes it wait for the player.</param>
    /// <param name="Waits">Whether it still does.</param>
    /// <param name="Take">As the player does it.</param>
    sealed record Gift(Action Ready, Func<bool> Waits, Action<TestGame> Take);

    static readonly Dictionary<string, Gift> s_gifts = new()
    {
        ["calendar"] = new(static () => { }, static () => !RewardCalenderManager.Instance!.IsClaimToday(), static game => Tap<UIRewardCalender>(game, "ClaimBtn")),
        ["level of the pass"] = new(
            static () => BattlePassManager.Instance!.OnGetExp(12),
            static () => BattlePassManager.Instance!.CurrentData!.IsCanCollectReward(1, free: true),
            static _ => BattlePassManager.Instance!.AcceptReward(1, free: true)),
        ["ticket of the pass"] = new(static () => { }, static () => !BattlePassManager.Instance!.IsPaidUser, static _ => BattlePassManager.Instance!.BuySuperTicket()),
        ["end of a pass"] = new(
            static () =>
            {
                BattlePassManager.Instance!.OnGetExp(60);
                BattlePassManager.Instance.CurrentData!.finishTicks = 1;
                Host.Current.Frame(1.1f);
            },
            static () => BattlePassManager.Instance!.HasSettlement,
            static game => Tap<UIBattlePassEnd>(game, "CollectBtn")),
        ["piggy bank"] = new(
            static () => Repeat(30, static () => PiggyBankManager.Instance!.OnGetStar(400)),
            static () => PiggyBankManager.Instance!.CanTake,
            static _ => PiggyBankManager.Instance!.OnBuy()),
        ["tide"] = new(static () => { }, static () => InfiniteRewardManager.GotRewardCount == 0, static game => Tap<UIInfiniteReward>(game, "Reward0/GetButton")),
        ["step of the week"] = new(
            static () => Repeat(WeekChallengeManager.Today.ladder1.Find(static step => step.type == WeekChallengeSettingData.ChallengeType.DoMerge)!.needCount - 1, WeekChallengeManager.Instance!.OnMergeItem),
            static () => WeekChallengeManager.Instance!.weekData.weekCoin == 0,
            static _ => Repeat(1, WeekChallengeManager.Instance!.OnMergeItem)),
        ["box of a day"] = new(
            static () =>
            {
                WeekChallengeManager week = WeekChallengeManager.Instance!;
                Repeat(200, week.OnMergeItem);
                Repeat(20, week.OnFinishTask);
                week.OnGetStar(3000);
                week.OnUseDiamond(50);
            },
            static () => WeekChallengeManager.Instance!.CanGetDayBox(),
            static _ => WeekChallengeManager.Instance!.GetDailyChallengeRewrad()),
        ["energy gift"] = new(static () => { }, EnergyGiftManager.CanBuy, static game => Tap<UIEnergyGift>(game, "BuyBtn")),
        ["starter gift"] = new(static () => { }, static () => !StartGiftManager.Closed, static game => Tap<UIStarterGift>(game, "BuyBtn")),
        ["gift of the shop"] = new(static () => { }, static () => !DailyRewardManager.Instance!.IsClaimed(0), static game => Tap<UIShop>(game, "RewardItem_1/m_buttonFree")),
        ["diamonds of the shop"] = new(static () => { }, static () => GamePurchase.CanBuy(1), static game => Tap<UIShop>(game, "DiamondItem1/BuyBtn")),
        ["flash sale"] = new(
            static () =>
            {
                LocalUser.Current.Diamond += 1000;
                FlashSalesManager.Instance!.DetectActive();
            },
            static () => FlashSalesManager.Instance!.GetFlashItem(3)!.count > 0,
            static game =>
            {
                FlashSalesManager.Instance!.DetectActive();   // as when the player reaches a level
                Tap<UIShop>(game, "FlashSales/Item4/BuyBtn");
            }),
        ["return gift"] = new(
            static () =>
            {
                DB.SetInt("ReturnGiftDay", GameApp.Today - 30);
                ReturnGiftManager.CheckReturnGift();
            },
            static () => ReturnGiftManager.GetGiftRewards().Length > 0,
            static game => Tap<UIReturnGift>(game, "ButtonClaim")),
        ["chest of the album"] = new(
            static () =>
            {
                while (CardSeasonManager.Instance!.GetStarCount() < 40)
                {
                    CardSeasonManager.Instance.AddCardPackage(new() { type = MergeReward.RewardType.CardPackage, cardPackageId = 1 }, "");
                    CardSeasonManager.Instance.OpenCardPackage(out _);
                }
            },
            static () => CardSeasonManager.Instance!.IsEnoughStar(40),
            static game => Tap<UICardStar>(game, "m_box_1/m_buttonEnable")),
        ["last piece of a jigsaw"] = new(
            static () =>
            {
                JigsawPuzzleManager.Instance!.FinishPuzzleByDev();
                JigsawPuzzleManager.Instance.CreateBlock();
            },
            static () => JigsawPuzzleManager.Instance!.GetFinishedCount() == 0,
            static game => JigsawPuzzleManager.Instance!.UseHelp(out _)),
        ["hints for a jigsaw"] = new(
            static () => JigsawPuzzleManager.Instance!.AddHelpCount(-3),
            static () => JigsawPuzzleManager.Instance!.GetHelpCount() == 0,
            static _ => JigsawPuzzleManager.Instance!.TryBuyHelp()),
        ["balloon"] = new(
            static () => LocalUser.Current.Diamond += 1000,
            static () => DB.GetInt("TotalHotAirBalloon") == 0,
            static game =>
            {
                game.OpenBoard();
                UIHotAirBalloon.Open([501, 503]);
                game.Seconds(1);
                game.Tap("UIHotAirBalloon/BuyBtn");
            }),
        ["gift of a little game"] = new(
            static () => BeginLittleGame(hoursLeft: 24),
            static () => LittleGameManager.Instance!.GameCtrl is { EnergyGift.IsTaken: false },
            static game => Tap<UILittleGameEnergyGift>(game, "m_buttonBuy")),
        ["end of a little game"] = new(
            static () => BeginLittleGame(hoursLeft: 0),
            static () => LittleGameManager.Instance!.GameCtrl is { IsOver: true },
            static game => Tap<UILittleGameSettlement>(game, "m_buttonOk")),
        ["order with a bonus"] = new(
            static () =>
            {
                TaskDailyRewardManager.Instance!.StartCountDown();
                MergeTaskManager.Instance!.autoTask!.RefreshAutoTask();
                MergeTask.CollectItem need = AutoOrder.collects[0];
                AutoOrder.collects = [need];
                MergeLogic.Instance!.SetMergeItem(MergeLogic.Instance.GetEmptyAreaPos(), MergeDataManager.GetMergeGroupId(need.mergeId), MergeDataManager.GetMergeLevel(need.mergeId));
                Assert.NotNull(TaskDailyRewardManager.Instance.GetReward(AutoOrder));
            },
            static () => DB.GetInt("TotalFinishTask") == 0,
            static _ => MergeLogic.Instance!.FinishTask(AutoOrder)),
    };

    static MergeTask.TaskItem AutoOrder => MergeTaskManager.Instance!.currentTasks.First(static order => order.type == MergeTask.TaskType.Auto);

    public static TheoryData<string> Gifts => [.. s_gifts.Keys];

    /// <summary>What can come of a gift.</summary>
    static string Wealth => $"{LocalUser.Current.Diamond} diamonds, {LocalUser.Current.Star} stars, {HeartManager.heartCount} energy, {MergeLogic.Instance!.GetRewardItemCount()} items, {BattlePassManager.Instance!.CurrentData?.level} levels";

    [Theory]
    [MemberData(nameof(Gifts))]
    public void A_game_that_is_killed_while_a_gift_comes_loses_nothing_and_gives_nothing_twice(string name)
    {
        Dictionary<string, byte[]> moments = [];
        string[] wealth = ["", ""];
        Fresh.Game((name, moments, wealth), static (game, values) =>
        {
            Gift gift = Enter(game, values.name);
            HeartManager.AddHeart(Energy, "", refresh: false);
            gift.Ready();
            game.Seconds(1);
            values.wealth[0] = Wealth;
            Assert.True(gift.Waits());
            game.Platform.Data.Changed = Remember;
            GameApp.Instance!.ForceSave();
            gift.Take(game);
            game.Agree(seconds: 0);
            for (int frame = 0; frame < 200; frame++)
            {
                GameApp.Instance.ForceSave();
                game.Frame();
            }
            game.Platform.Data.Changed = null;
            values.wealth[1] = Wealth;
            Assert.False(gift.Waits());

            void Remember() => values.moments.TryAdd($"{gift.Waits()} {Wealth}", DB.LoadRawBytes());
        });
        Assert.NotEqual(wealth[0], wealth[1]);
        Assert.InRange(moments.Count, 2, 8);
        foreach ((string moment, byte[] save) in moments)
            Fresh.Game((name, moment, save, wealth[1]), static (game, values) =>
            {
                game.Platform.Data.Write("save", values.save);
                Gift gift = Enter(game, values.name);
                if (gift.Waits())
                    gift.Take(game);
                game.Agree(seconds: 0);
                game.Seconds(2);
                Assert.Equal((values.moment, values.Item4, false), (values.moment, Wealth, gift.Waits()));
            });
    }

    /// <summary>On a Friday, when all events run.</summary>
    static Gift Enter(TestGame game, string name)
    {
        game.Platform.Clock.UtcNow = new(2027, 1, 8, 9, 0, 0, DateTimeKind.Utc);
        LiveMonthTests.Enter(game, hasOffers: true);
        game.RunUntil(static () => BattlePassManager.IsActive() && GameBundleManager.HasLoaded("ui/ui_battlepass") && CardSeasonManager.Instance!.IsActive);
        return s_gifts[name];
    }

    /// <summary>Its first producer holds energy and diamonds.</summary>
    static void BeginLittleGame(int hoursLeft)
    {
        const string name = "Forest";
        DB.SetString("ActiveLittleGame", name);
        DB.SetString("LittleGameArchive_" + name, $$"""{"endTicks":{{GameApp.WaitTime.AddHours(hoursLeft).Ticks}}}""");
        LittleGameManager.Instance!.TryCreateGameCtrl();
        while (!LittleGameManager.IsOpenAble())
            Host.Current.Frame(.1f);
    }

    static void Tap<T>(TestGame game, string button) where T : UIWindowManager.UIWindow, new()
    {
        Windows.Pop<T>();
        game.Seconds(1);
        game.Find($"{typeof(T).Name}/{button}").Get<Button>()!.Click();
    }

    static void Repeat(int times, Action act)
    {
        for (int i = 0; i < times; i++)
            act();
    }
}
