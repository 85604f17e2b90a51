/*
 * Builds one static table that ties the game's managers, gifts and pop-ups to the moments at which
 * they act. Each row names a feature, gives it the span Run or Map, and supplies callbacks for
 * being made, updated, saved or dropped, for a new day, a level up, an order or a merge, besides
 * its bundles and its buttons. Most callbacks hold no state of their own: they reach a manager
 * through its static Instance, often with a null test so that they do nothing while there is none.
 * Row order matters where a later Make uses what earlier rows have made, as the first look at the
 * board does. The helpers below the table build buttons that appear in several places or share a
 * shape, and IsNear turns an opening level into an early wish for bundles.
 */
using static Pebblewick.Feature;

namespace Pebblewick;

/// <summary>All features, in the order in which they are made. Who adds one writes a row here; see the README beside the folders.</summary>
static class FeatureTable
{
    /// <summary>Windows come this many levels before the player needs them.</summary>
    const int LevelsAhead = 2;

    /// <summary>
    /// The array is filled once, when the class is initialised, and the lambdas in it run only when
    /// called. Values written directly, such as bundle names, entry names and the templates picked
    /// by the helpers, are therefore fixed at that time, while levels, icons and counts are read
    /// afresh on each call. A Make that discards its new object leaves the other callbacks to find
    /// it through Instance. ProduceManager has two rows: the early one has only a Make, and the one
    /// of the map also saves and drops.
    /// </summary>
    public static readonly Feature[] All =
    [
        new("PlayTime", Span.Run) { NewDay = GlobalVars.ResetPlayTimeOfDay },
        // A little game may fill its producers before there is a map.
        new("ProduceManager of the first little game", Span.Run) { IsVital = true, Make = static () => _ = new ProduceManager() },
        new(nameof(MergeDataManager), Span.Run) { IsVital = true, Make = static () => _ = new MergeDataManager() },
        new(nameof(MergeLevelManager), Span.Run) { IsVital = true, Make = static () => _ = new MergeLevelManager() },
        new(nameof(ItemValueManager), Span.Run) { IsVital = true, Make = static () => _ = new ItemValueManager() },
        new(nameof(SkinManager), Span.Run)
        {
            IsVital = true,   // the player's own picture
            Make = static () => _ = new SkinManager(),
            Save = static () => SkinManager.Instance?.SaveUserData(),
        },
        new(nameof(ItemManualManager), Span.Run)
        {
            Make = static () => _ = new ItemManualManager(),
            Bundles = ["ui/ui_itembook"],
            Entries =
            [
                new(Entry.Place.MapBottom, static () => Windows.Pop<UIItemBook>())
                {
                    // The opening level itself counts as reached. Missions on other maps are added
                    // to Reminders only when the book has rewards of its own: 3 rewards and 2
                    // missions give 5, but 0 rewards and 2 missions give 0.
                    IsShown = static () => LocalUser.Current.MergeLevel >= MergeItemSortSettingData.Instance.openLevel,
                    Icon = static () => "book-icon",
                    Reminders = static () => ItemManualManager.Instance!.TotalCount is > 0 and var rewards ? rewards + GameMapLogic.OtherMapMissions : 0,
                },
            ],
        },
        new(nameof(ContainerStoreManager), Span.Run)
        {
            Make = static () => _ = new ContainerStoreManager(),
            Save = static () => ContainerStoreManager.Instance?.SaveUserData(),
        },
        new(nameof(UserBoosterManager), Span.Run)
        {
            Make = static () => _ = new UserBoosterManager(),
            Update = static () => UserBoosterManager.Instance?.Update(),
            Save = static () => UserBoosterManager.Instance?.Save(),
        },
        new(nameof(GameRewardManager), Span.Run) { IsVital = true, Make = static () => _ = new GameRewardManager() },
        new(nameof(FingerManager), Span.Run) { Make = static () => _ = new FingerManager() },
        new(nameof(DialogManager), Span.Run)
        {
            Make = static () => _ = new DialogManager(),
            Save = static () => DialogManager.Instance?.SaveUserData(),
        },
        new(nameof(HotAirBalloonManager), Span.Run)
        {
            Make = static () => _ = new HotAirBalloonManager(),
            Update = static () => HotAirBalloonManager.Instance?.OnUpdate(),
            NewDay = HotAirBalloonManager.PerDayLogic,
            OrderMark = static order => HotAirBalloonManager.Instance?.GetMark(order),
            Bundles = ["ui/ui_balloon"],
            NeedsBundles = static () => IsNear(HotAirBloonSettingData.Instance.openLevel),
        },
        new(nameof(LoopStageManager), Span.Run) { Make = static () => _ = new LoopStageManager() },
        new(nameof(StageDifficultyManager), Span.Run) { Make = static () => _ = new StageDifficultyManager() },
        new(nameof(GameUserItemManager), Span.Run)
        {
            Make = static () => _ = new GameUserItemManager(),
            Update = static () => GameUserItemManager.Instance?.OnUpdate(),
            Save = static () => GameUserItemManager.Instance?.SaveUserData(),
        },
        new(nameof(TileMatchManager), Span.Run)
        {
            Make = static () => _ = new TileMatchManager(),
            Update = static () => TileMatchManager.Instance?.OnUpdate(),
            Save = static () => TileMatchManager.Instance?.SaveUserData(),
            Drop = static () => TileMatchManager.Instance?.Drop(),
            Bundles = ["ui/ui_tilematch"],
            NeedsBundles = static () => IsNear(PetConfig.Instance.openLevel),
        },
        new(nameof(PetManager), Span.Run)
        {
            Make = static () => _ = new PetManager(),
            Save = static () => PetManager.Instance?.SaveUserData(),
            LevelUp = static () => PetManager.Instance?.DetectActive(),
            Bundles = ["ui/ui_pet"],
            NeedsBundles = static () => IsNear(PetConfig.Instance.openLevel),
            Entries =
            [
                new(Entry.Place.Board, static () => Windows.Pop<UIPetInfo>())
                {
                    // IsShown wants an active pet and two loaded bundles, the second of which is
                    // listed in the TileMatchManager row; both rows ask for theirs by the same
                    // PetConfig level. Icon, Progress, Mark and Time use Instance without a test,
                    // so ask them only while IsShown holds. With the board's hint on the pet, Tip
                    // gives the tile coins and Reminders is at least 1: 0 red dots give 1, 3 give
                    // 3. Without that hint the tip is empty and the red dots alone count.
                    Template = "UIPetTaskItem",
                    SitsAt = Entry.Seat.Pet,
                    IsShown = static () => PetManager.Instance is { m_isActive: true } && GameBundleManager.HasLoaded("ui/ui_pet") && GameBundleManager.HasLoaded("ui/ui_tilematch"),
                    Icon = static () => PetManager.Instance!.GetPetHead(),
                    Progress = static () => PetManager.Instance!.GetPetProgress(),
                    Mark = static () => PetManager.Instance!.GetPetProgressText(),
                    Time = static () => PetManager.GetLevelText(PetManager.Instance!.GetPetLevel()),
                    Tip = static () => UIMergeTop.Current?.Hint == BoardHint.Pet ? $"{LocalUser.Current.TileCoin}" : "",
                    Reminders = static () => Math.Max(PetManager.Instance!.GetRedDotCount(), UIMergeTop.Current?.Hint == BoardHint.Pet ? 1 : 0),
                },
            ],
        },
        new(nameof(ActivityManager), Span.Run) { Make = static () => _ = new ActivityManager(GameApp.Instance!.Project!) },
        new(nameof(BattlePassManager), Span.Run)
        {
            Make = static () => _ = new BattlePassManager(),
            Update = static () => BattlePassManager.Instance?.OnUpdate(),
            NewDay = BattlePassManager.PerDayLogic,
            Bundles = ["ui/ui_battlepass"],
            NeedsBundles = static () => IsNear(BattlePassSettingData.Instance.OpenLevelB),
            Entries = [BattlePassEntry(Entry.Place.Board), BattlePassEntry(Entry.Place.MapRight)],
        },
        new(nameof(PiggyBankManager), Span.Run)
        {
            Make = static () =>
            {
                // The manager is made before its offer is handed over, so nothing can call TryOpen
                // through the offer while the manager is still missing.
                _ = new PiggyBankManager();
                // TryOpen is registered under the PiggyBank priority. The buttons of this row
                // don't go through it: they pop UIPiggyBank directly, so a condition added to
                // TryOpen alone won't hold for them.
                ShopPopManager.SetOffer(ShopPopManager.PopPriority.PiggyBank, PiggyBankManager.TryOpen);
            },
            Update = static () => PiggyBankManager.Instance?.OnUpdate(),
            NewDay = PiggyBankManager.PerDayLogic,
            OrderServed = static order => PiggyBankManager.Instance?.OnOrderServed(order),
            Bundles = ["ui/ui_piggybank"],
            NeedsBundles = static () => IsNear(PiggyBankSettingData.Instance.OpenLevel) || PiggyBankManager.IsOpenAble(),
            Entries = [PiggyBankEntry(Entry.Place.Board), PiggyBankEntry(Entry.Place.MapRight)],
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
                    // IsActive and GetCountDownStr are static and are handed over as they are,
                    // while Reminders goes through Instance and has no answer for a missing
                    // manager. It may be asked only after Make has run.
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
                // As with the piggy bank, the manager has to exist before the next line makes its
                // TryOpen reachable from the shop's pop-ups.
                _ = new InfiniteRewardManager();
                // The offer and the map button are separate ways in: the offer calls TryOpen, the
                // button pops UIInfiniteReward itself once IsActive lets it show.
                ShopPopManager.SetOffer(ShopPopManager.PopPriority.EndLessGift, InfiniteRewardManager.TryOpen);
            },
            Bundles = ["ui/ui_infinitereward"],
            NeedsBundles = static () => IsNear(InfiniteRewardSettingData.Instance.openLevel),
            Entries =
            [
                new(Entry.Place.MapRight, static () => Windows.Pop<UIInfiniteReward>())
                {
                    // Both members are static methods bound without a null test here, so whatever
                    // they need to cope with a manager that isn't made yet must be inside them.
                    IsShown = InfiniteRewardManager.IsActive,
                    Icon = static () => "c_tide",
                    Time = InfiniteRewardManager.GetCountDown,
                },
            ],
        },
        new(nameof(TaskDailyRewardManager), Span.Run)
        {
            Make = static () => _ = new TaskDailyRewardManager(),
            Update = static () => TaskDailyRewardManager.Instance?.OnUpdate(),
            Save = static () => TaskDailyRewardManager.Instance?.SaveUserData(),
            OrderBonus = static order => TaskDailyRewardManager.Instance?.GetBonus(order),
            Bundles = ["ui/ui_taskdailyreward"],
            NeedsBundles = static () => IsNear(TaskDailyRewardSettingData.Instance.openLevel),
        },
        new("Pinata", Span.Run) { Bundles = ["ui/ui_spcontainer"] },
        new(nameof(WeekChallengeManager), Span.Run)
        {
            Make = static () => _ = new WeekChallengeManager(),
            Update = static () => WeekChallengeManager.Instance?.OnUpdate(),
            Save = static () => WeekChallengeManager.Instance?.SaveUserData(),
            Merged = static _ => WeekChallengeManager.Instance?.OnMergeItem(),
            OrderServed = static _ => WeekChallengeManager.Instance?.OnFinishTask(),
            Earned = static funds =>
            {
                // Stars alone count for the challenge: 5 stars earned become OnGetStar(5), and 5
                // of another currency do nothing. A new currency that should score needs its own
                // branch here.
                if (funds.Currency == MergeReward.RewardType.Star)
                    WeekChallengeManager.Instance?.OnGetStar(funds.Amount);
            },
            Spent = static funds =>
            {
                // The source is tested before the currency, because an undone sale also arrives as
                // spending. Taking back 10 diamonds with the source Undo goes to OnUndoSale with
                // the whole record; 10 diamonds from another source become OnUseDiamond(10). With
                // the tests swapped, the undo would count as diamonds used. Other currencies spent
                // in other ways are ignored.
                if (funds.Source == MergeBoard.Undo)
                    WeekChallengeManager.Instance?.OnUndoSale(funds);
                else if (funds.Currency == MergeReward.RewardType.Diamond)
                    WeekChallengeManager.Instance?.OnUseDiamond(funds.Amount);
            },
            Bundles = ["ui/ui_weekchallenge"],
            NeedsBundles = static () => IsNear(WeekChallengeSettingData.Instance.OpenLevel),
            Entries =
            [
                new(Entry.Place.Board, WeekChallengeManager.Open)
                {
                    // The name comes from UIMergeTop, which also does the drawing, so the two
                    // can't drift apart when it is renamed. Draw does nothing while there is no
                    // current UIMergeTop.
                    Name = UIMergeTop.WeekEntry,
                    Template = "UIWeekChallengeItem",
                    SitsAt = Entry.Seat.Week,
                    IsShown = WeekChallengeManager.IsOpenAble,
                    Time = WeekChallengeManager.GetDayTimeStr,
                    Draw = static card => UIMergeTop.Current?.Draw<UIMergeTop.UIWeekChallengeItem>(card),
                },
            ],
        },

