/*
 * Checks what the game reports about itself by reading the written event log as text, and tests
 * the event queue and the fetching of flags along the way. Most tests choose the answering mode
 * before the login, play a little and then call Told, which empties the queue and returns the
 * whole log. They look for pieces of JSON in it, so the order and spelling of the fields are part
 * of what is checked. The queue and the sorting of players are also tested directly, without a
 * login.
 */
using System.Text;
using System.Text.RegularExpressions;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Sdk;

public class ReportTests
{
    /// <summary>What has reached the file of the stand-in.</summary>
    static string Told(TestGame game)
    {
        // Events are written apart from the frames, so the queue has to be emptied before reading
        // or the latest ones could be missing. More events can be sent after it, and a test may
        // call this repeatedly.
        OutsideServices.Reports!.Finish(TimeSpan.FromSeconds(5));
        return Encoding.UTF8.GetString(game.Platform.Data.Read("events.log"));
    }

    [Fact]
    public void Events_reach_the_file_with_their_names_and_values() => Fresh.Game(static game =>
    {
        StandIns.Mode = StandIns.Answer.Plays;
        // Has to lie on the disk before the game starts, as the flags are fetched from it on the
        // way in.
        game.Platform.Data.Write("remote.json", """{"Whole": "15", "Long": "5000000000", "Text": "1.5", "None": ""}"""u8);
        game.EnterBoard();
        game.Seconds(2);
        ShuShuSDK.Track_bp_progress("Normal", 3);
        // Six merges are tried, but the reports stop at the fourth, so "times" never reaches 5.
        for (int i = 0; i < 6; i++)
            ShuShuSDK.Track_first_merge();
        // The sum is held back until it reaches the limit of 9: 4 and 8 send nothing, and the
        // third call sends 12.
        AnalyticsManager.LogSumEvent<AnalyticsGA>("Sum", 4, 9);
        game.Seconds(1);
        AnalyticsManager.LogSumEvent<AnalyticsGA>("Sum", 4, 9);
        game.Seconds(1);
        Assert.DoesNotContain("\"Sum\"", Told(game));
        AnalyticsManager.LogSumEvent<AnalyticsGA>("Sum", 4, 9);
        // A true value arrives as 1 under the name LT and not under its own key.
        AnalyticsManager.LogEvent<AnalyticsFirebase>("Kinds", new Dictionary<string, object?> { ["whole"] = 1, ["yes"] = true });
        game.Seconds(1);
        string told = Told(game);
        foreach (string part in (ReadOnlySpan<string>)
        [
            "FirstLoadTime:StartState:", "\"event\":\"register\"", "\"event\":\"login\"", "\"is_first\":true", "\"event\":\"first_enter_map\"", "\"event\":\"first_click_enter\"", "\"event\":\"Unlock_book\"",
            "\"bp_progress_type\":\"Normal\",\"progress_num\":3,\"curr_level\":1", "\"times\":4", "\"event\":\"Sum\",\"values\":{\"value\":12.0}", "\"event\":\"Kinds\",\"values\":{\"whole\":1,\"LT\":1}",
        ])
            Assert.Contains(part, told);
        Assert.DoesNotContain("\"times\":5", told);
        // 5000000000 doesn't fit an int and is read as text. An empty flag counts as absent, so
        // the default 7 comes back.
        Assert.Equal((15, "5000000000", "1.5", 7), (CloudFlag.GetInt("Whole"), CloudFlag.GetString("Long"), CloudFlag.GetString("Text"), CloudFlag.GetInt("None", 7)));
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData(false, 40)]
    [InlineData(true, 0)]
    public void Reports_belong_to_the_level_and_the_time_in_which_things_happened(bool isMinimized, int minutes) => Fresh.Game((isMinimized, minutes), static (game, given) =>
    {
        StandIns.Mode = StandIns.Answer.Plays;
        game.EnterBoard();
        game.Seconds(2);
        // Happens at level 1, and the experience added next lifts the player to level 2. The log
        // is read only after that, so the first report must have kept the level of its own moment.
        LocalUser.Current.AddDiamond(5, "Found");
        LocalUser.Current.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(1), "Test", refresh: false);
        if (given.isMinimized)
            game.Platform.Input.Add(new(InputKind.Pause));
        // The pause has to be handled before the clock jumps, or the 40 minutes would count as
        // played.
        game.Frame();
        game.Platform.Clock.Advance(40 * 60);
        // Ends the session, which sends the logout with its duration.
        game.Host.Quit();
        string[] lines = Told(game).Split('\n');
        Assert.Contains("\"curr_level\":1,", lines.Single(static line => line.Contains("\"change_reason\":\"Found\"")));
        Assert.Contains("\"curr_level\":2,", lines.Single(static line => line.Contains("\"event\":\"level_up\"")));
        Match played = Regex.Match(lines.Single(static line => line.Contains("\"event\":\"logout\"")), "\"#duration\":(\\d+)");
        // The duration is in seconds. Whole division drops the few seconds of real play, leaving
        // 40 or 0 minutes.
        Assert.Equal(given.minutes, int.Parse(played.Groups[1].Value) / 60);
    });

