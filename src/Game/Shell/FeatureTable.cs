/*
 * Lists the features as rows of delegates and names, called at the moments that Feature describes.
 * Building the table makes no manager: a row's Make does that later, and the other delegates look
 * the manager up through its Instance when they are called, often with ?. because it may not be
 * there. Entries become buttons that EntryButton draws, asking IsShown first, and their other
 * delegates lean on that answer when they use Instance!. The methods below the table build entries
 * that stand on several bars or look alike, and IsNear tells when bundles are due.
 */
using static Pebblewick.Feature;

namespace Pebblewick;

/// <summary>All features, in the order in which they are made. Who adds one writes a row here; see the README beside the folders.</summary>
static class FeatureTable
{
    /// <summary>Windows come this many levels before the player needs them.</summary>
    const int LevelsAhead = 2;

    /// <summary>
    /// The order of the rows is a dependency: a Make may use only managers from rows above it.
    /// ProduceManager has two rows. The one of the run makes it before the login; the one of the
    /// map takes that instance while there is one, and makes another when Instance is null. The
    /// lambdas read Instance at each call and keep no manager, so they don't hold on to one that
    /// was let go.
    /// </summary>
    public static readonly Feature[] All =
    [
        new("PlayTime", Span.Run) { NewDay = new(GlobalVars.ResetPlayTimeOfDay, 1) },
        new(nameof(ProduceManager), Span.Run)
        {
            IsVital = true,
            Make = static () => _ = new ProduceManager(),
            Save = new(static () => ProduceManager.Instance?.SaveUserData(), 5),
            Drop = new(static () => ProduceManager.Instance?.Unload(), 7),
        },
        new(nameof(MergeDataManager), Span.Run) { IsVital = true, Make = static () => _ = new MergeDataManager() },
        new(nameof(MergeLevelManager), Span.Run) { IsVital = true, Make = static () => _ = new MergeLevelManager() },
        new(nameof(ItemValueManager), Span.Run) { IsVital = true, Make = static () => _ = new ItemValueManager() },
        new(nameof(SkinManager), Span.Run)
        {
            IsVital = true,   // the player's own picture
            Make = static () => _ = new SkinManager(),
            Save = new(static () => SkinManager.Instance?.SaveUserData(), 18),
        },
        new(nameof(ItemManualManager), Span.Run)
        {
            Make = static () => _ = new ItemManualManager(),
            Bundles = ["ui/ui_itembook"],
            Entries =
            [
                new(Entry.Place.MapBottom, static () => Windows.Pop<UIItemBook>())
                {
                    // OtherMapMissions never lights the button alone. With a TotalCount of 3 and
                    // OtherMapMissions of 2 the badge gets 5, but with a TotalCount of 0 it gets
                    // 0, whatever OtherMapMissions says.
                    IsShown = static () => LocalUser.Current.MergeLevel >= MergeItemSortSettingData.Instance.openLevel,
                    Icon = static () => "book-icon",
                    Reminders = static () => ItemManualManager.Instance!.TotalCount is > 0 and var rewards ? rewards + GameMapLogic.OtherMapMissions : 0,
                },
            ],
        },
        new(nameof(ContainerStoreManager), Span.Run)
        {
            Make = static () => _ = new ContainerStoreManager(),
            Save = new(static () => ContainerStoreManager.Instance?.SaveUserData(), 11),
        },
        new(nameof(UserBoosterManager), Span.Run)
        {
            Make = static () => _ = new UserBoosterManager(),
            Update = new(static () => UserBoosterManager.Instance?.Update()),
            Save = new(static () => UserBoosterManager.Instance?.Save()),
        },
        new(nameof(GameRewardManager), Span.Run) { IsVital = true, Make = static () => _ = new GameRewardManager() },
        new(nameof(FingerManager), Span.Run) { Make = static () => _ = new FingerManager() },
        new(nameof(DialogManager), Span.Run)
        {
            Make = static () => _ = new DialogManager(),
            Save = new(static () => DialogManager.Instance?.SaveUserData(), 10),
        },
        new(nameof(HotAirBalloonManager), Span.Run)
        {
            Make = static () => _ = new HotAirBalloonManager(),
            Update = new(static () => HotAirBalloonManager.Instance?.OnUpdate(), 8),
            NewDay = new(HotAirBalloonManager.PerDayLogic, 4),
            Bundles = ["ui/ui_balloon"],
            NeedsBundles = static () => IsNear(HotAirBloonSettingData.Instance.openLevel),
        },
        new(nameof(LoopStageManager), Span.Run) { Make = static () => _ = new LoopStageManager() },
        new(nameof(StageDifficultyManager), Span.Run) { Make = static () => _ = new StageDifficultyManager() },
        new(nameof(GameUserItemManager), Span.Run)
        {
            Make = static () => _ = new GameUserItemManager(),
            Save = new(static () => GameUserItemManager.Instance?.SaveUserData()),
        },
        new(nameof(TileMatchManager), Span.Run)
        {
            Make = static () => _ = new TileMatchManager(),
            Update = new(static () => TileMatchManager.Instance?.OnUpdate(), 9),
            Save = new(static () => TileMatchManager.Instance?.SaveUserData(), 16),
            Drop = new(static () => TileMatchManager.Instance?.Drop(), 1),
            Bundles = ["ui/ui_tilematch"],
            NeedsBundles = static () => IsNear(PetConfig.Instance.openLevel),
        },
        new(nameof(PetManager), Span.Run)
        {
            Make = static () => _ = new PetManager(),
            Save = new(static () => PetManager.Instance?.SaveUserData(), 17),
            LevelUp = new(static () => PetManager.Instance?.DetectActive(), 7),
            Bundles = ["ui/ui_pet"],
            NeedsBundles = static () => IsNear(PetConfig.Instance.openLevel),
            Entries =
            [
                new(Entry.Place.Board, static () => Windows.Pop<UIPetInfo>())
                {
                    // Two bundles have to be loaded, its own and that of the tile match, whose row
                    // uses the same PetConfig level; with different levels the button could wait
                    // for a bundle that isn't due. The pattern is false for a missing manager too.
                    // While the hint is Pet, the tip shows the coins and the reminder is at least
                    // 1: a red dot count of 0 becomes 1, and one of 3 stays 3. Otherwise the tip
                    // is empty, which hides it.
                    Template = "UIPetTaskItem",
                    IsShown = static () => PetManager.Instance is { m_isActive: true } && GameBundleManager.HasLoaded("ui/ui_pet") && GameBundleManager.HasLoaded("ui/ui_tilematch"),
                    Icon = static () => PetManager.Instance!.GetPetHead(),
                    Progress = static () => PetManager.Instance!.GetPetProgress(),
                    Time = static () => $"Lv.{PetManager.Instance!.GetPetLevel()}",
                    Tip = static () => BoardHints.Current == BoardHint.Pet ? $"{LocalUser.Current.TileCoin}" : "",
                    Reminders = static () => Math.Max(PetManager.Instance!.GetRedDotCount(), BoardHints.Current == BoardHint.Pet ? 1 : 0),
                },
            ],
        },
        new(nameof(ActivityManager), Span.Run) { Make = static () => _ = new ActivityManager(GameApp.Instance!.Project!) },
        new(nameof(BattlePassManager), Span.Run)
        {
            Make = static () => _ = new BattlePassManager(),
            Update = new(static () => BattlePassManager.Instance?.OnUpdate()),
            NewDay = new(BattlePassManager.PerDayLogic),
            Bundles = ["ui/ui_battlepass"],
            NeedsBundles = static () => IsNear(BattlePassSettingData.Instance.OpenLevelB),
            Entries = [BattlePassEntry(Entry.Place.Board), BattlePassEntry(Entry.Place.MapLeft)],
        },
        new(nameof(PiggyBankManager), Span.Run)
        {
            Make = static () =>
            {
                // The constructor publishes the manager as Instance, hence the discarded result.
                // It runs before the offer is set: if it throws, SetOffer isn't reached, and no
                // offer stands for a bank that wasn't made.
                _ = new PiggyBankManager();
                ShopPopManager.SetOffer(ShopPopManager.PopPriority.PiggyBank, PiggyBankManager.TryOpen);
            },
            Update = new(static () => PiggyBankManager.Instance?.OnUpdate()),
            NewDay = new(PiggyBankManager.PerDayLogic),
            Bundles = ["ui/ui_piggybank"],
            NeedsBundles = static () => IsNear(PiggyBankSettingData.Instance.OpenLevel),
            Entries = [PiggyBankEntry(Entry.Place.Board), PiggyBankEntry(Entry.Place.MapLeft)],
        },
        new(nameof(RewardCalenderManager), Span.Run)
        {
            Make = static () => _ = new RewardCalenderManager(),
            Bundles = ["ui/ui_rewardcalender"],
            NeedsBundles = static () => IsNear(RewardCalenderSettingData.Instance.openLevel),
            Entries =
            [
                new(Entry.Place.MapLeft, static () => Windows.Pop<UIRewardCalender>())
                {
                    // IsActive has to say false while the manager is missing, since GetRewardCount
                    // is called on Instance without a check as soon as the button is shown.
                    IsShown = RewardCalenderManager.IsActive,
                    Icon = static () => "c_calendar",
                    Reminders = static () => RewardCalenderManager.Instance!.GetRewardCount(),
                    Time = RewardCalenderManager.GetCountDownStr,
                },
            ],
        },
        new(nameof(InfiniteRewardManager), Span.Run)
        {
            Make = static () =>
            {
                // This feature isn't vital, so the game goes on without it when Make fails. With
                // the manager made first, a failure leaves its offer out as well.
                _ = new InfiniteRewardManager();
                ShopPopManager.SetOffer(ShopPopManager.PopPriority.EndLessGift, InfiniteRewardManager.TryOpen);
            },
            Bundles = ["ui/ui_infinitereward"],
            NeedsBundles = static () => IsNear(InfiniteRewardSettingData.Instance.openLevel),
            Entries =
            [
                new(Entry.Place.MapLeft, static () => Windows.Pop<UIInfiniteReward>())
                {
                    // The reminder is 0 only when the item at 0 isn't free and can't be bought. A
                    // free item gives 1 without CanBuy being asked, one that can be bought gives 1
                    // as well, and so does null, since the pattern then doesn't match.
                    IsShown = InfiniteRewardManager.IsActive,
                    Icon = static () => "c_tide",
                    Reminders = static () => InfiniteRewardManager.GetInfiniteRewardItem(0) is { IsFreeItem: false } offer && !GamePurchase.CanBuy(offer.PurchaseId) ? 0 : 1,
                    Time = InfiniteRewardManager.GetCountDown,
                },
            ],
        },
        new(nameof(TaskDailyRewardManager), Span.Run)
        {
            Make = static () => _ = new TaskDailyRewardManager(),
            Update = new(static () => TaskDailyRewardManager.Instance?.OnUpdate()),
            Save = new(static () => TaskDailyRewardManager.Instance?.SaveUserData()),
            Bundles = ["ui/ui_taskdailyreward"],
            NeedsBundles = static () => IsNear(TaskDailyRewardSettingData.Instance.openLevel),
            Entries =
            [
                new(Entry.Place.Board, static () => Windows.Pop<UITaskDailyReward>())
                {
                    // Without Reminders the count stays at 0, so the red dot that EntryButton
                    // hides when it makes the object never comes on.
                    IsShown = static () => TaskDailyRewardManager.Instance!.IsActive(),
                    Icon = static () => "icon-gift",
                    Time = static () => TaskDailyRewardManager.Instance!.GetCountdownStr(),
                },
            ],
        },
        new("Pinata", Span.Run) { Bundles = ["ui/ui_spcontainer"], NeedsBundles = static () => LocalUser.Current.FinishMainChapter },
        new(nameof(WeekChallengeManager), Span.Run)
        {
            Make = static () => _ = new WeekChallengeManager(),
            Update = new(static () => WeekChallengeManager.Instance?.OnUpdate()),
            Save = new(static () => WeekChallengeManager.Instance?.SaveUserData()),
            Bundles = ["ui/ui_weekchallenge"],
            NeedsBundles = static () => IsNear(WeekChallengeSettingData.Instance.OpenLevel),
            Entries = [WeekChallengeEntry(Entry.Place.Board), WeekChallengeEntry(Entry.Place.MapLeft)],
        },

        new(nameof(CardSeasonManager), Span.Run)
        {
            Make = static () => _ = new CardSeasonManager(),
            Update = new(static () => CardSeasonManager.Instance?.OnUpdate()),
            Save = new(static () => CardSeasonManager.Instance?.SaveUserData()),
            LevelUp = new(static () => CardSeasonManager.Instance?.DetectActive()),
            Bundles = [CardSeasonManager.Bundle],
            NeedsBundles = static () => IsNear(CardSettingData.Instance.openLevel),
            Entries =
            [
                new(Entry.Place.MapLeft, static () => Windows.Pop<UICardSeason>())
                {
                    // The pattern is false for a missing manager as well as for an idle one, so
                    // the delegates below can rely on Instance. The bundle is a condition of its
                    // own, because the season can be active while its windows are still on their
                    // way, and a tap would then ask for a window that isn't there.
                    Name = "m_buttonCard",
                    IsShown = static () => CardSeasonManager.Instance is { IsActive: true } && GameBundleManager.HasLoaded(CardSeasonManager.Bundle),
                    Icon = static () => "c_cards",
                    Reminders = static () => CardSeasonManager.Instance!.GetRemindCount(),
                    Time = static () => CardSeasonManager.Instance!.GetSeasonCountdownStr(),
                },
            ],
        },
        new(nameof(JigsawPuzzleManager), Span.Run)
        {
            Make = static () => _ = new JigsawPuzzleManager(),
            Save = new(static () => JigsawPuzzleManager.Instance?.SaveUserData(), 15),
            NewDay = new(static () => JigsawPuzzleManager.Instance?.PerDayLogic()),
            Bundles = [JigsawPuzzleManager.Bundle],
            NeedsBundles = static () => IsNear(JigsawPuzzleSettingData.Instance.openLevel),
            Entries =
            [
                new(Entry.Place.MapLeft, UIJigsawPuzzle.Open)
                {
                    // The puzzle has two buttons with different rules. This one follows IsOpenAble
                    // and shows the block count as a badge, but only while NeedShowTip says so: 4
                    // blocks give 4 or 0. The one on the board stands there only while the hint is
                    // Jigsaw, and writes the count below its icon, without a red dot.
                    Name = "m_buttonPuzzle",
                    IsShown = JigsawPuzzleManager.IsOpenAble,
                    Icon = static () => "c_puzzle",
                    Reminders = static () => JigsawPuzzleManager.Instance!.NeedShowTip() ? JigsawPuzzleManager.Instance.GetBlockCount() : 0,
                },
                new(Entry.Place.Board, UIJigsawPuzzle.Open)
                {
                    Name = "PuzzleItem",
                    IsShown = static () => BoardHints.Current == BoardHint.Jigsaw,
                    Icon = static () => "c_puzzle",
                    Time = static () => $"{JigsawPuzzleManager.Instance!.GetBlockCount()}",
                },
            ],
        },
        new(nameof(UIShop), Span.Run)
        {
            Make = static () => ShopPopManager.SetOffer(ShopPopManager.PopPriority.Shop, UIShop.Open),
            Bundles = ["ui/ui_shop"],
        },
        new(nameof(DailyRewardManager), Span.Run)
        {
            Make = static () => _ = new DailyRewardManager(),
            NewDay = new(static () => DailyRewardManager.Instance?.CheckRewardState()),
        },
        new(nameof(StartGiftManager), Span.Run)
        {
            Make = static () =>
            {
                // Runs here when the feature is made, and again whenever the player reaches a
                // level, since LevelUp names it too. A change to it has to bear repeated calls.
                StartGiftManager.StartCountDown();
                ShopPopManager.SetOffer(ShopPopManager.PopPriority.StarterGift, StartGiftManager.TryOpen);
            },
            LevelUp = new(StartGiftManager.StartCountDown),
            Bundles = ["ui/ui_offers"],
            Entries =
            [
                Offer(StartGiftManager.CanBuy, "offer-starter", StartGiftManager.GetTimeStr, StartGiftManager.TryOpen),
                new(Entry.Place.Board, static () => ShopPopManager.PopWindow(popSub: false, skipShop: false))
                {
                    IsShown = static () => LocalUser.Current.MergeLevel >= StartGiftSettingData.Instance.openLevel,
                    Icon = static () => "icon-gift",
                },
            ],
        },
        new(nameof(EnergyGiftManager), Span.Run)
        {
            Make = static () => ShopPopManager.SetOffer(ShopPopManager.PopPriority.EnergyGift, EnergyGiftManager.TryOpen),
            NewDay = new(EnergyGiftManager.PredayLogic),
            Entries = [Offer(EnergyGiftManager.CanBuy, "offer-energy", GamePurchase.TimeOfDayLeft, EnergyGiftManager.TryOpen)],
        },
        new(nameof(WeeklyGiftManager), Span.Run)
        {
            Make = static () =>
            {
                _ = new WeeklyGiftManager();
                ShopPopManager.SetOffer(ShopPopManager.PopPriority.WeeklyGift, WeeklyGiftManager.TryOpen);
            },
            Update = new(static () => WeeklyGiftManager.Instance?.OnUpdate()),
            Bundles = ["ui/ui_weeklygift"],
            Entries = [Offer(WeeklyGiftManager.CanBuy, "offer-week", GamePurchase.TimeOfDayLeft, WeeklyGiftManager.TryOpen)],
        },
        new(nameof(OfferPopUps), Span.Map) { Make = OfferPopUps.Register, NewDay = new(OfferPopUps.Register) },
        new(nameof(ReturnGiftManager), Span.Run) { Make = ReturnGiftManager.CheckReturnGift, NewDay = new(ReturnGiftManager.CheckReturnGift) },

        new(nameof(HeartManager), Span.Map)
        {
            IsVital = true,
            Make = HeartManager.LoadHeart,
            Save = new(HeartManager.Save, 1),
            NewDay = new(HeartManager.PerDayLogic, 2),
        },
        new(nameof(MaterialItemManager), Span.Map)
        {
            IsVital = true,
            Make = static () => _ = new MaterialItemManager(),
            Save = new(static () => MaterialItemManager.Instance?.SaveUserData(), 9),
            Drop = new(static () => MaterialItemManager.Instance?.Unload(), 9),
        },
        new(nameof(EnergyBoosterManager), Span.Map)
        {
            Make = static () => _ = new EnergyBoosterManager(),
            NewDay = new(EnergyBoosterManager.PerDayLogic, 9),
            LevelUp = new(EnergyBoosterManager.DetectActive, 6),
            Drop = new(static () => EnergyBoosterManager.Instance?.Unload(), 2),
            Bundles = ["ui/ui_energybooster"],
            NeedsBundles = static () => IsNear(EnergyBoosterSettingData.Instance.openLevel),
        },
        new(nameof(ItemBagManager), Span.Map)
        {
            IsVital = true,
            Make = static () => _ = new ItemBagManager(),
            Save = new(static () => ItemBagManager.Instance?.SaveUserData(), 8),
            Drop = new(static () => ItemBagManager.Instance?.Unload(), 4),
            Bundles = ["ui/ui_itembag"],
        },
        // The first map takes the one that was made before the login.
        new("ProduceManager of the next map", Span.Map) { IsVital = true, Make = static () => _ = ProduceManager.Instance ?? new() },
        new(nameof(MergeLogic), Span.Map)
        {
            IsVital = true,
            Make = static () => _ = new MergeLogic(),
            Update = new(static () => MergeLogic.Instance?.Update(), 1),
            Save = new(static () => MergeLogic.Instance?.SaveUserData(), 3),
            NewDay = new(static () => GlobalVars.ResetContainerBagPerDay = false, 10),
            Drop = new(static () => MergeLogic.Instance?.UnloadGame(), 6),
        },
        new("Energy bubbles", Span.Map) { NewDay = new(static () => LocalUser.Current.EnergyBubbleGenTimes = 0, 11) },
        new(nameof(ChainManager), Span.Map)
        {
            IsVital = true,
            Make = static () => _ = new ChainManager(),
            Save = new(static () => ChainManager.Instance?.SaveUserData(), 6),
            Drop = new(static () => ChainManager.Instance?.UnLoad(), 3),
        },
        new(nameof(MergeTaskManager), Span.Map)
        {
            IsVital = true,
            Make = static () => _ = new MergeTaskManager(),
            Save = new(static () => MergeTaskManager.Instance?.SaveUserData(), 7),
            LevelUp = new(static () => MergeTaskManager.Instance?.autoTask?.RefreshAutoTask(), 5),
            Drop = new(static () => MergeTaskManager.Instance?.Unload(), 8),
        },
        new(nameof(FlashSalesManager), Span.Map)
        {
            Make = static () => _ = new FlashSalesManager(),
            Save = new(static () => FlashSalesManager.Instance?.SaveUserData(), 12),
            LevelUp = new(static () => FlashSalesManager.Instance?.DetectActive(), 4),
            Drop = new(static () => FlashSalesManager.Instance?.Unload(), 5),
        },
        // The board looks at the orders, and they at the board.
        new("First look at the board", Span.Map)
        {
            IsVital = true,
            Make = static () =>
            {
                // Instance! meets null if this row moves above those of ChainManager and
                // MergeLogic, and the board looks at orders that aren't there if it moves above
                // MergeTaskManager. None of the three could do this in its own Make, while the
                // others may still be missing.
                ChainManager.Instance!.TryDisuse();
                // The constructor of MergeLogic ran in an earlier row, before MergeTaskManager was
                // made. This second step can use the orders, and it starts from the chains as
                // TryDisuse leaves them.
                MergeLogic.Instance!.InitGame();
                // Follows InitGame on the same object, so it meets a board that is set up. The row
                // is vital: a throw in any of the three steps ends the load.
                MergeLogic.Instance.GiveMissedProducers();
            },
        },
        new(nameof(PerformanceManager), Span.Map) { Make = PerformanceManager.Clear, Update = new(PerformanceManager.Update, 6) },
        // The map itself is made in several frames, by the state.
        new(nameof(GameMapLogic), Span.Map)
        {
            Update = new(static () => GameMapLogic.Instance?.Update(), 4),
            Save = new(static () => GameMapLogic.Instance?.SaveUserData(), 2),
            LevelUp = new(static () => GameMapLogic.Instance?.NeedTryUnlockNextZone()),
            Drop = new(static () => GameMapLogic.Instance?.Clear(), 11),
            Entries =
            [
                new(Entry.Place.Board, GameMapLogic.GoToBuilding)
                {
                    // BoardHints.Current holds one hint at a time, so of this button and those of
                    // the puzzle and the little game on the board at most one is shown. There is
                    // no Icon, so the picture is the one in BuildItem. This row has no Make, as
                    // the state makes the map; the reminder relies on the hint coming up only when
                    // the map is there.
                    IsShown = static () => BoardHints.Current == BoardHint.Building,
                    Template = "BuildItem",
                    Reminders = static () => GameMapLogic.Instance!.GetCanUpgradeBuildingCount(),
                },
            ],
        },
        new(nameof(LittleGameManager), Span.Run)
        {
            Make = static () => _ = new LittleGameManager(),
            Update = new(static () => LittleGameManager.Instance?.Update(), 2),
            Save = new(static () => LittleGameManager.Instance?.SaveUserData(), 4),
            NewDay = new(static () => LittleGameManager.Instance?.PerDayLogic(), 12),
            LevelUp = new(static () => LittleGameManager.Instance?.TryCreateGameCtrl(), 7),
            Bundles = [LittleGameManager.Bundle],
            Entries =
            [
                LittleGameEntry(Entry.Place.MapLeft, HudManager.LittleGameEntry, LittleGameManager.IsOpenAble, static () => LittleGameManager.Instance?.GameCtrl?.EnterGame()),
                LittleGameEntry(Entry.Place.Board, "", static () => BoardHints.Current == BoardHint.LittleGame, LittleGameManager.GoThere),
            ],
        },
        new(nameof(LittleMergeLogic), Span.Map)
        {
            Update = new(static () => LittleMergeLogic.Instance?.Update(), 3),
            Drop = new(static () => LittleMergeLogic.Instance?.UnloadGame(showHud: false), 10),
        },
        new(nameof(AllLocalRankingManager), Span.Run)
        {
            Make = static () => _ = new AllLocalRankingManager(),
            Update = new(static () => AllLocalRankingManager.Instance?.Update()),
            Save = new(static () => AllLocalRankingManager.Instance?.SaveUserData()),
            LevelUp = new(static () => AllLocalRankingManager.Instance?.DetectActive()),
            Entries = [.. Enum.GetValues<AllLocalRankingManager.EActivityType>().SelectMany(static type => new[] { RankingEntry(Entry.Place.Board, type), RankingEntry(Entry.Place.MapLeft, type) })],
        },
        new(nameof(HudManager), Span.Map)
        {
            Make = static () => _ = new HudManager(),
            Update = new(static () => HudManager.Instance?.Update(), 15),
            Drop = new(static () => HudManager.Instance?.Drop(), 12),
        },
        new(nameof(LivePopUps), Span.Map) { Make = LivePopUps.Register, NewDay = new(LivePopUps.Register) },
        new(nameof(ExemptAdsManager), Span.Run) { NewDay = new(ExemptAdsManager.PerDayLogic), Entries = [AdsCard(Entry.Place.MapRight), AdsCard(Entry.Place.Board)] },
        new(nameof(UISetting), Span.Run)
        {
            Make = UISetting.LookForReply,
            Bundles = ["ui/ui_setting"],
            Entries =
            [
                new(Entry.Place.MapRight, static () => Windows.Pop<UISetting>())
                {
                    // Only the template decides when it appears: EntryButton waits until GetAsset
                    // finds m_buttonSetting, and IsShown never hides it afterwards. The badge
                    // shows 1 at most, and HasReply is read anew at each refresh.
                    IsShown = static () => true,
                    Template = "m_buttonSetting",
                    Reminders = static () => UISetting.HasReply ? 1 : 0,
                    Turn = -1,
                },
            ],
        },
        new(nameof(RateUsManager), Span.Run) { Make = RateUsManager.DetectPopRateUs, LevelUp = new(RateUsManager.DetectPopRateUs) },
        new(nameof(UIDevelop), Span.Run)
        {
            Update = new(UIDevelop.HearKey),
            Bundles = ["ui/ui_develop"],
            NeedsBundles = static () => GameApp.DevelopMode,
        },
        new(nameof(UIHowToPlay), Span.Run) { Update = new(UIHowToPlay.ProcessPopHelp, 16) },
    ];