        new(nameof(CardSeasonManager), Span.Run)
        {
            Make = static () => _ = new CardSeasonManager(),
            Update = static () => CardSeasonManager.Instance?.OnUpdate(),
            Save = static () => CardSeasonManager.Instance?.SaveUserData(),
            LevelUp = static () => CardSeasonManager.Instance?.DetectActive(),
            Bundles = [CardSeasonManager.Bundle],
            NeedsBundles = static () => IsNear(CardSettingData.Instance.openLevel),
            Entries =
            [
                new(Entry.Place.MapBottom, static () => Windows.Pop<UICardSeason>())
                {
                    // The pattern fails for a missing manager as well as for an inactive season,
                    // so Reminders and Time may use Instance untested once IsShown has held. The
                    // bundle must be loaded too, and it is the same constant that Bundles lists,
                    // so the button can't wait for a bundle other than the one its row names.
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
            Save = static () => JigsawPuzzleManager.Instance?.SaveUserData(),
            NewDay = static () => JigsawPuzzleManager.Instance?.PerDayLogic(),
            Bundles = [JigsawPuzzleManager.Bundle],
            NeedsBundles = static () => IsNear(JigsawPuzzleSettingData.Instance.openLevel),
            Entries =
            [
                new(Entry.Place.MapLeft, UIJigsawPuzzle.Open)
                {
                    // Both puzzle entries open the same way, but the one on the map needs only
                    // IsOpenAble, while the one on the board also needs the hint to be Jigsaw. The
                    // board entries for the puzzle, the building and the little game share the
                    // seat Hint; each compares the one current hint with a different value, so no
                    // two of them show together.
                    Name = "m_buttonPuzzle",
                    IsShown = JigsawPuzzleManager.IsOpenAble,
                    Icon = static () => "c_puzzle",
                },
                new(Entry.Place.Board, UIJigsawPuzzle.Open)
                {
                    Template = "PuzzleItem",
                    SitsAt = Entry.Seat.Hint,
                    IsShown = static () => UIMergeTop.Current?.Hint == BoardHint.Jigsaw && JigsawPuzzleManager.IsOpenAble(),
                    Mark = static () => $"{JigsawPuzzleManager.Instance!.GetBlockCount()}",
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
            NewDay = static () => DailyRewardManager.Instance?.CheckRewardState(),
        },
        new(nameof(StartGiftManager), Span.Run)
        {
            Make = static () =>
            {
                // This row makes no manager object; its work is done by static methods.
                // StartCountDown is also the row's LevelUp callback, so it has to stand being
                // called again after this first time.
                StartGiftManager.StartCountDown();
                // The same TryOpen backs the starter button in Entries, so a change to it is felt
                // both in the shop's pop-ups and on the map.
                ShopPopManager.SetOffer(ShopPopManager.PopPriority.StarterGift, StartGiftManager.TryOpen);
                // The novice gift has no row of its own. Its offer, its map button and its bundle
                // live here, so removing or moving this row takes the novice gift along with the
                // starter gift.
                ShopPopManager.SetOffer(ShopPopManager.PopPriority.NoviceGift, UINoviceGift.TryOpen);
            },
            LevelUp = StartGiftManager.StartCountDown,
            Bundles = ["ui/ui_offers"],
            Entries =
            [
                Offer(StartGiftManager.CanBuy, static () => "way-starter", static () => "", StartGiftManager.TryOpen),
                Offer(UINoviceGift.CanBuy, static () => "way-novice", static () => "", UINoviceGift.TryOpen),
                new(Entry.Place.BoardFoot, static () => ShopPopManager.PopWindow(popSub: false, skipShop: false))
                {
                    Template = "FootEntry",
                    IsShown = static () => LocalUser.Current.MergeLevel >= StartGiftSettingData.Instance.openLevel,
                    Icon = static () => "icon-gift",
                },
            ],
        },
        new(nameof(EnergyGiftManager), Span.Run)
        {
            Make = static () => ShopPopManager.SetOffer(ShopPopManager.PopPriority.EnergyGift, EnergyGiftManager.TryOpen),
            NewDay = EnergyGiftManager.PredayLogic,
            Entries = [Offer(EnergyGiftManager.CanBuy, static () => "way-energy", GamePurchase.TimeOfDayLeft, EnergyGiftManager.TryOpen)],
        },
        new(nameof(WeeklyGiftManager), Span.Run)
        {
            Make = static () =>
            {
                // Made first for the same reason as in the other offer rows. Update reaches the
                // manager through Instance and does nothing until this line has run.
                _ = new WeeklyGiftManager();
                // TryOpen serves the offer here and the map button below; the button calls it
                // through the Offer helper, which passes false.
                ShopPopManager.SetOffer(ShopPopManager.PopPriority.WeeklyGift, WeeklyGiftManager.TryOpen);
            },
            Update = static () => WeeklyGiftManager.Instance?.OnUpdate(),
            Bundles = ["ui/ui_weeklygift"],
            Entries = [Offer(WeeklyGiftManager.CanBuy, WeeklyGiftManager.GetIcon, GamePurchase.TimeOfDayLeft, WeeklyGiftManager.TryOpen)],
        },
        new(nameof(OfferPopUps), Span.Map) { Make = OfferPopUps.Register, NewDay = OfferPopUps.Register },
        new(nameof(ReturnGiftManager), Span.Run) { Make = ReturnGiftManager.CheckReturnGift, NewDay = ReturnGiftManager.CheckReturnGift },

        new(nameof(HeartManager), Span.Map)
        {
            IsVital = true,
            Make = HeartManager.LoadHeart,
            Save = HeartManager.Save,
            NewDay = HeartManager.PerDayLogic,
        },
        new(nameof(MaterialItemManager), Span.Map)
        {
            IsVital = true,
            Make = static () => _ = new MaterialItemManager(),
            Save = static () => MaterialItemManager.Instance?.SaveUserData(),
            Drop = static () => MaterialItemManager.Instance?.Unload(),
        },
        new(nameof(EnergyBoosterManager), Span.Map)
        {
            Make = static () => _ = new EnergyBoosterManager(),
            NewDay = EnergyBoosterManager.PerDayLogic,
            LevelUp = EnergyBoosterManager.OnLevelUp,
            Drop = static () => EnergyBoosterManager.Instance?.Unload(),
            Bundles = ["ui/ui_energybooster"],
            NeedsBundles = static () => IsNear(EnergyBoosterSettingData.Instance.openLevel),
        },
        new(nameof(ItemBagManager), Span.Map)
        {
            IsVital = true,
            Make = static () => _ = new ItemBagManager(),
            Save = static () => ItemBagManager.Instance?.SaveUserData(),
            Drop = static () => ItemBagManager.Instance?.Unload(),
            Bundles = ["ui/ui_itembag"],
        },
        new(nameof(ProduceManager), Span.Map)
        {
            IsVital = true,
            Make = static () =>
            {
                // The early row has normally made a ProduceManager already, and the null test
                // covers the case that it hasn't. Unloading must come before the new one is made,
                // since the old manager is reached through Instance and that must still mean the
                // old one.
                ProduceManager.Instance?.Unload();   // the login may have brought another save
                _ = new ProduceManager();
            },
            Save = static () => ProduceManager.Instance?.SaveUserData(),
            Drop = static () => ProduceManager.Instance?.Unload(),
        },
        new(nameof(MergeLogic), Span.Map)
        {
            IsVital = true,
            Make = static () => _ = new MergeLogic(),
            Update = static () => MergeLogic.Instance?.Update(),
            Save = static () => MergeLogic.Instance?.SaveUserData(),
            NewDay = static () => GlobalVars.ResetContainerBagPerDay = false,
            Drop = static () => MergeLogic.Instance?.UnloadGame(),
        },
        new("Energy bubbles", Span.Map) { NewDay = static () => LocalUser.Current.EnergyBubbleGenTimes = 0 },
        new(nameof(ChainManager), Span.Map)
        {
            IsVital = true,
            Make = static () => _ = new ChainManager(),
            Save = static () => ChainManager.Instance?.SaveUserData(),
            Drop = static () => ChainManager.Instance?.UnLoad(),
        },
        new(nameof(MergeTaskManager), Span.Map)
        {
            IsVital = true,
            Make = static () => _ = new MergeTaskManager(),
            Save = static () => MergeTaskManager.Instance?.SaveUserData(),
            LevelUp = static () => MergeTaskManager.Instance?.autoTask?.RefreshAutoTask(),
            Drop = static () => MergeTaskManager.Instance?.Unload(),
        },
        new(nameof(FlashSalesManager), Span.Map)
        {
            Make = static () => _ = new FlashSalesManager(),
            Save = static () => FlashSalesManager.Instance?.SaveUserData(),
            LevelUp = static () => FlashSalesManager.Instance?.DetectActive(),
            Drop = static () => FlashSalesManager.Instance?.Unload(),
        },
        // The board looks at the orders, and they at the board.
        new("First look at the board", Span.Map)
        {
            IsVital = true,
            Make = static () =>
            {
                // The Instance of ChainManager and of MergeLogic is used without a test, so this
                // row must stay below both of theirs; moved above them, it would find null on a
                // first start. It is a row of its own because the board and the orders need each
                // other: first all the managers are made, and only then does the board begin to
                // look around.
                ChainManager.Instance!.TryDisuse();
                // The board is set up here and not in the Make of MergeLogic, because
                // MergeTaskManager, which holds the orders, is made after MergeLogic and has to be
                // there by now.
                MergeLogic.Instance!.InitGame();
                // Comes last, so that producers are given to a board that has already been set up.
                MergeLogic.Instance.GiveMissedProducers();
            },
        },
        new(nameof(PerformanceManager), Span.Map) { Make = PerformanceManager.Clear, Update = PerformanceManager.Update },
        // The map itself is made in several frames, by the state.
        new(nameof(GameMapLogic), Span.Map)
        {
            IsVital = true,
            Update = static () => GameMapLogic.Instance?.Update(),
            Save = static () => GameMapLogic.Instance?.SaveUserData(),
            LevelUp = static () => GameMapLogic.Instance?.NeedTryUnlockNextZone(),
            Drop = static () => GameMapLogic.Instance?.Clear(),
            Entries =
            [
                new(Entry.Place.Board, GameMapLogic.GoToBuilding)
                {
                    // This row has no Make, since the state makes the map; until then its other
                    // callbacks find no Instance and do nothing. Mark has no such test, so it
                    // relies on the map being there whenever the hint is Building.
                    IsShown = static () => UIMergeTop.Current?.Hint == BoardHint.Building,
                    Template = "BuildItem",
                    SitsAt = Entry.Seat.Hint,
                    Mark = static () => $"{GameMapLogic.Instance!.GetCanUpgradeBuildingCount()}",
                },
            ],
        },
        new(nameof(LittleGameManager), Span.Run)
        {
            Make = static () => _ = new LittleGameManager(),
            Update = static () => LittleGameManager.Instance?.Update(),
            Save = static () => LittleGameManager.Instance?.SaveUserData(),
            NewDay = static () => LittleGameManager.Instance?.PerDayLogic(),
            LevelUp = static () => LittleGameManager.Instance?.TryCreateGameCtrl(),
            Bundles = [LittleGameManager.Bundle],
            Entries =
            [
                LittleGameEntry(Entry.Place.MapBottom, HudManager.LittleGameEntry, LittleGameManager.IsOpenAble, static () => LittleGameManager.Instance?.GameCtrl?.EnterGame()),
                LittleGameEntry(Entry.Place.Board, "", static () => UIMergeTop.Current?.Hint == BoardHint.LittleGame && LittleGameManager.IsOpenAble(), LittleGameManager.GoThere),
            ],
        },
        new(nameof(LittleMergeLogic), Span.Map)
        {
            Update = static () => LittleMergeLogic.Instance?.Update(),
            Drop = static () => LittleMergeLogic.Instance?.UnloadGame(showHud: false),
        },
        new(nameof(AllLocalRankingManager), Span.Run)
        {
            Make = static () => _ = new AllLocalRankingManager(),
            Update = static () => AllLocalRankingManager.Instance?.Update(),
            Save = static () => AllLocalRankingManager.Instance?.SaveUserData(),
            LevelUp = static () => AllLocalRankingManager.Instance?.DetectActive(),
            OrderServed = static order => AllLocalRankingManager.Instance?.GetRankingScoreFinishTask()?.OnTaskFinish(order),
            OrderMark = static order => AllLocalRankingManager.Instance?.GetRankingScoreFinishTask()?.GetMark(order),
            Entries = [.. Enum.GetValues<AllLocalRankingManager.EActivityType>().SelectMany(static type => new[] { RankingEntry(Entry.Place.Board, type), RankingEntry(Entry.Place.MapLeft, type) })],
        },
        new(nameof(HudManager), Span.Map)
        {
            Make = static () => _ = new HudManager(),
            Update = static () => HudManager.Instance?.Update(),
            Drop = static () => HudManager.Instance?.Drop(),
        },
        new(nameof(LivePopUps), Span.Map) { Make = LivePopUps.Register, NewDay = LivePopUps.Register },
        new(nameof(ExemptAdsManager), Span.Run) { NewDay = ExemptAdsManager.PerDayLogic, Entries = [AdsCard(Entry.Place.MapRight), AdsCard(Entry.Place.BoardFoot)] },
        new(nameof(UISetting), Span.Run)
        {
            Bundles = ["ui/ui_setting"],
            Entries =
            [
                new(Entry.Place.MapBottom, static () => Windows.Pop<UISetting>())
                {
                    // The settings button depends on no level, manager or bundle, so the player
                    // can reach it at any stage. A waiting reply counts as one reminder, however
                    // many replies there may be.
                    IsShown = static () => true,
                    Template = "m_buttonSetting",
                    Reminders = static () => UISetting.HasReply ? 1 : 0,
                },
            ],
        },
        new(nameof(RateUsManager), Span.Run) { Make = RateUsManager.DetectPopRateUs, LevelUp = RateUsManager.DetectPopRateUs },
        new(nameof(UIDevelop), Span.Run)
        {
            Update = UIDevelop.HearKey,
            Bundles = ["ui/ui_develop"],
            NeedsBundles = static () => GameApp.DevelopMode,
        },
        new(nameof(UIHowToPlay), Span.Run) { Update = UIHowToPlay.ProcessPopHelp },
    ];

    /// <summary>
    /// Called twice while the table is filled, so the choices by place are made once and stay with
    /// each entry. The board gets the template PassEntry and a Draw that hands the card to the
    /// current UIMergeTop; elsewhere the template is ProgressEntry and Draw stays null. Reminders,
    /// Progress and Time use Instance untested and may be asked only when the manager has been
    /// made.
    /// </summary>
    static Entry BattlePassEntry(Entry.Place place) => new(place, static () => Windows.Pop<UIBattlePass>())
    {
        Name = UIMergeTop.PassEntry,
        Template = place == Entry.Place.Board ? "PassEntry" : "ProgressEntry",
        SitsAt = Entry.Seat.Pass,
        IsShown = BattlePassManager.IsActive,
        Icon = static () => "c_battlepass",
        Reminders = static () => BattlePassManager.Instance!.WaittingCollectRewardCount(),
        Progress = static () => BattlePassManager.Instance!.GetLevelProgress(),
        Time = static () => BattlePassManager.Instance!.GetDeltaTime(),
        Draw = place == Entry.Place.Board ? static card => UIMergeTop.Current?.Draw<UIMergeTop.UIBattlePassItem>(card) : null,
    };

    /// <summary>
    /// IsShown asks IsOpenAble first and only then looks at userData through Instance, so
    /// IsOpenAble must be false while there is no manager. The icon follows the bank's level: level
    /// 3 gives "a_pig_pig_3", so each level that can occur needs a picture of that name. On the
    /// board the entry has a Draw and no Progress; on the map it is the other way round.
    /// </summary>
    static Entry PiggyBankEntry(Entry.Place place) => new(place, static () => Windows.Pop<UIPiggyBank>())
    {
        Name = UIMergeTop.PiggyEntry,
        Template = place == Entry.Place.Board ? "PiggyEntry" : "ProgressEntry",
        SitsAt = Entry.Seat.PiggyBank,
        IsShown = static () => PiggyBankManager.IsOpenAble() && PiggyBankManager.Instance!.userData != null,
        Icon = static () => $"a_pig_pig_{PiggyBankManager.Instance!.CurrentLevel}",
        Progress = place == Entry.Place.Board ? null : static () => PiggyBankManager.Instance!.CurProgress,   // the card lets its bar grow
        Time = static () => PiggyBankManager.Instance!.GetTimeString(),
        Draw = place == Entry.Place.Board ? static card => UIMergeTop.Current?.Draw<UIMergeTop.UIPiggyBankItem>(card) : null,
    };

    /// <summary>
    /// The caller supplies the condition and the action, because the map asks only IsOpenAble while
    /// the board also wants its hint. Icon and Mark need a GameCtrl, so isShown must not hold
    /// without one; Time copes, giving an empty text for a missing or finished game. Mark shows the
    /// number of hearts on the board in every case, but on the map only when the game has hearts of
    /// its own: with 4 hearts and a shared energy the board shows "4" and the map nothing.
    /// </summary>
    static Entry LittleGameEntry(Entry.Place place, string name, Func<bool> isShown, Action open) => new(place, open)
    {
        Name = name,
        Template = place == Entry.Place.Board ? "LittleHint" : "LittleItem",
        SitsAt = Entry.Seat.Hint,
        IsShown = isShown,
        Icon = static () => LittleGameManager.Instance!.GameCtrl!.Theme.GetLittleGameIcon(),
        Time = static () => LittleGameManager.Instance!.GameCtrl is { IsOver: false } game ? game.GetCountdownStr() : "",
        Mark = () => place == Entry.Place.Board || HasOwnHearts ? $"{LittleGameManager.Instance!.GameCtrl!.Heart.HeartCount}" : "",
        Draw = place == Entry.Place.Board ? null : static button =>
        {
            // The child is looked up by name in the map's template, so renaming "Hearts" there
            // breaks the next line. The board's entry has no Draw and needs no such child.
            SceneObject hearts = button.Find("Hearts")!;
            // The same test empties Mark on the map, so the heart picture and its number appear
            // and vanish together.
            hearts.SetActive(HasOwnHearts);
            // The picture is set even while the hearts are hidden. It is read from the current
            // game's theme on each draw, so a button that is reused for another game doesn't keep
            // the old heart.
            hearts.Get<Image>()!.SetSprite(LittleGameManager.Instance!.GameCtrl!.Theme.GetHeartIcon());
        },
    };

    /// <summary>The little game doesn't play with the energy of the board.</summary>
    static bool HasOwnHearts => LittleGameManager.Instance!.GameCtrl!.Config.heartType == LittleGameConfig.HeartType.Local;

    /// <summary>
    /// The table calls this twice for each activity type, for the board and for the left of the
    /// map, so a new enum value brings two entries without a new row. IsShown bears a missing
    /// manager or ranking and also hides a ranking the player has wholly won; the other callbacks
    /// bear neither. Progress is the player's share of the score without rounds and 0 with them.
    /// Time counts down the round only when there are rounds and the start is confirmed, otherwise
    /// the whole ranking.
    /// </summary>
    static Entry RankingEntry(Entry.Place place, AllLocalRankingManager.EActivityType type) => new(place, () => Ranking(type).UI.ClickHUD())
    {
        Name = LocalRankingUI.EntryOf(type),
        Template = place == Entry.Place.Board ? "RankingEntry" : "RankingMapEntry",
        SitsAt = Entry.Seat.Ranking,
        IsShown = () => AllLocalRankingManager.Instance?.GetLocalRankingManager(type) is { IsActive: true } ranking && !ranking.IsUserWinAll(),
        Icon = () => Ranking(type).GetSkinImage("icon"),
        Mark = () => Ranking(type).UI.GetMark(),
        Draw = button => Ranking(type).UI.DrawCard(button),
        Progress = () => Ranking(type) is { HasRounds: false } ranking ? ranking.GetScoreProgress(ranking.GetSelf()!.score) : 0,
        Time = () => Ranking(type) is { HasRounds: true, HasConfirmStart: true } ranking ? ranking.GetRoundLeftTime().GetCountdownStr() : Ranking(type).GetLeftTime().GetCountdownStr(),
    };

    /// <summary>
    /// Looks the ranking up on every call and keeps nothing, so entries built with the table still
    /// find a manager made later. It needs AllLocalRankingManager to exist, and the callers use the
    /// result at once, so it suits only callbacks that run after IsShown has held.
    /// </summary>
    static LocalRankingManager Ranking(AllLocalRankingManager.EActivityType type) => AllLocalRankingManager.Instance!.GetLocalRankingManager(type);

    /// <summary>
    /// Gives the gifts one shape of button at the right of the map. A press calls open with false
    /// and drops the bool it returns, so the button doesn't learn whether a window came up. A gift
    /// without a countdown passes a function that returns an empty text, as the starter and novice
    /// gifts do.
    /// </summary>
    static Entry Offer(Func<bool> canBuy, Func<string> icon, Func<string> time, Func<bool, bool> open) => new(Entry.Place.MapRight, () => open(false))
    {
        IsShown = canBuy,
        Icon = icon,
        Time = time,
    };

    /// <summary>
    /// The place decides only the template: FootEntry at the foot of the board, EntryButton
    /// elsewhere. Condition, icon and window are the same for both cards, so they come and go
    /// together.
    /// </summary>
    static Entry AdsCard(Entry.Place place) => new(place, static () => Windows.Pop<UIExemptAdsCard>())
    {
        Template = place == Entry.Place.BoardFoot ? "FootEntry" : "EntryButton",
        IsShown = ExemptAdsManager.IsOpenAble,
        Icon = static () => "way-card",
    };

    /// <summary>
    /// True from LevelsAhead levels below the opening level and at every level above that: a
    /// feature that opens at 10 wants its bundles from level 8 on, and one that opens at 2 or lower
    /// wants them from level 0. It says nothing about whether the feature is open, so IsShown needs
    /// a test of its own. The piggy bank also accepts IsOpenAble, which can ask for its bundle when
    /// the level alone would not.
    /// </summary>
    static bool IsNear(int openLevel) => LocalUser.Current.MergeLevel >= openLevel - LevelsAhead;
}
