/*
 * Runs a started game against scripted ad answers and checks which places show an ad, which of
 * them give a reward and which reason GetResult names when a place is refused. Most tests begin
 * with Start, which sets the clock and the answer, logs in and waits for the ads; ShowAds then
 * opens an ad and Watch closes it. An insert ad also needs EndPauses first, because the pauses
 * after the start and after other ads hold it back. The mode, the settings and the play counts are
 * reached through static members, so the order of steps within a test matters.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.CountDownManager;

namespace Pebblewick.Tests.Sdk;

public class AdPlacesTests
{
    /// <summary>
    /// Compared as a sequence with the settings, so a new place has to be entered here at the same
    /// position. Names that merely end with SkipCD are left out of that comparison, while SkipCD
    /// itself counts.
    /// </summary>
    static readonly string[] s_places =
    [
        "AddHeart", "AddHeartDouble", "OpenGift", "OpenBubble", "SkipCD", "LittleGameAddHeart", "LittleGameOpenGift", "LittleGameOpenBubble", "DailyRewardPack", "RefreshFlashSale", "DailySign",
        "GetInfiniteReward", "GetHotAirBloon", "PuzzleHelp", "LevelAddGrid", "RoomComplete", "LevelUpgrade", "FinishTile", "CloseHeartUI", "VideoTest", "InsertTest",
    ];

    /// <summary>
    /// The clock and the answer are set before the login, so that the login already runs with them.
    /// Without a time the clock stays as it is. The wait at the end is needed because GameApp.Ads
    /// can be null or not yet initialized.
    /// </summary>
    static void Start(TestGame game, DateTime? now = null)
    {
        game.Platform.Clock.UtcNow = now ?? game.Platform.Clock.UtcNow;
        StandIns.Mode = StandIns.Answer.Plays;
        game.Login();
        game.RunUntil(static () => GameApp.Ads is { IsInitialized: true });
    }

    /// <summary>Lets an ad come by itself at once.</summary>
    static void EndPauses(TestGame game, string place)
    {
        AdsPlaySetting.LastShowAdTime = -1000;
        // The place can have a countdown of its own beside the time of the last ad, so both are
        // taken away. The two frames let the managers take this in before a caller asks for an ad.
        CountDownManager.Instance!.RemoveCountDown(place, CountDownType.Local);
        CountDownManager.Instance.StartWork();
        game.Frame(2);
    }

    /// <summary>
    /// Five seconds count as watched to the end, one second as broken off, which costs the reward
    /// of a video but not that of an insert ad. The last second lets the window go before the
    /// caller looks at the outcome.
    /// </summary>
    static void Watch(TestGame game, bool toTheEnd = true)
    {
        game.Seconds(toTheEnd ? 5 : 1);
        game.Tap("UIMockADS/CancelBtn");
        game.Seconds(1);
    }

    [Fact]
    public void Every_place_gives_its_reward_once_or_not_at_all() => Fresh.Game(static game =>
    {
        Start(game);
        // Each little game has one of its own.
        Assert.Equal(s_places, AdsPlaySetting.Instance.logicUnits.Select(static unit => unit.logicPoint).Where(static place => place == "SkipCD" || !place.EndsWith("SkipCD")));
        foreach (AdLogicUnit unit in AdsPlaySetting.Instance.logicUnits)
        {
            bool isInsert = unit.type == AdType.Insert;
            // The fields are the answer, whether the ad is watched to its end, what ShowAds
            // returns and how many rewards follow. ShowAds returns true even for an ad that fails
            // later on; only Empty makes it return false.
            foreach ((StandIns.Answer answer, bool toTheEnd, bool isShown, int rewards) in (ReadOnlySpan<(StandIns.Answer, bool, bool, int)>)
            [
                (StandIns.Answer.Silent, true, true, 0), (StandIns.Answer.Fails, true, true, 0), (StandIns.Answer.Empty, true, false, 0),
                (StandIns.Answer.Plays, false, true, isInsert ? 1 : 0), (StandIns.Answer.Plays, true, true, 1),
            ])
            {
                // Needed before each case, as an ad played in the case before starts the pauses
                // again.
                EndPauses(game, unit.logicPoint);
                StandIns.Mode = answer;
                // Declared inside the loop, so each case has its own counter, and a late callback
                // of an earlier case can't raise it.
                int given = 0;
                GameApp.Ads!.TrackLogicPoint(unit.logicPoint);
                // Place and answer stand on both sides of the comparison only so that a failure
                // names the case.
                Assert.Equal((unit.logicPoint, answer, isShown), (unit.logicPoint, answer, GameApp.Ads!.ShowAds(unit.logicPoint, () => given++)));
                if (answer == StandIns.Answer.Plays)
                    Watch(game, toTheEnd);
                Assert.Equal((unit.logicPoint, answer, toTheEnd, rewards), (unit.logicPoint, answer, toTheEnd, given));
                // No outcome may leave the lock set, not even an ad that brought no reward.
                Assert.False(UIWindowManager.EventLock);
            }
        }
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_reward_that_fails_is_counted_and_the_next_ad_plays() => Fresh.Game(static game =>
    {
        Start(game);
        GameApp.Ads!.TrackLogicPoint("AddHeart");
        GameApp.Ads!.ShowAds("AddHeart", static () => throw new InvalidOperationException("the window is gone"));
        Watch(game);
        // The exception of the reward ends up as one line in the log and doesn't reach the caller.
        Assert.Contains("the window is gone", Assert.Single(game.ErrorLines));
        int given = 0;
        GameApp.Ads!.TrackLogicPoint("AddHeart");
        Assert.True(GameApp.Ads!.ShowAds("AddHeart", () => given++));
        Watch(game);
        // Only the second callback could raise given, so it is 1. The three counters stand at 2,
        // because the ad whose reward threw is counted as well.
        Assert.Equal((1, 2, 2, 2), (given, DB.GetInt("ADS_V_COUNT"), AdsPlaySetting.GetAdPlayData("AddHeart").perDayPlayCount, LocalUser.Current.TotalAdsCount));
    });

    [Fact]
    public void Escape_ends_the_ad_and_not_the_window_that_has_asked_for_it() => Fresh.Game(static game =>
    {
        Start(game);
        game.EnterVillage();
        Windows.Pop<UIShop>();
        game.Seconds(1);
        AdsAdapter.Watch("VideoTest", static () => { });
        game.Seconds(1);
        game.Back();
        game.Seconds(1);
        Assert.False(Windows.IsActive<UIMockADS>());
        // One Back closes the ad alone and isn't handed on to the shop beneath it.
        Assert.IsType<UIShop>(Windows.CurrentPop);
    });

    [Fact]
    public void An_ad_tells_what_becomes_of_it_and_keeps_other_windows_away() => Fresh.Game(static game =>
    {
        Start(game);
        game.EnterVillage();
        List<string> told = [];
        AdsAdapter ads = GameApp.Ads!;
        ads.OnBeforeShowAds += (_, type, place, network) => told.Add($"before {type} {place} {network}");
        ads.OnFailedShowAds += (type, place, reason, network) => told.Add($"failed {type} {place} {reason} {network}");
        // Only picks one of the two callbacks: the list holds no "before" entry afterwards, so no
        // ad was started.
        ads.ShowAdsLogic("VideoTest", () => told.Add("on"), () => told.Add("off"));
        ads.ShowAdsLogic("Nowhere", () => told.Add("on"), () => told.Add("off"));
        Assert.Equal(["on", "off"], told);
        // One usable place in the list is enough, even after an unknown one.
        Assert.True(ads.IsActive(["Nowhere", "VideoTest"]));
        told.Clear();
        ads.TrackLogicPoint("VideoTest");
        StandIns.Mode = StandIns.Answer.Fails;
        AdsAdapter.Watch("VideoTest", () => told.Add("watched"));
        // Both events arrive within the call, before any frame has run, and "watched" is missing
        // because a failed ad gives no reward.
        Assert.Equal(["before Video VideoTest Pebblewick", "failed Video VideoTest StandIn Pebblewick"], told);
        game.Seconds(.5f);
        Assert.Equal("There is no ad right now. Try again later.", game.TextOf("UIGameTips"));

        StandIns.Mode = StandIns.Answer.Plays;
        AdsAdapter.Watch("VideoTest", static () => { });   // the button of the first one is still there
        Assert.Empty(game.ErrorLines);
        game.Seconds(1);
        bool isOpen = false;
        // The condition is always true, so nothing but the open ad can hold this window back. It
        // comes once Watch has closed the ad.
        MapPopManager.Add("News").SetPlace(MapPopManager.PopPlace.AnyWhere).SetCondition(static () => true).SetPop(() => isOpen = true);
        game.Seconds(4);
        Assert.False(isOpen);
        Watch(game);
        game.Seconds(2);
        Assert.True(isOpen);
    });

    /// <summary>What a run leaves on the disk is what the next one finds.</summary>
    static void Play(Dictionary<string, byte[]> disk, string now, int watched, ShowResult then) => Fresh.Game((disk, now, watched, (int)then), static (game, it) =>
    {
        // The disk has to be filled before Start, since the login reads the counts from it.
        game.Platform.Data.CopyFrom(it.disk);
        Start(game, DateTime.Parse(it.now));
        for (int i = 0; i < it.watched; i++)
        {
            GameApp.Ads!.TrackLogicPoint("RefreshFlashSale");
            // Each of these ads must still be allowed; the result after the last one is checked
            // below.
            Assert.True(GameApp.Ads!.ShowAds("RefreshFlashSale"));
            Watch(game);
        }
        Assert.Equal((ShowResult)it.Item4, GameApp.Ads!.GetResult("RefreshFlashSale"));
        // The save is written as by a player who goes, the counts are there already.
        DB.Save();
        game.Platform.Data.CopyTo(it.disk);
    });

    [Fact]
    public void A_day_has_three_new_sales_however_often_the_game_is_started()
    {
        // The first two runs add up to the three of the day, 2 + 1, and a restart at 23:59 finds
        // them still used up. An earlier date doesn't clear the count, but the next day does:
        // three more ads pass before CountErr returns.
        Dictionary<string, byte[]> disk = [];
        Play(disk, "2027-01-04 23:50", watched: 2, ShowResult.Success);
        Play(disk, "2027-01-04 23:58", watched: 1, ShowResult.CountErr);
        Play(disk, "2027-01-04 23:59", watched: 0, ShowResult.CountErr);
        Play(disk, "2027-01-03 09:00", watched: 0, ShowResult.CountErr);   // the clock was set back
        Play(disk, "2027-01-05 00:10", watched: 3, ShowResult.CountErr);
    }

    [Fact]
    public void Limits_of_a_place_hold_in_their_order() => Fresh.Game(static game =>
    {
        Start(game);
        EndPauses(game, "InsertTest");
        AdsAdapter ads = GameApp.Ads!;
        // This and the play data are the objects that the ads themselves look at, so what the loop
        // assigns takes effect at the next GetResult.
        AdLogicUnit place = AdsPlaySetting.Instance.GetUnit("InsertTest")!;
        AdPlayData played = AdsPlaySetting.GetAdPlayData("InsertTest");
        // Nothing has been shown yet, so a limit of one per opening and stage still lets the ad
        // through. A daily count of -1 closes the place altogether.
        foreach ((AdCondition limits, int space, ShowResult result) in (ReadOnlySpan<(AdCondition, int, ShowResult)>)
        [
            (new(), 0, ShowResult.Success),
            (new() { perDayCount = -1 }, 0, ShowResult.CountErr),
            (new() { perOpenCount = 1, perStageCount = 1 }, 0, ShowResult.Success),
            (new() { stageStart = 1 }, 0, ShowResult.LevelErr),
            (new() { stageEnd = 1 }, 0, ShowResult.Success),
            (new() { showSpace = 2 }, 2, ShowResult.SpaceErr),
        ])
        {
            (place.normalCondition, played.space) = (limits, space);
            Assert.Equal(result, ads.GetResult("InsertTest"));
        }
        // The last case is still in force here. The two refused requests use up its space of 2,
        // and after them the place is free again.
        Assert.False(ads.ShowAds("InsertTest"));
        Assert.False(ads.ShowAds("InsertTest"));
        Assert.Equal(ShowResult.Success, ads.GetResult("InsertTest"));

        // None right after the start, nor after one that the player asked for.
        AdsPlaySetting.ExtendInsertAdPlayTime();
        Assert.Equal(ShowResult.CDErr, ads.GetResult("InsertTest"));
        ads.TrackLogicPoint("VideoTest");
        ads.ShowAds("VideoTest");
        Watch(game);
        // The pause binds the insert ad only; a video can be asked for again right after another.
        Assert.Equal((ShowResult.CDErr, ShowResult.Success), (ads.GetResult("InsertTest"), ads.GetResult("VideoTest")));
        ads.TagPurchase();
        EndPauses(game, "InsertTest");
        // The pauses are ended first, so the purchase alone is the reason for the refusal.
        // IsActive stays true, which means it can't tell whether an ad will really come.
        Assert.Equal((true, false), (ads.IsActive("InsertTest"), ads.ShowAds("InsertTest")));
        Assert.Equal(ShowResult.LogicPointNotFound, ads.GetResult("Nowhere"));
    });

    /// <summary>
    /// The first text fits the place and closes it. The second names another logicPoint and the
    /// third breaks off in the middle of the JSON, so both leave the place as it was.
    /// </summary>
    [Theory]
    [InlineData("{\"type\": 2, \"logicPoint\": \"AddHeart\", \"normalCondition\": {\"perDayCount\": -1}}", "CountErr")]
    [InlineData("{\"type\": 2, \"logicPoint\": \"Add_Heart\", \"normalCondition\": {\"watchCD\": 5}}", "Success")]
    [InlineData("{\"type\": 2, \"logic", "Success")]
    public void A_place_is_changed_from_afar_only_by_what_can_be_used(string remote, string result) => Fresh.Game((remote, result), static (game, it) =>
    {
        Start(game);
        RemoteTexts.Set("AddHeart", it.remote);
        Assert.Equal(it.result, GameApp.Ads!.GetResult("AddHeart").ToString());
    });

    [Fact]
    public void Without_services_nobody_sees_ads_and_nothing_is_written() => Fresh.Game(static game =>
    {
        // Start isn't used here, because it would wait for ads that don't exist in this game.
        game.EnterBoard();
        game.Seconds(20);
        // Lifts the player to the opening level, so that a level too low can't be why IsOpenAble
        // is false.
        LocalUser.Current.MergeLevel = ExemptAdsConfig.Instance.openLevel;
        Assert.Null(GameApp.Ads);
        Assert.False(ExemptAdsManager.IsOpenAble());
        GameApp.Instance!.SaveGame(false);
        Assert.DoesNotContain(game.Platform.Data.List(""), static name => name.Contains("events", StringComparison.Ordinal));
        Assert.False(Preferences.Has("TAresource_change") || DB.HasKey("UnlockBook"));
        Assert.Empty(game.ErrorLines);
    });
}