    /// <summary>
    /// Each call makes an Entry of its own, one for the board and one for the left of the map. They
    /// share a name, which does no harm because EntryBar.Find looks only among the buttons of its
    /// own bar. Reminders, mark, progress and time use Instance!, and the mark CurrentData! too, so
    /// IsActive may be true only when both exist.
    /// </summary>
    static Entry BattlePassEntry(Entry.Place place) => new(place, static () => Windows.Pop<UIBattlePass>())
    {
        Name = UIMergeTop.PassEntry,
        Template = "ProgressEntry",
        IsShown = BattlePassManager.IsActive,
        Icon = static () => "c_battlepass",
        Reminders = static () => BattlePassManager.Instance!.WaittingCollectRewardCount(),
        Mark = static () => $"{BattlePassData.InWork(BattlePassManager.Instance!.CurrentData!.level)}",
        Progress = static () => BattlePassManager.Instance!.GetLevelProgress(),
        Time = static () => BattlePassManager.Instance!.GetDeltaTime(),
    };

    /// <summary>
    /// IsOpenAble is asked first, since the second half reads userData from Instance!. The icon's
    /// name is put together, so a CurrentLevel of 2 needs a sprite a_pig_pig_2. The cast cuts the
    /// percentage off and doesn't round it: 0.996 gives 99%, and 100% appears only from a progress
    /// of 1, which is also where the reminder turns from 0 to 1.
    /// </summary>
    static Entry PiggyBankEntry(Entry.Place place) => new(place, static () => Windows.Pop<UIPiggyBank>())
    {
        Name = UIMergeTop.PiggyEntry,
        IsShown = static () => PiggyBankManager.IsOpenAble() && PiggyBankManager.Instance!.userData != null,
        Icon = static () => $"a_pig_pig_{PiggyBankManager.Instance!.CurrentLevel}",
        Reminders = static () => PiggyBankManager.Instance!.CurProgress >= 1 ? 1 : 0,
        Time = static () => $"{(int)(PiggyBankManager.Instance!.CurProgress * 100)}%",
    };

