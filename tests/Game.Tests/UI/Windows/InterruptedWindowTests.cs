/*
 * Runs each case of s_cases in two ways: the map is switched under the open window, or a button of
 * the resource panel is tapped while it is open. Open plays the game up to the point where the
 * window is on top, and HasCome tells whether the results of closing it have arrived. The test
 * then answers what else comes up until that holds, no window is open and no performance is left.
 * The Enter methods bring the player to the state that a case starts from.
 */
using Pebblewick.TestHost;
using static Pebblewick.AllLocalRankingManager;

namespace Pebblewick.Tests.UI;

/// <summary>Windows for whose end somebody waits, or that bring something when they are closed. Here the player doesn't close them.</summary>
public class InterruptedWindowTests
{
    /// <param name="Open">Opens it as the game does.</param>
    /// <param name="HasCome">Whether all has come of it that comes of closing it.</param>
    sealed record Case(Action<TestGame> Open, Func<bool> HasCome);

    static readonly Dictionary<string, Case> s_cases = new()
    {
        ["catch of a little game"] = new(
            static game =>
            {
                EnterLittleGame(game, "Fishing");
                // Plays on until there is a performance, which the wait for the window below
                // builds on.
                while (!PerformanceManager.HasPerformance())
                    game.PlayLittleGame();
                Await<UICollectItemGenerate>(game);
            },
            static () => true),
        ["settlement of a little game"] = new(
            static game =>
            {
                EnterLittleGame(game, "Forest");
                while (LittleGameManager.Instance!.GameCtrl!.GetSettlementRewards().Count == 0)
                    game.PlayLittleGame();
                game.LookOn();
                // Moves the clock on by the hours that the little game has left, so that leaving
                // it brings the settlement.
                game.Platform.Clock.Advance(LittleGamePlayer.HoursLeft * 3600);
                game.LeaveLittleGame();
                Await<UILittleGameSettlement>(game);
            },
            static () => LittleGameManager.Instance!.GameCtrl is not { IsOver: true }),
        ["stage that is won"] = new(
            static game =>
            {
                EnterWithPets(game);
                game.OpenBoard();
                Assert.True(TileMatchManager.Instance!.EnterGame());
                game.RunUntil(static () => TavroLogic.Instance is { IsPlaying: true });
                // Sets the flow to its end state instead of playing the stage through.
                TavroLogic.Instance!.SetGameFlow(TavroLogic.TGameFlow.EGameState_End);
                Await<UIStageFinish>(game);
            },
            static () => !TileMatchManager.Instance!.IsPlaying),
        ["new pet"] = new(
            static game =>
            {
                EnterWithPets(game);
                PetManager.Instance!.AddPetExp(10_000);
                LocalUser.Current.AddMergeExp(2000, "Test", refresh: false);   // to where the second one lives
                Await<UINewPet>(game);
            },
            static () => PetManager.Instance!.GetPetSelected() == 2),
        ["welcome gift"] = new(
            static game =>
            {
                game.Login(hasOffers: true);
                LocalUser.Current.MergeLevel = 12;
                // Ten days back is long enough for CheckReturnGift to give something. The case is
                // over once no gift is left, the hearts stand above their maximum and item 2200 is
                // among the reward items.
                DB.SetInt("ReturnGiftDay", GameApp.Today - 10);
                ReturnGiftManager.CheckReturnGift();
                game.EnterVillage();
                Await<UIReturnGift>(game);
            },
            static () => ReturnGiftManager.GetGiftRewards().Length == 0 && HeartManager.heartCount > HeartManager.MaxCount
                && MergeLogic.Instance?.userMergeData.rewardItems.Exists(static item => item.mergeId == 2200) == true),
        ["level of a ranking"] = new(
            static game =>
            {
                EnterRanking(game, EActivityType.A1).AddScore(1000);
                Await<UILocalRankingA1>(game);
            },
            static () => Ranking(EActivityType.A1).GetCurrentLevel() == 1),
        ["chest of a ranking"] = new(
            static game =>
            {
                EnterRanking(game, EActivityType.B2).AddScore(1000);
                game.RunUntil(static () => Windows.CurrentPop is UILocalRankingReward, 120);
            },
            static () => Ranking(EActivityType.B2).GetCurrentLevel() == 1),
    };

