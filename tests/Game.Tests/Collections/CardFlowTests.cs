/*
 * Drives the windows of the card album through taps, the back button and passing time, and checks
 * which windows come, in what order, and what they leave behind. Start saves a prepared album
 * before the game enters the village, waits until the card season is active and its bundle loaded,
 * and answers the windows that come by themselves. A test then gives packages, opens windows or
 * moves the clock, and compares the names returned by AnswerAll with the expected sequence. Where
 * a window is passed to AnswerAll, the answering stops at it and it stays open. Most tests end by
 * making sure that no error was logged.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.MergeReward;

namespace Pebblewick.Tests.Collections;

/// <summary>The windows of the cards, one after another, as the player meets them.</summary>
public class CardFlowTests
{
    static CardSeasonManager Cards => CardSeasonManager.Instance!;

    /// <summary>From the login to the village, where everything that comes by itself has been answered.</summary>
    /// <param name="isComplete">All cards are there, so that the album opens and stays.</param>
    /// <returns>The windows that came.</returns>
    static List<string> Start(TestGame game, CardSeasonArchive album, bool isComplete = false)
    {
        // The two flags and the album must be stored before EnterVillage, since the season takes
        // up its saved state on the way there.
        album.hasPopOpen = true;
        DB.SetBool("CardSeasonPopUnlock", true);
        ArchiveLoader.Save(nameof(CardSeasonArchive), album);
        CardSettingData.Instance.openLevel = 1;
        game.EnterVillage();
        // Both conditions are needed: an active season alone doesn't mean that the bundle with its
        // windows is there.
        game.RunUntil(static () => Cards.IsActive && GameBundleManager.HasLoaded(CardSeasonManager.Bundle));
        // A complete album stays open by itself, so it is named as the window to stop at;
        // otherwise the answering goes on until nothing is left.
        return game.AnswerAll(isComplete ? Windows.Get<UICardSeason>() : null);
    }

    /// <summary>An album with all cards but some of the first group. The rewards of all other groups were taken.</summary>
    static CardSeasonArchive Album(int missing)
    {
        CardSeasonConfig season = ConfigLoader.Load<CardSeasonConfig>($"{nameof(CardSeasonConfig)}_{CardSeasonManager.GetActiveSeasonDate()!.Value.SeasonId}")!;
        // With missing = 1 the first group lacks its first card and is unclaimed, while the others
        // have each card once and are claimed. With missing = 0 the first group is claimed too, so
        // no group reward is pending.
        return new()
        {
            cardGroups = [.. season.cardGroups.Select((group, index) => new CardSeasonArchive.CardGroup
            {
                groupId = group.groupId, claimed = index > 0 || missing == 0,
                cards = [.. group.cards.Skip(index == 0 ? missing : 0).Select(static card => new CardSeasonArchive.CardItem { cardId = card.cardId, count = 1 })],
            })],
        };
    }

    [Fact]
    public void The_last_card_is_celebrated_before_the_next_package() => Fresh.Game(static game =>
    {
        game.Login();
        Assert.Empty(Start(game, Album(missing: 1)));
        // Two packages come as one reward. The first is expected to bring the missing card, which
        // puts the celebration of the group between them.
        GameRewardManager.Instance!.Append(new() { type = RewardType.CardPackage, cardPackageId = 5, count = 2 }, "Test").Show(UIWindowManager.WindowMode.Pop);
        UICardSeason album = Windows.Get<UICardSeason>();
        Assert.Equal([nameof(UINewItem), nameof(UICardPackage), nameof(UICardGroupFinish), nameof(UICardPackage), nameof(UINewItem)], game.AnswerAll(album));
        Assert.True(album.Activite);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// The same reward shown in Normal mode. The windows are tapped by hand here, because the order
    /// and the single end call have to hold without AnswerAll.
    /// </summary>
    [Fact]
    public void Packages_that_come_beside_other_windows_end_like_those_before_them() => Fresh.Game(static game =>
    {
        game.Login();
        Assert.Empty(Start(game, Album(missing: 1)));
        int ends = 0;
        GameRewardManager.Instance!.Append(new() { type = RewardType.CardPackage, cardPackageId = 5, count = 2 }, "Test").OnAllComplete(() => ends++)
            .Show(UIWindowManager.WindowMode.Normal);
        game.Seconds(1);
        game.Tap("UINewItem/Board");
        game.Seconds(1);
        List<string> windows = [];
        // Once a second the test taps a fixed point while some active window keeps others out. The
        // limit of 60 rounds ends the loop if a window never closes, and the comparison below then
        // fails.
        for (int i = 0; i < 60 && UIWindowManager.Instance!.GetUIWindows().FirstOrDefault(static window => window is { Activite: true, KeepsOthersOut: true }) is { } window; i++)
        {
            // A window that needs several taps is noted once. The package window appears twice in
            // the result because the finished group lies between.
            if (windows.LastOrDefault() != window.Name)
                windows.Add(window.Name);
            game.Tap(new System.Numerics.Vector2(540, 300));
            game.Seconds(1);
        }
        Assert.Equal([nameof(UICardPackage), nameof(UICardGroupFinish), nameof(UICardPackage), nameof(UINewItem)], windows);
        // The callback belongs to the whole reward, so two packages still give one call.
        Assert.Equal(1, ends);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_package_falls_into_its_window() => Fresh.Game(static game =>
    {
        game.Login();
        Assert.Empty(Start(game, Album(missing: 1)));
        // Goes straight to the manager, so no UINewItem stands before the package window.
        Cards.AddCardPackage(new() { type = RewardType.CardPackage, cardPackageId = 5 }, "Test");
        Windows.Pop<UICardPackage>();
        game.Frame();
        Transform package = game.Find("UICardPackage/m_panelPackage").Transform;
        // The height is taken after a single frame, while the fall has just begun, and compared 2
        // seconds later.
        float above = package.Position.Y;
        game.Seconds(2);
        Assert.True(package.Position.Y < above);
    });

    [Fact]
    public void A_package_that_opens_while_the_map_goes_goes_with_it() => Fresh.Game(static game =>
    {
        game.Login();
        Assert.Empty(Start(game, Album(missing: 1)));
        GameRewardManager.Instance!.Append(new() { type = RewardType.CardPackage, cardPackageId = 5 }, "Test").Show(UIWindowManager.WindowMode.Pop);
        game.Seconds(1);
        game.Tap("UINewItem/Board");
        game.Seconds(2);
        game.Tap(new System.Numerics.Vector2(540, 300));
        // A tenth of a second after the tap the opening is still under way, and that is when the
        // map is reloaded. Waiting longer would miss the case.
        game.Seconds(.1f);
        GameApp.Instance!.ReloadState(new MapState(1, MapState.LoadingType.ReloadMap));
        game.Seconds(6);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_help_turns_its_pages_and_closes_behind_the_last() => Fresh.Game(static game =>
    {
        game.Login();
        Start(game, Album(missing: 1));
        Windows.Pop<UICardHelp>();
        game.Seconds(1);
        // The window must still be active before each of the three presses, so the first two turn
        // pages and the third closes it.
        for (int page = 0; page < 3; page++)
        {
            Assert.True(Windows.IsActive<UICardHelp>());
            game.Back();
            game.Seconds(1);
        }
        Assert.Null(Windows.CurrentPop);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_complete_album_stays_open_until_it_begins_anew() => Fresh.Game(static game =>
    {
        game.Login();
        CardSeasonArchive album = Album(missing: 0);
        (album.claimed, album.overStar) = (true, 7);
        Assert.Empty(Start(game, album, isComplete: true));
        // ButtonClose keeps the full album, ButtonCenter begins it anew. The one flag covers both
        // the open window and the pending restart, and the 7 stars survive either answer.
        foreach ((string answer, bool stays) in new[] { ("ButtonClose", true), ("ButtonCenter", false) })
        {
            game.Seconds(1);
            game.Back();
            game.Seconds(1);
            game.Tap("UIMessageBox/" + answer);
            game.Seconds(1);
            Assert.Equal((stays, stays, 7), (Windows.IsActive<UICardSeason>(), Cards.NeedRestartSeason, Cards.GetStarCount()));
        }
        Assert.Equal(0, Cards.GetSeasonProgress().Owned);
        Assert.Empty(game.ErrorLines);
    });

    /// <param name="another">Whether another window takes the place of the notice.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Packages_open_before_their_season_ends(bool another) => Fresh.Game(another, static (game, another) =>
    {
        game.Login();
        Assert.Empty(Start(game, new()));
        string season = Cards.GetSeasonName();
        // Duration is in days and the clock advances in seconds, so this passes the end of the
        // season from wherever in it the test began.
        game.Platform.Clock.Advance(CardSettingData.Instance.duration * 24 * 3600);
        // The packages are added when the season is already over, and must still be opened before
        // the notice.
        Cards.AddCardPackage(new() { type = RewardType.CardPackage, cardPackageId = 3, count = 2 }, "Test");
        UICardSeasonEnd notice = Windows.Get<UICardSeasonEnd>();
        Assert.Equal([nameof(UICardPackage)], game.AnswerAll(notice));
        // The old season is still in place while its notice is open, so the cards from the
        // packages count in it.
        Assert.True(notice.Activite && Cards.GetSeasonProgress().Owned > 0);
        if (another)
            Windows.Pop<UICardHelp>();
        // Even if the help replaces the notice, the new season starts once that window has been
        // answered.
        Assert.Equal([another ? nameof(UICardHelp) : nameof(UICardSeasonEnd), nameof(UICardSeasonStart)], game.AnswerAll());
        Assert.NotEqual(season, Cards.GetSeasonName());
        Assert.Equal(0, Cards.GetSeasonProgress().Owned);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>Or whoever plays for ten minutes a day would get no new season for weeks.</summary>
    [Fact]
    public void However_many_windows_come_each_day_a_season_ends_on_its_day() => Fresh.Game(static game =>
    {
        game.Login();
        Assert.Empty(Start(game, new()));
        // Two more windows that are ready at any time, since their condition is constant. The
        // season end has to come in the same run all the same.
        foreach (string name in (string[])["First", "Second"])
            MapPopManager.Add(name).SetOrder(1).SetCondition(static () => true).SetPop(static () => Windows.Pop<UICardHelp>());
        game.Platform.Clock.Advance(CardSettingData.Instance.duration * 24 * 3600);
        Assert.Equal([nameof(UICardHelp), nameof(UICardSeasonEnd), nameof(UICardSeasonStart)], game.AnswerAll());
    });

    [Fact]
    public void A_chest_is_paid_once_and_brings_its_package_to_the_album() => Fresh.Game(static game =>
    {
        game.Login();
        // The chest costs 250 stars: 510 are enough for two of them, so paying twice would leave
        // 10 instead of the 260 expected below.
        Assert.Empty(Start(game, new() { overStar = 510 }));
        Windows.Pop<UICardSeason>();
        game.Seconds(1);
        game.Tap("UICardSeason/m_buttonBox");
        game.Seconds(1);
        Assert.Empty(Aim.At("UICardStar/m_panelTip"));
        game.Tap("UICardStar/m_box_3/m_buttonIcon");   // tells what is in it, until the next touch
        Assert.Single(Aim.At("UICardStar/m_panelTip"));
        game.Seconds(1);
        game.Tap("UICardStar/m_box_3/m_buttonEnable");
        Assert.Empty(Aim.At("UICardStar/m_panelTip"));
        // The second tap on the same button must neither pay nor give anything.
        game.Tap("UICardStar/m_box_3/m_buttonEnable");
        Assert.Equal(260, Cards.GetStarCount());
        Assert.Equal([nameof(UINewItem), nameof(UICardPackage)], game.AnswerAll());
        // The album is opened afresh, so its texts must show the state after the package, and are
        // compared with what the manager reports.
        Windows.Pop<UICardSeason>();
        game.Seconds(1);
        (int owned, int all) = Cards.GetSeasonProgress();
        Assert.Equal(($"{owned}/{all}", $"{Cards.GetStarCount()}"), (game.TextOf("UICardSeason/SeasonProgressBG/m_textProcess"), game.TextOf("UICardSeason/m_textStar")));
        Assert.NotEqual(0, owned);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Cards_are_new_until_their_page_is_turned() => Fresh.Game(static game =>
    {
        game.Login();
        CardSeasonArchive album = Album(missing: 1);
        // Marks one owned card as new. It belongs to the first group, whose page is opened below
        // with index 0.
        album.cardGroups[0].cards[0].state = CardSeasonArchive.CardState.New;
        Assert.Empty(Start(game, album));
        Windows.Pop<UICardGroup>(static window => window.SetIndex(0));
        game.Seconds(1);
        // The mark on the page and the reminder count are separate results of the same state, so
        // both are checked.
        Assert.Equal((1, 1), (Marks(), Cards.GetRemindCount()));
        game.Tap("UICardGroup/m_buttonRight");
        game.Seconds(1);
        Assert.Equal(0, Cards.GetRemindCount());
        // Landscape, then a tall portrait: a new layout must not throw the player back to the
        // first page.
        foreach ((int width, int height) in new[] { (1920, 1080), (1080, 2400) })
        {
            game.Resize(width, height);
            Assert.StartsWith("2/", game.TextOf("UICardGroup/m_textPage"));
        }
        game.Tap("UICardGroup/m_buttonLeft");
        game.Seconds(1);
        // Back on the first page the mark is gone, because turning the page has used it up.
        Assert.Equal(0, Marks());
        game.Tap(new System.Numerics.Vector2(540, 620));   // beside the cards
        game.Seconds(1);
        Assert.Null(Windows.CurrentPop);

        static int Marks() => Aim.At("UICardGroup/m_imageNew").Count;
    });
}