    /// <summary>
    /// The pass and the rankings use the same template, so EntryBar.Shows can't tell these buttons
    /// apart by it. There is no Name either, and Create then leaves the object's name as it came
    /// from the pool. CanGetDayBox becomes 1 or 0, so the badge tells whether, not how many.
    /// </summary>
    static Entry WeekChallengeEntry(Entry.Place place) => new(place, WeekChallengeManager.Open)
    {
        Template = "ProgressEntry",
        IsShown = WeekChallengeManager.IsOpenAble,
        Icon = static () => "c_weekchallenge",
        Reminders = static () => WeekChallengeManager.Instance!.CanGetDayBox() ? 1 : 0,
        Progress = static () => WeekChallengeManager.Instance!.GetDayProgress(),
        Time = WeekChallengeManager.GetDayTimeStr,
    };

    /// <summary>
    /// isShown may be true only while GameCtrl exists, because Icon, which is drawn first, and Mark
    /// use it without a check. The button on the map follows IsOpenAble and enters the game; the
    /// one on the board follows the hint, has no name and runs GoThere. The time is a countdown
    /// until the game is over, and then the text for claiming, so a finished game can keep its
    /// button.
    /// </summary>
    static Entry LittleGameEntry(Entry.Place place, string name, Func<bool> isShown, Action open) => new(place, open)
    {
        Name = name,
        Template = "LittleItem",
        IsShown = isShown,
        Icon = static () => LittleGameManager.Instance!.GameCtrl!.Theme.GetLittleGameIcon(),
        Time = static () => LittleGameManager.Instance!.GameCtrl is { IsOver: false } game ? game.GetCountdownStr() : LocalizationManager.GetLocalizationStr("UI_Btn_Claim"),
        Mark = static () => $"{LittleGameManager.Instance!.GameCtrl!.Heart.HeartCount}",
    };