    [Theory]
    [InlineData(null, 120)]
    [InlineData(37, 37)]
    public void A_login_tells_the_energy_that_the_player_has(int? stored, int told) => Fresh.Game((stored, told), static (game, it) =>
    {
        StandIns.Mode = StandIns.Answer.Plays;
        // Stored before the login, which reads it. With nothing stored a new player has 120.
        if (it.stored is { } count)
            DB.SetInt("HeartCount", count);
        game.Login();
        game.Seconds(5);
        string told = Told(game);
        Assert.Contains($"\"power\":{it.told},", told);
        // More than one line can name the login, so the start of its values picks the right one.
        // Single also fails if that one is sent twice.
        Assert.Contains($"\"curr_energy\":{it.told},", told.Split('\n').Single(static line => line.Contains("\"event\":\"login\",\"values\":{\"last")));
    });

    [Fact]
    public void The_log_of_developers_and_the_crash_report_name_nobody() => Fresh.Game(static game =>
    {
        StandIns.Mode = StandIns.Answer.Plays;
        game.EnterBoard();
        game.Seconds(2);
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        // The details are logged only with these switches set, and without them the search for the
        // nickname below would prove nothing.
        DebugSwitch.Instance.ShowThinkAnalyticsLog = GameApp.DevelopMode = true;
        GameDebug.CloseLog = false;
        LocalUser.Current.SetNickName("Robin Hill");
        ShuShuSDK.UserSetOnce(new() { ["device_id"] = GameApp.GetDeviceId(), ["first"] = 1 });
        ShuShuSDK.Track_SignDay(4);
        AnalyticsManager.LogEvent<AnalyticsGA>("Dumped", 2.5);
        game.Seconds(1);
        string[] lines = [.. game.Platform.Lines(Engine.LogLevel.Info)];
        // Number and name are masked, while the harmless values beside them stay readable.
        foreach (string part in (ReadOnlySpan<string>)["sign_day ## day: 4, ", "device_id: ***, first: 1, ", "player_name: ***, ", "<EventDump_AnalyticsGA>"])
            Assert.Contains(lines, line => line.Contains(part));
        Assert.Contains(lines, static line => line.Contains(" eventName|Dumped Dumped:2.5"));
        Assert.DoesNotContain(lines, static line => line.Contains("Robin Hill"));

        BuglySDK.TellCrash(new IOException($"{home}/save.db is busy"));
        string crash = Told(game).Split('\n').Single(static line => line.Contains("\"Crash\""));
        Assert.Contains($"\"user\":\"{GameApp.GetDeviceId()}\",\"develop\":false", crash);
        // The home folder is shortened to ~, since its path usually holds the name of the user.
        Assert.Contains("~/save.db is busy", crash);
        Assert.DoesNotContain(home, crash);
    });

