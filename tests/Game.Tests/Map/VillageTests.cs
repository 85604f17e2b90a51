/*
 * Plays the village through its real buttons: a step is paid, people talk, and the last step of a
 * map leads to the next. Open brings a new player there, Load and Go load a map again, as a
 * restart would, and BuildLastStep leaves one step and takes it, which starts the story at the
 * end. Closing the game is played in two ways, by loading the map anew or by carrying the saved
 * files to a second fresh game. Waiting loops have an upper count, so a story that hangs fails its
 * check instead of running forever.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.EventStateManager;

namespace Pebblewick.Tests.Map;

/// <summary>The village as a player mends it, on the real content.</summary>
public partial class VillageTests
{
    /// <summary>The first building of the first map, its neighbour, and a zone that is closed at first.</summary>
    const int Market = 1, Bakery = 2, ClosedZone = 5;

    /// <summary>
    /// Asked for anew at each use, since another map brings another logic. Between two maps there
    /// may be none, which is why loops that wait for a switch write Map?.
    /// </summary>
    static GameMapLogic Map => GameMapLogic.Instance!;
    static LocalUser Player => LocalUser.Current;

    /// <summary>
    /// The stars are given after the login, when there is a player to have them, and before the
    /// village is built.
    /// </summary>
    static void Open(TestGame game, int stars = 1000)
    {
        game.Login();
        Player.Star = stars;
        game.EnterVillage();
    }

    /// <summary>
    /// A building that nobody has touched has no archive and counts as level 0, step 0.
    /// </summary>
    static (int Level, int Step) Progress(int building) => Map.buildingManager.GetArchive(building) is { } saved ? (saved.level, saved.index) : default;

    /// <summary>
    /// Taps the bubble over a building and waits a second, until its panel has opened and the
    /// camera has come near.
    /// </summary>
    static void Tip(TestGame game, int building)
    {
        game.Tap($"MapUI_BuildingTip_{building}/m_buttonUpgrade");
        game.Seconds(1);
    }

    /// <summary>Lets everything that grows, and everybody who talks, come to an end.</summary>
    static void Settle(TestGame game)
    {
        // Gives up after thirty rounds of a second each. A talk is skipped as a whole, another
        // window is closed with Back, and with neither there it just waits for the show to go on.
        for (float passed = 0; passed < 30 && (PerformanceManager.HasPerformance() || Windows.CurrentPop != null); passed++)
        {
            if (Aim.At("UIDialog/m_buttonSkip").Count > 0)
                game.Tap("UIDialog/m_buttonSkip");
            else if (Windows.CurrentPop != null)
                game.Back();
            game.Seconds(1);
        }
        Assert.False(PerformanceManager.HasPerformance());
    }

    /// <summary>
    /// For tests that want a quiet map. Those that must see what a map does by itself use Load,
    /// since Settle would close it.
    /// </summary>
    static void Go(TestGame game, int map)
    {
        Load(game, map);
        game.Seconds(1);
        Settle(game);
    }

    /// <summary>
    /// Returns as soon as the village is ready, with its talks still to come.
    /// </summary>
    static void Load(TestGame game, int map)
    {
        GameApp.Instance!.ReloadState(new MapState(map, MapState.LoadingType.ReloadMap));
        game.RunUntil(GameWays.IsVillageReady);
    }

    /// <summary>
    /// Goes towards the middle, so that the drag never leaves the window: from (300, 1500) to (500,
    /// 1300).
    /// </summary>
    static void Drag(TestGame game, Vector2 from) => game.Drag(from, from + new Vector2(from.X < 540 ? 200 : -200, from.Y < 1200 ? 200 : -200));

    /// <summary>Where nothing else is.</summary>
    static Vector2 Land(TestGame game) =>
        Enumerable.Range(1, 60).Select(static step => new Vector2(step % 8 * 120 + 60, step * 36)).First(place => !game.Host.Pointers.OverUI(place) && Colliders.First(place) == null);

    [Fact]
    public void Buttons_on_the_map_and_over_it_can_be_heard() => Fresh.Game(static game =>
    {
        Open(game);
        foreach (string button in (string[])[$"MapUI_BuildingTip_{Market}/m_buttonUpgrade", "UIHud/m_buttonMerge"])
        {
            // Silences what still sounds, so that the click heard afterwards is that of this
            // button.
            game.Platform.Audio.EndAll();
            game.Tap(button);
            Assert.True(game.Host.Sounds.IsPlaying(MergeAudioController.DefaultClickSound));
            game.Seconds(1);
        }
    });

    [Fact]
    public void The_map_is_seen_until_something_covers_it() => Fresh.Game(static game =>
    {
        Open(game);
        bool isCovered = false;
        // The question is asked again and again: the camera stays while the answer is no, and goes
        // within two frames of a yes.
        Map.mapView.HideMapView(() => isCovered);
        game.Seconds(1);
        Assert.NotNull(SceneObject.FindActive("MapCamera"));
        isCovered = true;
        game.Frame(2);
        Assert.Null(SceneObject.FindActive("MapCamera"));
    });

    [Fact]
    public void A_switch_over_the_map_turns_back_while_a_lesson_holds_the_player() => Fresh.Game(static game =>
    {
        Open(game);
        Toggle toggle = game.Find("UIHud").Add<Toggle>();
        List<bool> heard = [];
        HudManager.Instance!.AddToggleEvent(toggle, heard.Add);
        toggle.Click();
        BeginEvent(EventType.Ftue);
        game.Frame(2);
        // This click falls into the lesson: the switch must be on as before, and its listener must
        // not hear of it.
        toggle.Click();
        Assert.True(toggle.On);
        Assert.Equal([true], heard);
        EndEvent(EventType.Ftue);
    });

    [Fact]
    public void The_last_building_of_a_map_leads_to_the_next_one() => Fresh.Game(static game =>
    {
        BuildLastStep(game, map: 1);
        // The next map is open at once, but the player only goes there when the story has ended;
        // until then NewMapId keeps its number.
        Assert.Equal((2, true), (Player.NewMapId, Map.IsMapOpen(2)));
        for (int taps = 0; taps < 60 && Map?.MapId != 2; taps++)
        {
            if (Windows.IsActive<UIDialog>())
                game.Back();
            game.Seconds(1);
        }
        Assert.Equal(2, GameMapLogic.Instance!.MapId);
        // The number is cleared on arrival, or the next start would lead there again.
        Assert.Equal(0, Player.NewMapId);
    });

    [Fact]
    public void Who_closes_the_game_before_the_story_of_a_village_has_ended_sees_its_end_at_the_next_start()
    {
        // Stands for the disk: what one game has saved is all that the next one knows.
        Dictionary<string, byte[]> disk = [];
        Fresh.Game(disk, static (game, disk) =>
        {
            BuildLastStep(game, map: 2);
            // Kept right after the last step, before anything of the story was seen.
            Keep(game, disk);
        });
        Fresh.Game(disk, static (game, disk) =>
        {
            StartInVillage(game, disk);
            Assert.True(SeesEnd(game));
            Keep(game, disk);   // and closes it once more, in the middle of it
        });
        Fresh.Game(disk, static (game, disk) =>
        {
            // The end was on the screen when the second game closed, but not seen through, so it
            // must come once more before the player moves on to map 3.
            StartInVillage(game, disk);
            Assert.True(SeesEnd(game));
            for (int taps = 0; taps < 60 && Map?.MapId != 3; taps++)
            {
                if (Windows.IsActive<UIDialog>())
                    game.Back();
                game.Seconds(1);
            }
            Assert.Equal((3, 0), (GameMapLogic.Instance!.MapId, Player.NewMapId));
        });

        static void Keep(TestGame game, Dictionary<string, byte[]> disk)
        {
            // Saves first what is only in memory, or the copy would lack the last step.
            GameApp.Instance!.ForceSave();
            game.Platform.Data.CopyTo(disk);
        }

        static void StartInVillage(TestGame game, Dictionary<string, byte[]> disk)
        {
            // The files must be in place before the login, which reads the player from them.
            game.Platform.Data.CopyFrom(disk);
            game.Login();
            game.Tap("UILogin/BtnLogin");
            game.RunUntil(GameWays.IsVillageReady);
            Assert.Equal((2, 3), (Map.MapId, Player.NewMapId));
        }

        // Goes on from talk to talk until the picture of the end appears, for a minute at most.
        static bool SeesEnd(TestGame game)
        {
            for (int taps = 0; taps < 60 && SceneObject.FindActive("FinishImage") == null; taps++)
            {
                if (Windows.IsActive<UIDialog>())
                    game.Back();
                game.Seconds(1);
            }
            return SceneObject.FindActive("FinishImage") != null;
        }
    }

    [Fact]
    public void A_village_that_is_asked_for_while_another_one_comes_changes_nothing() => Fresh.Game(static game =>
    {
        Open(game);
        GameApp.Instance!.ReloadState(new MapState(2, MapState.LoadingType.SwitchMap));
        // After five frames the first switch is still under way when the second is asked for.
        game.Frame(5);
        Player.NewMapId = 3;
        GameApp.Instance.ReloadState(new MapState(3, MapState.LoadingType.SwitchMap));
        game.RunUntil(GameWays.IsVillageReady);
        // Map 2 comes as if nothing had been asked, and 3 is still remembered for later.
        Assert.Equal((2, 2, 3), (Map.MapId, Player.LastViewMapId, Player.NewMapId));
    });

    [Fact]
    public void Nothing_of_the_board_lies_over_a_village_that_comes_while_it_is_open() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // Makes sure that the mask was there at all; without this its absence at the end would
        // prove nothing.
        Assert.NotNull(SceneObject.FindActive("MergeUnderMask"));
        GameApp.Instance!.ReloadState(new MapState(2, MapState.LoadingType.SwitchMap));
        game.RunUntil(GameWays.IsVillageReady);
        game.Seconds(2);
        Assert.Null(SceneObject.FindActive("MergeUnderMask"));
    });

    [Fact]
    public void A_new_village_comes_at_the_start_when_the_last_one_has_nothing_more_to_tell() => Fresh.Game(static game =>
    {
        game.Login();
        (Player.NewMapId, Player.AwaitsEndOfStory) = (2, true);
        // The player was last on map 1 and 2 is waiting, with the end of a story still noted. As
        // no story is left to show there, the start must clear the note and go on to 2.
        DB.SetInt("LastViewMapId", 1);
        game.Tap("UILogin/BtnLogin");
        for (int taps = 0; taps < 40 && GameMapLogic.Instance?.MapId != 2; taps++)
        {
            game.Seconds(1);
            if (Windows.IsActive<UIDialog>())
                game.Back();
        }
        Assert.Equal((2, 2, 0, false), (GameMapLogic.Instance?.MapId, Player.LastViewMapId, Player.NewMapId, Player.AwaitsEndOfStory));
    });

    [Fact]
    public void Who_had_restored_all_begins_on_the_map_that_an_update_brings()
    {
        Dictionary<string, byte[]> disk = [];
        Fresh.Game(disk, static (game, disk) =>
        {
            Open(game);
            // Only in this first game are there just two maps, so whoever completes the second has
            // completed all.
            GameMapSettingData.Instance.activeMaps = [1, 2];
            Map.mapManager.SetMapOpen(2);
            Go(game, map: 2);
            // The buildings are taken from the config, because those of closed zones have no item
            // on the map.
            foreach (int building in Map.mapManager.GetConfig().zones.Values.SelectMany(static zone => zone.buildingGroups).SelectMany(static group => group.buildings))
                Map.buildingManager.SetLevel(building, Map.buildingManager.GetConfig(building)!.levels.Count, 0);
            Assert.True(Map.IsFinishAllMap());
            GameApp.Instance!.ForceSave();
            game.Platform.Data.CopyTo(disk);
        });
        Fresh.Game(disk, static (game, disk) =>
        {
            game.Platform.Data.CopyFrom(disk);
            game.Login();
            game.EnterVillage();
            // The second game has the third map again: it must be opened and entered at the start,
            // with nothing left waiting.
            Assert.Equal((3, 3, 0), (Map.MapId, GameMapLogic.GetLastOpenMapId(), Player.NewMapId));
        });
    }

    [Fact]
    public void The_last_map_ends_with_its_picture_and_stays() => Fresh.Game(static game =>
    {
        BuildLastStep(game, map: 3);
        for (int taps = 0; taps < 60 && SceneObject.FindActive("FinishImage") == null; taps++)
        {
            if (Windows.IsActive<UIDialog>())
                game.Back();
            game.Seconds(1);
        }
        Assert.Equal("story_farms", SceneObject.FindActive("FinishImage")?.Get<Image>()?.Sprite?.Name);
        Assert.NotNull(Map.mapView.GameCamera.Target);   // the village is seen in the window of the story
        // The picture of the past may come later than the frame around it, so its sprite is waited
        // for.
        game.RunUntil(static () => SceneObject.FindActive("Past")?.Get<Image>() is { Sprite: not null });
        Assert.Null(SceneObject.FindActive("level0"));   // as it was only in the painting
        game.Resize(2000, 1300);
        game.Seconds(1);
        // The village is drawn into a picture as large as the window, and that has to follow when
        // the window changes.
        Assert.Equal((2000, 1300), (Map.mapView.GameCamera.Target!.Width, Map.mapView.GameCamera.Target.Height));
        for (int taps = 0; taps < 20 && Windows.IsActive<UIDialog>(); taps++)
        {
            game.Seconds(2);
            game.Back();
        }
        Settle(game);
        // Without a target the camera draws to the screen again, and with no map to follow the
        // player stays on 3.
        Assert.Equal((3, null), (Map.MapId, Map.mapView.GameCamera.Target));
    });

    [Fact]
    public void Closing_the_game_while_people_speak_doesnt_take_the_end_of_the_story_away() => Fresh.Game(static game =>
    {
        BuildLastStep(game, map: 3);
        game.RunUntil(static () => Windows.IsActive<UIDialog>());
        // Loading the map stands for closing the game, here in the middle of the talk. The talk
        // must begin again.
        Load(game, map: 3);
        game.RunUntil(static () => Windows.IsActive<UIDialog>());
        game.Seconds(1);
        game.Tap("UIDialog/m_buttonSkip");
        game.RunUntil(static () => SceneObject.FindActive("FinishImage") != null);
        // Left once more, now at the picture. Only the loop below goes through to the end, and
        // after that the next load must be silent.
        Load(game, map: 3);
        game.RunUntil(static () => Windows.IsActive<UIDialog>());   // not seen to its end
        for (int taps = 0; taps < 40 && PerformanceManager.HasPerformance(); taps++)
        {
            game.Back();
            game.Seconds(2);
        }
        Load(game, map: 3);
        game.Seconds(2);
        Assert.False(Windows.IsActive<UIDialog>());
    });

    [Fact]
    public void Boxes_give_what_the_newest_map_lacks_also_on_a_visit_to_an_older_one() => Fresh.Game(static game =>
    {
        const int Farms = 3, Barn = 4, Wood = 72;

        Open(game);
        // -1 says that nothing is lacking.
        Assert.Equal(-1, MaterialItemManager.Instance!.GetNeedMaterial());
        Map.mapManager.SetMapOpen(Farms);
        var farms = BuildingManager.Of(Farms);
        // Steps count from 0, so the last of three is 2. Just that one is missing, and it asks for
        // the wood, though the player is still on the first map.
        farms.SetLevel(Barn, 1, farms.GetConfig(Barn)!.levels[1].costs.Count - 1);
        farms.SaveArchive();
        Assert.Equal(Wood, MaterialItemManager.Instance.GetNeedMaterial());
    });

    /// <summary>Comes to a map where only one step is missing, and takes it.</summary>
    static void BuildLastStep(TestGame game, int map)
    {
        const int last = 1;
        Open(game, stars: 100_000);
        // High enough for the zones to open, so that their buildings are on the map when the
        // levels are set.
        Player.MergeLevel = 60;
        // Counts the talks of the building up to number 2 as heard, so only what follows the last
        // step is still to be said.
        ArchiveLoader.Save($"Key_BuildingDialogGroup_{map}", new SerializableDictionary<int, int> { [last] = 2 });
        Go(game, map);
        // The zones have to be open before the loop, which only finds buildings that stand on the
        // map.
        Map.TryUnlockNextZone();
        Settle(game);
        foreach (MapItem_Building building in Map.mapView.GetBuildingItems())
        {
            List<MapBuildingConfig.LevelConfig> levels = Map.buildingManager.GetConfig(building.GetId())!.levels;
            if (building.GetId() != last)
                Map.buildingManager.SetLevel(building.GetId(), levels.Count, 0);
            else
                Map.buildingManager.SetLevel(last, levels.Count - 1, levels[^1].costs.Count - 1);
        }
        // Loads the map again so that it shows the levels just set, then takes the last step and
        // returns without waiting, for the callers watch what comes.
        Go(game, map);
        Tip(game, last);
        game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
    }

    /// <param name="heard">The number of the last talk in the save, which earlier versions counted with one that is gone.</param>
    [Theory]
    [InlineData(-1, 1)]
    [InlineData(1, 2)]
    public void What_was_not_said_before_the_game_was_closed_is_said_at_the_next_start(int heard, int level) => Fresh.Game((heard, level), static (game, it) =>
    {
        game.Login();
        Player.MergeLevel = 12;
        // The market's talks are counted as heard up to 3, so the bakery is the one with something
        // left to say.
        ArchiveLoader.Save("Key_BuildingDialogGroup_1", new SerializableDictionary<int, int> { [Market] = 3, [Bakery] = it.heard });
        ArchiveLoader.Save("MapBuildingArchive_1", new MapBuildingArchive { buildings = new() { [Bakery] = new() { id = Bakery, level = it.level } } });
        game.EnterVillage();
        // The number of the last finished talk has to catch up with the level: from -1 to 1 in the
        // first case, from 1 to 2 in the second.
        game.AnswerUntil(() => DialogManager.Instance!.GetBuildingGroupFinishIndex(Bakery) == it.level);
    });
}