    /// <summary>
    /// These lambdas aren't static, since each keeps its type. The table calls this twice for every
    /// EActivityType, so a new value gets both buttons by itself. The mark is empty while the
    /// player is alone: a UserCount of 1 gives none, one of 5 with a Place of 3 gives 3. With
    /// rounds the bar stays at 0, and the time is that of the round once the start is confirmed;
    /// before that, and without rounds, it is that of the whole ranking.
    /// </summary>
    static Entry RankingEntry(Entry.Place place, AllLocalRankingManager.EActivityType type) => new(place, () => Ranking(type).UI.ClickHUD())
    {
        Name = LocalRankingUI.EntryOf(type),
        Template = "ProgressEntry",
        IsShown = () => AllLocalRankingManager.Instance?.GetLocalRankingManager(type) is { IsActive: true } ranking && !ranking.IsUserWinAll(),
        Icon = () => Ranking(type).GetSkinImage("icon"),
        Mark = () => Ranking(type) is { UserCount: > 1 } ranking ? $"{ranking.Place}" : "",
        Progress = () => Ranking(type) is { HasRounds: false } ranking ? ranking.GetScoreProgress(ranking.GetSelf()!.score) : 0,
        Time = () => Ranking(type) is { HasRounds: true, HasConfirmStart: true } ranking ? ranking.GetRoundLeftTime().GetCountdownStr() : Ranking(type).GetLeftTime().GetCountdownStr(),
    };