    [Fact]
    public void Flags_that_did_not_come_are_fetched_again_when_it_makes_sense() => Fresh.Game(static game =>
    {
        int calls = 0;
        StandIns.Mode = StandIns.Answer.Plays;
        // Replaced before the login so that the first fetch already uses it; the other services
        // stay as they were.
        OutsideServices.Current = OutsideServices.Current! with
        {
            // Throws at the first call itself instead of returning a failed task. Later calls
            // deliver Speed.
            FetchFlags = () => calls++ == 0 ? throw new IOException("There is no network.") : Task.FromResult(new Dictionary<string, string> { ["Speed"] = "3" }),
        };
        game.Login();
        FireBaseFlag flags = GameSDKManager.Prepare<FireBaseFlag>();
        game.RunUntil(() => calls == 1);
        bool isConnected = false;
        flags.SetLoadCondition(() => isConnected);
        // Without a connection no second call is made, however long it waits. After connecting it
        // doesn't come at once either: there is none after 29 seconds, but one within the next
        // two.
        game.Seconds(40);
        isConnected = true;
        game.Seconds(29);
        Assert.Equal((1, 7), (calls, CloudFlag.GetInt("Speed", 7)));
        game.Seconds(2);
        Assert.Equal((2, 3, true), (calls, CloudFlag.GetInt("Speed", 7), flags.IsInitialized));
        FireBaseFlag.ClearCache();
        Assert.Equal(7, CloudFlag.GetInt("Speed", 7));
    });

    /// <summary>Fails at first, and then hangs until the test is over.</summary>
    sealed class BadSink : IEventSink
    {
        public ManualResetEventSlim Over { get; } = new();
        public int Calls { get; private set; }

        public void Write(string line)
        {
            // Calls 1 and 2 throw and the third blocks. Once Over is set it stays set, so all
            // later calls return at once.
            if (++Calls < 3)
                throw new IOException("The disk is full.");
            Over.Wait();
        }
    }

    [Fact]
    public void A_sink_that_fails_or_hangs_holds_up_no_frame() => Fresh.Game(static game =>
    {
        var sink = new BadSink();
        var queue = new EventQueue(sink);
        for (int i = 0; i < 20_000; i++)
            queue.Send("Test", "Event");
        // Reaching the third call shows that two exceptions didn't end the sender.
        SpinWait.SpinUntil(() => sink.Calls == 3, TimeSpan.FromSeconds(10));
        Assert.Equal(3, sink.Calls);   // the sender came this far, though the sink hangs
        sink.Over.Set();
        queue.Finish(TimeSpan.FromSeconds(10));
        // Events may be lost while the sink hangs, but at least half of the 20,000 have to be
        // tried.
        Assert.InRange(sink.Calls, 10_000, 20_000);
    });

    /// <summary>
    /// Blanks around the source don't matter: " Facebook Ads " still gives Facebook.
    /// </summary>
    [Theory]
    [InlineData("organic", "", "Organic")]
    [InlineData("Organic", "Organic", "Other")]
    [InlineData("Non-organic", " Facebook Ads ", "Facebook")]
    public void Players_are_sorted_by_where_they_come_from(string status, string source, string dimension) =>
        Assert.Equal(dimension, AnalyticsGA.GetDimension(status, source));

    [Fact]
    public void The_first_package_of_cards_is_told_as_what_it_looks_like() => Fresh.Game(static game =>
    {
        StandIns.Mode = StandIns.Answer.Plays;
        game.EnterBoard();
        game.Seconds(2);
        int season = CardSeasonManager.GetActiveSeasonDate()!.Value.SeasonId;
        int first = ConfigLoader.Load<CardSeasonConfig>($"{nameof(CardSeasonConfig)}_{season}")!.ftuePackage.ftuePackageId;
        // Saved before the opening level is lowered, so that the season finds these two packages
        // when it becomes active.
        ArchiveLoader.Save(nameof(CardSeasonArchive), new CardSeasonArchive { cardPackages = [first, 4] });
        CardSettingData.Instance.openLevel = 1;
        game.RunUntil(static () => CardSeasonManager.Instance!.IsActive);
        List<int> looks = [];
        for (int i = 0; i < 2; i++)
        {
            CardSeasonManager.Instance!.OpenCardPackage(out CardSeasonConfig.CardPackage? package);
            looks.Add(package!.packageId);
        }
        // The first package is exchanged for another when opened, and the report must name that
        // other one. Package 4 goes through unchanged.
        Assert.NotEqual(first, looks[0]);
        game.Seconds(1);
        string[] told = [.. Told(game).Split('\n').Where(static line => line.Contains("\"card_open_package\""))];
        Assert.Equal(2, told.Length);
        Assert.Contains($"\"packageId\":{looks[0]}", told[0]);
        Assert.Contains("\"packageId\":4", told[1]);
    });
}