    /// <summary>
    /// The data hold only the key and a bool, and the test looks the case up by its key. Seven
    /// cases in two ways make 14 runs.
    /// </summary>
    public static MatrixTheoryData<string, bool> Cases => new(s_cases.Keys, [false, true]);

    static LocalRankingManager Ranking(EActivityType format) => AllLocalRankingManager.Instance!.GetLocalRankingManager(format);

    [Theory]
    [MemberData(nameof(Cases))]
    public void Nobody_waits_for_ever_and_nothing_is_lost(string window, bool mapGoes) => Fresh.Game((window, mapGoes), static (game, it) =>
    {
        Case interrupted = s_cases[it.window];
        interrupted.Open(game);
        // Open has to leave a window on top, or there is no name to compare and the test stops
        // here.
        string open = Windows.CurrentPop!.Name;
        if (it.mapGoes)
        {
            GameApp.Instance!.ReloadState(new MapState(2, MapState.LoadingType.SwitchMap));
            // Right after ReloadState the old village could still count as ready, so two frames
            // pass before the question is put.
            game.Frame(2);
            game.RunUntil(GameWays.IsVillageReady);
        }
        else
        {
            game.Seconds(.5f);
            game.Tap("UIResPanel/ButtonDiamond");
            game.Frame();
            Assert.NotEqual(open, Windows.CurrentPop?.Name);
        }
        game.AnswerUntil(() => interrupted.HasCome() && Windows.CurrentPop == null && !PerformanceManager.HasPerformance());
        Assert.False(GameRewardManager.Instance!.HasReward);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// Answers what comes up until a T is on top, and leaves that one open for the caller.
    /// </summary>
    static void Await<T>(TestGame game) where T : UIWindowManager.UIWindow => game.AnswerUntil(static () => Windows.CurrentPop is T);

    static void EnterLittleGame(TestGame game, string name)
    {
        game.EnterLittleGame(name);
        // The cases play in a loop until something comes of it, so they are given 500 hearts
        // first.
        LittleGameManager.Instance!.GameCtrl!.Heart.AddHeart(500, "Test", refresh: true);
    }

    static void EnterWithPets(TestGame game)
    {
        game.Login(hasOffers: true);
        LittleGameSettingData.Instance.configs.Clear();
        LocalUser.Current.MergeLevel = PetConfig.Instance.openLevel;
        game.EnterVillage();
        // DetectActive brings up the window of a new pet, so the bundles are awaited before it is
        // called.
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_tilematch") && GameBundleManager.HasLoaded("ui/ui_pet"), 30);
        PetManager.Instance!.DetectActive();
        // The window of the first pet is answered here, so the "new pet" case meets the next one
        // and expects pet 2 to be selected in the end.
        Await<UINewPet>(game);
        game.AnswerAll();
    }

    /// <summary>To a player to whom a ranking of this format opens today.</summary>
    static LocalRankingManager EnterRanking(TestGame game, EActivityType format)
    {
        game.Login(hasEvents: true);
        LocalRankingSettingData.RankingSkinConfig skin = LocalRankingSettingData.Instance.rankingSkins.First(skin => skin.activityType == format);
        (skin.openDayOfWeek, skin.openLevel) = (GameApp.CalendarTime.DayOfWeek, 20);
        // Leaves this ranking as the only one, open today and from level 20, the level that the
        // player gets on the next line, so no other ranking can put its window in the way.
        LocalRankingSettingData.Instance.rankingSkins = [skin];
        LocalUser.Current.MergeLevel = 20;
        game.EnterVillage();
        LocalRankingManager ranking = Ranking(format);
        // Waits until the ranking has started and its opening window has been shown, so that this
        // one isn't mistaken for the window that AddScore brings.
        game.AnswerUntil(() => ranking is { IsActive: true, HasConfirmStart: true, CurrentData.hasPopUpStart: true });
        game.AnswerAll();
        return ranking;
    }
}