    /// <summary>
    /// Throws when Instance is null, so it is for what runs after IsShown has said yes. IsShown
    /// itself goes round it, with ?. and a pattern. A tap looks the manager up anew, since the
    /// button may have been drawn a second ago.
    /// </summary>
    static LocalRankingManager Ranking(AllLocalRankingManager.EActivityType type) => AllLocalRankingManager.Instance!.GetLocalRankingManager(type);

    /// <summary>
    /// Icon wants a delegate, so the fixed name is wrapped in one; canBuy and time are passed on as
    /// they are and asked again with every refresh, which takes the button away soon after canBuy
    /// turns false. The tap drops the bool that open returns, so nothing follows here when it is
    /// false.
    /// </summary>
    static Entry Offer(Func<bool> canBuy, string icon, Func<string> time, Func<bool, bool> open) => new(Entry.Place.MapRight, () => open(false))
    {
        IsShown = canBuy,
        Icon = () => icon,
        Time = time,
    };

    /// <summary>
    /// With neither Time nor Reminders, the line below the icon is hidden and the red dot stays
    /// off. Both places ask the same IsOpenAble, each at the refresh of its own bar.
    /// </summary>
    static Entry AdsCard(Entry.Place place) => new(place, static () => Windows.Pop<UIExemptAdsCard>()) { IsShown = ExemptAdsManager.IsOpenAble, Icon = static () => "offer-card" };

    /// <summary>
    /// Decides only when bundles are wanted, not whether a button shows. With an openLevel of 10 it
    /// is true from level 8 on, and stays true above that. An openLevel of 2 gives a limit of 0, so
    /// such bundles are wanted from level 0. The rows call it inside a lambda, so it compares with
    /// the level of that moment.
    /// </summary>
    static bool IsNear(int openLevel) => LocalUser.Current.MergeLevel >= openLevel - LevelsAhead;
}
