/*
 * Checks the way from the first scene to the village, above all when something on it is damaged,
 * missing, held by another program or newer than the game. A test first prepares the package, the
 * player's data or the network, then loads a scene or logs in, and runs frames until the expected
 * state or screen appears. What the game can't do without leads to the StartFailed screen; other
 * damage is told or logged, and the game goes on. Where the save matters, its raw bytes are read
 * from the platform, which shows what is really stored.
 */
using System.IO.Compression;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Shell;

public class StartTests
{
    [Fact]
    public void The_game_reaches_its_first_state_on_the_real_content() => Fresh.Game(static game =>
    {
        game.Host.Scene.Load("Start");
        game.RunUntil(static () => GameApp.Instance?.CurentState is StartState { IsComplete: true }, seconds: 1);
        // The loading screen gets two seconds to go away after the state is complete.
        game.Seconds(2);
        Assert.Null(SceneObject.FindActive("UIMainLoading"));
        Assert.Equal("1.0.0", GameApp.Version);
        Assert.NotNull(MergeAppSettingData.Instance);
        // A looping voice shows that sound has started and goes on by itself.
        Assert.Contains(game.Platform.Audio.Playing, static voice => voice.Loop);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_game_speaks_the_language_of_the_device_and_finds_back_to_English() => Fresh.Game(static game =>
    {
        // Set before the scene loads, because the language is chosen during the start.
        game.Platform.Device.Language = "de";
        game.Host.Scene.Load("Start");
        game.RunUntil(static () => GameApp.Instance?.CurentState is StartState { IsComplete: true });
        Assert.Equal("Abbrechen", LocalizationManager.GetLocalizationStr("UI_Btn_Cancel"));

        LocalizationManager.CurLanguage = GameLanguage.English;
        // Changing CurLanguage alone isn't enough, the texts have to be loaded too. The load goes
        // on while the game runs, so frames are run until its task has ended.
        Task load = LocalizationManager.Load();
        game.RunUntil(() => load.IsCompleted);
        Assert.Equal("Cancel", LocalizationManager.GetLocalizationStr("UI_Btn_Cancel"));
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData("BundleReleaseManifest.json")]
    [InlineData("bundles/datas/gamedatas")]
    [InlineData("bundles/ui/ui_common")]
    public void A_damaged_package_is_told_instead_of_loading_for_ever(string file) => Fresh.Game(file, static (game, file) =>
    {
        game.Platform.Package.Write(file, "damaged"u8);
        game.Host.Scene.Load("Start");
        // Waiting for the screen is itself the check: a game that went on loading would never show
        // it, and RunUntil would not be satisfied.
        game.RunUntil(static () => SceneObject.FindActive("StartFailed") != null);
        Assert.Contains("install it again", game.TextOf("StartFailed"));
        Assert.NotEmpty(game.ErrorLines);
    });

    [Fact]
    public void Damaged_settings_of_single_installs_are_told_and_left_out() => Fresh.Game(static game =>
    {
        // Three kinds of damage: JSON that breaks off, valid JSON that is a list instead of an
        // object, and text that is no JSON at all. Login has to succeed with all of them, and each
        // gives one error line.
        game.Platform.Data.Write("backend.json", "{\"url\": "u8);
        game.Platform.Data.Write("support.json", "[]"u8);
        game.Platform.Package.Write("developer.json", "damaged"u8);
        game.Login();
        Assert.Equal(3, game.ErrorLines.Count(static line => line.Contains("can't be read", StringComparison.Ordinal)));
    });

    /// <summary>Without the last save, the one before is all that the player has.</summary>
    [Theory]
    [InlineData("save")]
    [InlineData("save.old")]
    public void Who_begins_anew_because_of_a_damaged_save_is_told(string file) => Fresh.Game(file, static (game, file) =>
    {
        // Only this one file exists, so there is no whole save to fall back on. The damaged one
        // has to be kept under another name, where the new game doesn't overwrite it.
        game.Platform.Data.Write(file, "damaged"u8);
        game.Login();
        Assert.StartsWith("Your saved game is damaged", game.TextOf("UIMessageBox/TextTips"), StringComparison.Ordinal);
        Assert.True(game.Platform.Data.Exists("save.damaged1"));
    });

    [Theory]
    [InlineData("map/1")]
    [InlineData("map/common")]
    [InlineData("ui/ui_game")]
    [InlineData("ui/ui_gameelement")]
    [InlineData("ui/ui_hud")]
    [InlineData("ui/ui_mapui")]
    public void Without_a_part_of_the_map_or_the_board_nothing_goes_on_and_nothing_is_lost(string bundle) => Fresh.Game(bundle, static (game, bundle) =>
    {
        game.Platform.Package.Write($"bundles/{bundle}", "damaged"u8);
        game.Login();
        // Set after the login, so that 77 in the file at the end proves that progress is still
        // written although the map never came up.
        LocalUser.Current.Star = 77;
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(static () => SceneObject.FindActive("StartFailed") != null);
        Assert.Contains("install it again", game.TextOf("StartFailed"));
        // Five more seconds in which a start that merely went on behind the screen would create
        // the map.
        game.Seconds(5);
        Assert.Null(GameMapLogic.Instance);
        Assert.Equal("StartFailed", game.Host.Pointers.Interface(game.ScreenPoint("StartFailed"))?.FindUp<Canvas>()?.Object.Name);   // nothing lies over it

        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        Assert.True(game.Platform.HasQuit);
        Assert.Equal(77, DB.ReadFromRaw(game.Platform.Data.Read("save"), "UserStar", 0));
        // One missing bundle must not draw further errors after it, from code that takes its
        // content for granted.
        Assert.DoesNotContain(game.ErrorLines, static line => line.Contains("could not find key", StringComparison.Ordinal) || line.Contains("NullReference", StringComparison.Ordinal));
    });

    [Fact]
    public void On_the_way_to_a_damaged_map_nothing_is_lost_either() => Fresh.Game(static game =>
    {
        game.Platform.Package.Write("bundles/map/2", "damaged"u8);
        game.Login();
        game.EnterVillage();
        LocalUser.Current.Star = 77;
        // Here a village is already running, so there is a state to lose, unlike at a first start.
        // The damaged map is met only on the switch.
        GameApp.Instance!.ReloadState(new MapState(2, MapState.LoadingType.SwitchMap));
        game.RunUntil(static () => SceneObject.FindActive("StartFailed") != null);
        // Read after the failure and before closing: what is written on quitting must not replace
        // the board by an emptier one.
        string board = Board(game);
        game.Seconds(2);
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        Assert.True(game.Platform.HasQuit);
        Assert.Equal(77, DB.ReadFromRaw(game.Platform.Data.Read("save"), "UserStar", 0));
        // ReadFromRaw gives "" for a missing key, and two missing boards would be equal as well.
        Assert.NotEmpty(board);
        Assert.Equal(board, Board(game));

        static string Board(TestGame game) => DB.ReadFromRaw(game.Platform.Data.Read("save"), nameof(UserMergeData), "");
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_village_that_has_to_be_fetched_is_waited_for_and_the_player_can_turn_back(bool networkReturns) => Fresh.Game(networkReturns, static (game, networkReturns) =>
    {
        // The real bundle, which the server hands out once the network is back.
        byte[] village = game.Platform.Package.Read("bundles/map/2").ToArray();
        game.Login();
        game.EnterVillage();
        game.OpenBundles("https://server");
        // Makes the game treat the map as not installed, so that it has to be downloaded; the next
        // line makes sure of it.
        BundleStructure.Find("map/2")!.local = false;
        Assert.False(GameBundleManager.ExistInLocal("map/2"));
        bool isOnline = false;
        // Looks at isOnline on each request, so setting it later changes the answer from status 0,
        // without a network, to 200 with the village.
        game.Platform.Http.Answers["https://server" + BundleTester.PathOf("map/2")] = _ => isOnline ? new(200, [], village) : new(0, [], [], "no network");
        GameApp.Instance!.ReloadState(new MapState(2, MapState.LoadingType.SwitchMap));
        // The button appears while the download gets nowhere. A missing network is no damage, so
        // StartFailed must not show.
        game.RunUntil(static () => Aim.At("UILoading/SkipDownloadBtn").Count > 0, seconds: 30);
        Assert.Null(SceneObject.FindActive("StartFailed"));
        game.Tap("UILoading/SkipDownloadBtn");
        game.Seconds(1);
        if (networkReturns)
        {
            // The download has to go on while the question is open, and the village must get ready
            // without an answer to it.
            isOnline = true;
            game.RunUntil(GameWays.IsVillageReady, seconds: 15);
            Assert.Equal(2, GameMapLogic.Instance!.MapId);
            game.RunUntil(static () => SceneObject.FindActive("UIMask(Clone)") != null);   // the question still stands, over the village
            game.Tap("UIMessageBox/ButtonLeft");
            game.RunUntil(static () => SceneObject.FindActive("UIMask(Clone)") == null);
            return;
        }
        // The other answer leaves the game. Village 2 was never reached, so the save must still
        // name village 1, where the next start can go without a download.
        game.Tap("UIMessageBox/ButtonRight");
        game.RunUntil(() => game.Platform.HasQuit);
        Assert.Equal(1, DB.ReadFromRaw(game.Platform.Data.Read("save"), "LastViewMapId", 0));
    });

    /// <summary>Otherwise a button would lead nowhere without a word.</summary>
    [Theory]
    [InlineData("ui/ui_shop")]
    [InlineData("ui/ui_battlepass")]
    public void Whoever_plays_on_without_a_damaged_part_is_told_once(string bundle) => Fresh.Game(bundle, static (game, bundle) =>
    {
        game.Platform.Package.Write($"bundles/{bundle}", "damaged"u8);
        game.Login();
        game.EnterVillage();
        MapState.CheckBundle(bundle);   // as a new level does
        game.RunUntil(static () => Windows.IsActive<UIMessageBox>());
        Assert.Contains("install it again", game.TextOf("UIMessageBox/TextTips"));
        game.Seconds(1);
        game.Tap("UIMessageBox/ButtonCenter");
        // The same bundle is checked a second time after the message was closed; five seconds
        // without a new one show that it is remembered.
        MapState.CheckBundle(bundle);
        game.Seconds(5);
        Assert.False(Windows.IsActive<UIMessageBox>());
    });

    [Fact]
    public void A_damaged_language_leaves_the_game_in_English() => Fresh.Game(static game =>
    {
        game.Platform.Device.Language = "de";
        game.Platform.Package.Write("bundles/language/lang_ge", "damaged"u8);
        game.Host.Scene.Load("Start");
        game.RunUntil(static () => GameApp.Instance?.CurentState is StartState { IsComplete: true });
        // An English text although the device asks for German: a language can be replaced by
        // another, so its damage doesn't stop the start.
        Assert.Equal("Not enough diamonds", LocalizationManager.GetLocalizationStr("UI_NotEnoughDiamond"));
        Assert.Null(SceneObject.FindActive("StartFailed"));
    });

    /// <summary>It is fetched before the first state, which opens it. Without it the game begins with what it has.</summary>
    [Theory]
    [InlineData("there")]
    [InlineData("gone")]
    [InlineData("no network")]
    public void Newer_tables_and_texts_that_are_required_don_t_keep_the_game_from_starting(string server) => Fresh.Game(server, static (game, server) =>
    {
        game.Platform.Device.Language = "de";
        string[] bundles = [StartState.GameDatas, "language/lang_ge"];
        List<string> versions = [];
        foreach (string bundle in bundles)
        {
            var old = new BundleArchive(bundle, game.Platform.Package.Read($"bundles/{bundle}"));
            // The newer archive holds all the old entries, so that the game can work with it, and
            // one marker more. For "language/lang_ge" the marker is newer_lang_ge.txt, by which
            // the test can tell later which archive is open.
            byte[] newer = BundleArchive.Write([.. old.Paths.Select(path => (path, old.Read(path)!.Value)), ($"newer_{Path.GetFileName(bundle)}.txt", "new"u8.ToArray())]);
            // The hash is that of the bytes which the server really sends.
            versions.Add($$"""{"bundle":"{{bundle}}","hash128":"{{BundleTester.HashOf(newer)}}","url":"https://server/{{bundle}}"}""");
            game.Platform.Http.Answers[$"https://server/{bundle}"] = _ => server switch
            {
                "there" => new(200, [], newer),
                "gone" => new(404, [], []),
                _ => new(0, [], [], "no network"),
            };
        }
        // The same versions stand in both lists: the first requires them for the start, the second
        // offers them to the upgrade that is begun in the village further down.
        Preferences.Set("ForceBundleVersions", $$"""{"values":[{{string.Join(',', versions)}}]}""");
        Preferences.Set("UpgradeBundleVersions", Preferences.GetText("ForceBundleVersions"));
        game.Login();
        // German has to be there in all three cases, from the newer bundle or from the installed
        // one.
        Assert.Equal("Abbrechen", LocalizationManager.GetLocalizationStr("UI_Btn_Cancel"));
        foreach (string bundle in bundles)
            Assert.Equal(server == "there", GameBundleManager.GetAsset<TextAsset>($"newer_{Path.GetFileName(bundle)}") != null);
        game.EnterVillage();
        // Asks for the bundles once more during play. If that fails too, neither the language may
        // change nor a message come up.
        GameBundleManager.StartHotUpgrade();
        game.Seconds(3);
        Assert.Equal(GameLanguage.German, LocalizationManager.CurLanguage);
        Assert.Null(SceneObject.FindActive("StartFailed"));
        Assert.False(Windows.IsActive<UIMessageBox>());
    });

    [Theory]
    [InlineData("Opening", "en", "Close other programs")]
    [InlineData("Start", "de", "andere Programme")]
    public void A_save_that_another_program_holds_stays_as_it_is(string scene, string language, string told) => Fresh.Game((scene, language, told), static (game, it) =>
    {
        game.Platform.Device.Language = it.language;
        // The content is no real save, but that doesn't matter, since the fault keeps the game
        // from reading it.
        game.Platform.Data.Write("save", "whole"u8);
        game.Platform.Data.ReadFault = new IOException("Another program uses it.");
        game.Host.Scene.Load(it.scene);
        game.RunUntil(static () => SceneObject.FindActive("StartFailed") != null);
        Assert.Contains(it.told, game.TextOf("StartFailed"));
        game.Platform.Data.ReadFault = null;
        // A save that can't be read now isn't a damaged one: no save.damaged1 or save.old may
        // appear beside it.
        Assert.Equal(["save"], game.Platform.Data.List(""));
    });

    /// <summary>Also one that holds a kind of value which only the newer build knows.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_save_of_a_newer_build_stays_as_it_is(bool hasNewKind) => Fresh.Game(hasNewKind, static (game, hasNewKind) =>
    {
        var bytes = new MemoryStream();
        // Writes a save by hand in the game's format: compressed, with a key, a byte for the kind
        // of value and the value. Kind 200 is the one this build doesn't know; kind 0 goes with a
        // ClientVersion one above this build.
        using (var writer = new BinaryWriter(new GZipStream(bytes, CompressionLevel.Fastest)))
        {
            writer.Write(1);
            writer.Write(hasNewKind ? "Weather" : "ClientVersion");
            writer.Write((byte)(hasNewKind ? 200 : 0));
            writer.Write(GameApp.BuildVersionNum + 1);
        }
        // Taken only after the writer is closed, since GZipStream writes its last bytes then;
        // ToArray still works on the closed MemoryStream.
        byte[] save = bytes.ToArray();
        game.Platform.Data.Write("save", save);
        game.Host.Scene.Load("Start");
        game.RunUntil(static () => SceneObject.FindActive("StartFailed") != null);
        Assert.Contains("from a newer Pebblewick", game.TextOf("StartFailed"));
        game.Seconds(2);
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        Assert.True(game.Platform.HasQuit);
        // Closing the game writes the save in other cases. Here it must leave every byte alone, or
        // the newer build would lose what this one can't read.
        Assert.Equal(save, game.Platform.Data.Read("save"));
    });

    /// <summary>
    /// True as long as the object that shows the film is active.
    /// </summary>
    static bool StoryIsTold => SceneObject.FindActive("VideoPlayer") != null;

    [Fact]
    public void The_story_is_told_until_the_game_has_started_once() => Fresh.Game(static game =>
    {
        game.Host.Scene.Load("Opening");
        game.RunUntil(static () => StoryIsTold);
        game.Seconds(3.5f);
        // The film ends by itself after this countdown, and the start has to be complete within 20
        // seconds from here.
        Assert.Equal("Start in 12S", game.TextOf("TextTime"));
        game.RunUntil(static () => GameApp.Instance?.CurentState is StartState { IsComplete: true }, seconds: 20);
        game.Host.Scene.Load("Opening");
        game.Frame();
        // One frame is enough the second time: the opening passes on to the start without the
        // film.
        Assert.Equal("Start", game.Host.Scene.Name);
    });

    [Fact]
    public void The_story_can_be_skipped_before_the_button_shows() => Fresh.Game(static game =>
    {
        game.Host.Scene.Load("Opening");
        game.RunUntil(static () => StoryIsTold);
        game.Tap("SkipBtn");
        // The scene changes with the tap itself, while the film's object is gone only after the
        // next frame.
        Assert.Equal("Start", game.Host.Scene.Name);
        game.Frame();
        Assert.False(StoryIsTold);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_film_before_the_start_is_shown_once() => Fresh.Game(static game =>
    {
        var template = new SceneObject("VideoTemplate", rect: true);
        var button = new SceneObject("SkipBtn", template.Transform, rect: true);
        button.Add<Image>();
        button.Add<Button>();
        new SceneObject("VideoPlayer", rect: true).Add<VideoPlayer>().Failed = static _ => { };   // it stays
        // Added last, when the button and the player it works with are in the scene.
        template.Add<VideoLoader>();
        game.Frame(2);
        // After two frames the film still holds the scene, and the button is there but fully
        // transparent.
        Assert.Equal((0, ""), (button.Get<Image>()!.Color.A, game.Host.Scene.Name));
        DB.AppendRaw(game.Platform.Data.Read("save"));   // closed now, and opened again
        button.Get<Button>()!.Click();
        Assert.Equal("Start", game.Host.Scene.Name);

        game.Host.Scene.Load("Opening");
        // This loader has neither a button nor a player around it, so it can only reach the start
        // by leaving the film out.
        new SceneObject("Again").Add<VideoLoader>();
        game.Frame();
        Assert.Equal("Start", game.Host.Scene.Name);
    });
}
