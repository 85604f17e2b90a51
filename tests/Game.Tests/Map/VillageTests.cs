using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using Pebblewick.Tests.Tutorial;
using static Pebblewick.EventStateManager;

namespace Pebblewick.Tests.Map;

/// <summary>The village as a player mends it, on the real content.</summary>
public class VillageTests
{
    /// <summary>The first building of the first map, its neighbour, and a zone that is closed at first.</summary>
    const int Market = 1, Bakery = 2, ClosedZone = 5;

    static GameMapLogic Map => GameMapLogic.Instance!;
    static LocalUser Player => LocalUser.Current;

    static void Open(TestGame game, int stars = 1000)
    {
        game.Login();
        Player.Star = stars;
        game.EnterVillage();
    }

    static (int Level, int Step) Progress(int building) => Map.buildingManager.GetArchive(building) is { } saved ? (saved.level, saved.index) : default;

    static void Tip(TestGame game, int building)
    {
        game.Tap($"MapUI_BuildingTip_{building}/m_buttonUpgrade");
        game.Seconds(1);
    }

    /// <summary>Lets everything that grows, and everybody who talks, come to an end.</summary>
    static void Settle(TestGame game)
    {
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

    [Fact]
    public void Stars_build_a_step_and_the_next_one_is_offered() => Fresh.Game(static game =>
    {
        Open(game);
        Tip(game, Market);
        int price = Map.mapView.GetBuildingItem(Market)!.GetCoin(), exp = Player.GetCurrentLevelTotalExp();
        game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
        Assert.Equal((1000 - price, (1, 0)), (Player.Star, Progress(Market)));
        Assert.True(Player.GetCurrentLevelTotalExp() > exp);
        Assert.True(HasState(EventState.LockMapEvent));
        Settle(game);
        Assert.Equal(1, DialogManager.Instance!.GetBuildingGroupFinishIndex(Market));   // after the welcome
        Assert.False(HasState(EventState.LockMapEvent));
        Assert.NotNull(SceneObject.FindActive("MapUI_BuildingInfo(Clone)"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_building_goes_on_whose_steps_an_update_has_joined() => Fresh.Game(static game =>
    {
        Open(game);
        Map.buildingManager.SetLevel(Market, 0, 3);
        Go(game, map: 1);
        Tip(game, Market);
        game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
        Assert.Equal((1, 0), Progress(Market));
        Assert.True(Player.Star < 1000);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Buttons_on_the_map_and_over_it_can_be_heard() => Fresh.Game(static game =>
    {
        Open(game);
        foreach (string button in (string[])[$"MapUI_BuildingTip_{Market}/m_buttonUpgrade", "UIHud/m_buttonMerge"])
        {
            game.Platform.Audio.EndAll();
            game.Tap(button);
            Assert.True(game.Host.Sounds.IsPlaying(MergeAudioController.DefaultClickSound));
            game.Seconds(1);
        }
    });

    [Fact]
    public void No_window_comes_by_itself_over_a_building_to_which_the_player_was_just_led() => Fresh.Game(static game =>
    {
        Open(game);
        Map.ShowCanUpgradeBuilding();
        bool hasCome = false;
        MapPopManager.Add("Test").SetCondition(static () => true).SetPop(() => hasCome = true);
        game.Seconds(2);
        Assert.False(hasCome);
        game.Tap("MapUI_BuildingInfo/m_buttonClose");
        game.Seconds(1);
        Assert.True(hasCome);
    });

    [Fact]
    public void Without_the_stars_the_panel_leads_to_the_board_and_back_home() => Fresh.Game(static game =>
    {
        Open(game, stars: 1);
        Tip(game, Bakery);
        game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
        game.Seconds(1);
        Assert.Equal((1, (0, 0), true), (Player.Star, Progress(Bakery), MergeLogic.Instance!.IsPlaying));
        Assert.Null(SceneObject.FindActive("MapRoot(Clone)"));
        game.Tap("UIMergeBottom/m_buttonBack");
        game.Seconds(1);
        Assert.NotNull(SceneObject.FindActive("MapRoot(Clone)"));
        Assert.True(HudManager.Instance!.IsShowOver);
        Assert.NotNull(SceneObject.FindActive($"MapUI_BuildingTip_{Bakery}"));
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(100)]
    [InlineData(200)]
    [InlineData(400)]
    public void Closing_the_game_while_a_building_grows_loses_nothing_and_locks_nothing(int frames) => Fresh.Game(frames, static (game, frames) =>
    {
        Open(game);
        Tip(game, Market);
        game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
        game.Frame(frames);
        int stars = Player.Star;
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        byte[] save = game.Platform.Data.Read("save");
        Assert.Equal(stars, DB.ReadFromRaw(save, "UserStar", 0));
        Assert.Contains("\"level\":1", DB.ReadFromRaw(save, "MapBuildingArchive_1", ""));

        // Also the next map of this run must find nothing of it.
        GameApp.Instance!.ReloadState(new MapState(1, MapState.LoadingType.ReloadMap));
        game.RunUntil(GameWays.IsVillageReady);
        game.Seconds(2);
        Settle(game);
        Assert.Equal((1, 0), Progress(Market));
        Assert.False(HasState(EventState.LockMapEvent) || HasState(EventState.LockUIEvent));
        Tip(game, Bakery);
        Assert.Equal("Bakery(1/4)", game.TextOf("MapUI_BuildingInfo/m_textName"));
    });

    [Theory]
    [InlineData(.1f)]   // the stars fly
    [InlineData(1)]   // the dust is there
    [InlineData(1.8f)]   // it falls
    [InlineData(3)]   // it rests
    public void Who_taps_about_and_wants_to_leave_while_a_building_grows_stops_nothing(float pause) => Fresh.Game(pause, static (game, pause) =>
    {
        Open(game);
        Tip(game, Market);
        int price = Map.mapView.GetBuildingItem(Market)!.GetCoin();
        game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
        game.Seconds(pause);
        game.Tap(new Vector2(game.Platform.Device.ScreenWidth, game.Platform.Device.ScreenHeight) / 2);
        game.Back();
        game.Back();
        Settle(game);
        Assert.Equal((1000 - price, (1, 0)), (Player.Star, Progress(Market)));
        Assert.False(HasState(EventState.LockMapEvent) || HasState(EventState.LockUIEvent));
        game.Tap("UIHud/m_buttonMerge");
        game.RunUntil(static () => MergeLogic.Instance!.IsPlaying);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_new_level_opens_a_zone_and_shows_it() => Fresh.Game(static game =>
    {
        Open(game);
        MapZone zone = Map.GetZone(ClosedZone)!;
        int building = zone.config.buildingGroups[0].buildings[0];
        Assert.Equal((EMapZoneState.UnderCloud, null), (zone.state, Map.mapView.GetBuildingItem(building)));
        Player.MergeLevel = zone.config.unLockLevel;
        Map.NeedTryUnlockNextZone();
        game.Frame(2);
        Assert.True(HasEvent(EventType.UnlockZone));
        game.Seconds(.7f);
        Assert.True(Map.mapView.IsPosInCamera(GameMapLogic.GetZoneUnlockPos(zone)));
        Assert.Equal((true, true), (HudManager.Instance!.IsActive, Windows.IsActive<UIResPanel>()));
        game.Tap(new Vector2(540, 1000));
        game.Drag(new Vector2(540, 1000), new Vector2(540, 1300));   // who can't wait stops nothing
        Assert.Equal(EMapZoneState.Open, zone.state);
        Assert.Null(SceneObject.FindActive($"{nameof(MapUI_BuildingTip)}_{building}"));   // the clouds still hide it
        game.RunUntil(static () => !HasEvent(EventType.UnlockZone));
        Assert.Equal(EMapZoneState.Open, zone.state);
        Assert.NotNull(Map.mapView.GetBuildingItem(building));
        Assert.Null(SceneObject.FindActive($"{zone.config.cloudTemplate}(Clone)"));
        game.Seconds(1);
        Assert.NotNull(SceneObject.FindActive($"{nameof(MapUI_BuildingTip)}_{building}"));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>The camera ends at the label when the zone opens, and when its turn to be built has come.</summary>
    [Fact]
    public void From_the_label_of_a_zone_one_sees_its_first_house_also_in_a_narrow_window() => Fresh.Game(static game =>
    {
        game.Resize(400, 900);
        Open(game);
        foreach (int map in GameMapSettingData.Instance.activeMaps)
        {
            Load(game, map);
            MapDataConfig config = Map.mapManager.GetConfig();
            Map.mapView.ZoomCamera(Map.mapView.FitZoom(config.cameraZoom.defaultHeight), 0, null);
            foreach (MapDataConfig.ZoneConfig zone in config.zones.Values)
            {
                Map.mapView.MoveCamera(zone.cloudUIPos, 0, null);
                game.Frame(2);
                Vector2 house = config.decos.Find(deco => deco.type == MapDataConfig.DecoType.Building && deco.configId == zone.buildingGroups[0].buildings[0])!.mapPos;
                foreach (int edge in (ReadOnlySpan<int>)[-110, 110])   // half of its tip
                    Assert.True(Map.mapView.IsPosInCamera(house + new Vector2(edge, 0)), $"Map {map}, zone {zone.id}: the house at {house} is out of sight from {zone.cloudUIPos}.");
            }
        }
    });

    [Fact]
    public void The_camera_steps_back_from_a_new_zone_also_when_the_last_panel_was_that_of_a_lesson() => Fresh.Game(static game =>
    {
        Open(game);
        Pupil.Tutorials.Play(new() { id = 100, Behaviours = [new StartFtue(), new Sys_DelayTime { delay = 3 }, new EndFtue()] });
        game.Seconds(1);
        Map.mapView.ShowBuildingInfo(Map.mapView.GetBuildingItem(Bakery)!);
        game.Seconds(1);
        Map.mapView.HideFocusWindow(withAnim: true, force: true);
        game.RunUntil(static () => !Pupil.Tutorials.IsRunning);
        Map.mapView.ZoomCamera(Map.mapView.FitZoom(float.MaxValue), 0, null);
        game.Seconds(1);
        float zoom = Map.mapView.GameCamera.OrthographicSize;
        Player.MergeLevel = Map.GetZone(ClosedZone)!.config.unLockLevel;
        Map.NeedTryUnlockNextZone();
        game.RunUntil(() => Map.mapView.GameCamera.OrthographicSize < zoom - 100);
        game.RunUntil(static () => !HasEvent(EventType.UnlockZone));
        game.Seconds(2);
        Assert.Equal(zoom, Map.mapView.GameCamera.OrthographicSize, tolerance: 1f);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_zone_whose_level_comes_on_the_board_opens_when_the_player_is_home() => Fresh.Game(static game =>
    {
        Open(game);
        MapZone zone = Map.GetZone(ClosedZone)!;
        game.OpenBoard();
        Player.MergeLevel = zone.config.unLockLevel - 1;
        Player.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(Player.MergeLevel), "Test", refresh: true);
        game.Seconds(4);
        Settle(game);
        Assert.Equal(EMapZoneState.UnderCloud, zone.state);
        Assert.False(HasEvent(EventType.UnlockZone));
        game.Tap("UIMergeBottom/m_buttonBack");
        game.RunUntil(static () => HasEvent(EventType.UnlockZone));
        Assert.NotNull(SceneObject.FindActive($"{zone.config.cloudTemplate}(Clone)"));   // its cloud drifts away before the player's eyes
        game.RunUntil(static () => !HasEvent(EventType.UnlockZone));
        Assert.Equal(EMapZoneState.Open, zone.state);
        Assert.False(HasState(EventState.LockMapEvent));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Who_leaves_for_the_board_by_a_counter_sees_the_zone_open_first() => Fresh.Game(static game =>
    {
        Open(game, stars: 0);
        MapZone zone = Map.GetZone(ClosedZone)!;
        Player.MergeLevel = zone.config.unLockLevel;
        Map.NeedTryUnlockNextZone();
        game.Frame(2);
        game.Tap("UIResPanel/ButtonStar");
        game.Seconds(.5f);
        game.Tap("UINoStar/PlayBtn");
        game.RunUntil(() =>
        {
            Assert.False(HasEvent(EventType.UnlockZone) && MergeLogic.Instance!.IsPlaying);
            return MergeLogic.Instance!.IsPlaying;
        });
        game.Seconds(2);
        Assert.Equal((EMapZoneState.Open, false), (zone.state, HudManager.Instance!.IsActive));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>What was paid and what was bought stand in the file together, or neither does.</summary>
    [Fact]
    public void A_game_that_is_killed_keeps_a_step_with_all_that_it_brought_or_its_price() => Fresh.Game(static game =>
    {
        Open(game);
        int levels = Map.buildingManager.GetConfig(Market)!.levels.Count;
        MapBuildingConfig.LevelConfig last = Map.buildingManager.GetConfig(Market)!.levels[^1];
        MapBuildingConfig.LevelCost step = last.costs[^1];
        Map.buildingManager.SetLevel(Market, levels - 1, last.costs.Count - 1);
        Go(game, map: 1);
        GameApp.Instance!.ForceSave();
        Tip(game, Market);
        game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
        int after = 0;
        for (int frame = 0; frame < 300; frame++)
        {
            game.Frame();
            byte[] save = game.Platform.Data.Read("save");
            bool isPaid = DB.ReadFromRaw(save, "UserStar", 0) == 1000 - step.items[0].count;
            Assert.Equal(
                (isPaid, isPaid ? step.exp : 0, isPaid ? 1 : 0),
                (Holds("MapBuildingArchive_1", $"\"level\":{levels}"), DB.ReadFromRaw(save, "MergeExp", 0), Holds(nameof(UserMergeData), $"\"rewardItems\":[{{\"mergeId\":{last.rewards[0].mergeId}") ? 1 : 0));
            after += isPaid ? 1 : 0;

            bool Holds(string key, string text) => DB.ReadFromRaw(save, key, "").Contains(text, StringComparison.Ordinal);
        }
        Assert.InRange(after, 60, 299);
    });

    [Theory]
    [InlineData(2)]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(100)]
    public void Closing_the_game_while_a_zone_opens_leaves_it_open(int frames) => Fresh.Game(frames, static (game, frames) =>
    {
        Open(game);
        MapZone zone = Map.GetZone(ClosedZone)!;
        Player.MergeLevel = zone.config.unLockLevel - 1;
        Player.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(Player.MergeLevel), "Test", refresh: true);
        game.RunUntil(static () => HasEvent(EventType.UnlockZone));
        game.Frame(frames);
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        Assert.Equal(zone.config.unLockLevel, DB.ReadFromRaw(game.Platform.Data.Read("save"), "MergeLevel", 0));
        Go(game, map: 1);
        Assert.True(Map.IsZoneOpen(ClosedZone));
        Assert.NotNull(Map.mapView.GetBuildingItem(zone.config.buildingGroups[0].buildings[0]));
        Assert.False(HasState(EventState.LockMapEvent));
        Tip(game, Bakery);
        Assert.Equal("Bakery(1/4)", game.TextOf("MapUI_BuildingInfo/m_textName"));
    });

    [Fact]
    public void A_panel_stays_in_sight_when_the_window_becomes_narrow() => Fresh.Game(static game =>
    {
        Open(game);
        foreach (MapItem_Building building in Map.mapView.GetBuildingItems())
        {
            game.Resize(1920, 1080);
            Map.mapView.HideFocusWindow(withAnim: false, force: true);
            Map.mapView.ShowBuildingInfo(building);
            game.Seconds(1);
            foreach (int height in (ReadOnlySpan<int>)[890, 1150])
            {
                game.Resize(400, height);
                game.Seconds(1);
                Assert.InRange(game.ScreenPoint("MapUI_BuildingInfo/m_buttonTip").X, 20, 200);
                Assert.InRange(game.ScreenPoint("MapUI_BuildingInfo/m_buttonClose").X, 200, 380);
            }
        }
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData(400, 900)]
    [InlineData(540, 1200)]
    [InlineData(1300, 1100)]
    [InlineData(1920, 1080)]
    public void Each_building_of_each_map_lands_whole_in_sight(int width, int height) => Fresh.Game((width, height), static (game, size) =>
    {
        game.Resize(size.width, size.height);
        Open(game);
        Player.MergeLevel = 40;   // all clouds are gone
        foreach (int map in GameMapSettingData.Instance.activeMaps)
        {
            Load(game, map);
            List<MapDataConfig.DecoConfig> houses = Map.mapManager.GetConfig().decos.FindAll(static deco => deco.type == MapDataConfig.DecoType.Building);
            Map.GetZones().ForEach(static zone => Map.mapManager.AddOpenZone(zone.id));
            houses.ForEach(static house => Map.buildingManager.SetLevel(house.configId, Map.buildingManager.GetConfig(house.configId)!.levels.Count, 0));
            Go(game, map);
            Assert.NotEmpty(houses);
            houses.ForEach(house => AssertWhole(house.configId, SceneObject.FindActive($"{house.template}(Clone)")!));
        }

        void AssertWhole(int id, SceneObject house)
        {
            Map.mapView.ShowBuildingInfo(Map.mapView.GetBuildingItem(id)!);
            game.Seconds(1);
            BeginEvent(EventType.UpgradeBuilding);
            Map.mapView.HideFocusWindow(withAnim: true, force: true);
            game.Seconds(1);
            Map.mapView.GetBuildingItem(id)!.ShowNewLook();
            List<SpriteRenderer> parts = [];
            house.Find("level3")!.Find("House")!.All(parts, inactive: false);
            parts.RemoveAll(static part => part.Object.Name == "Beam");   // of light
            Assert.NotEmpty(parts);
            foreach (int frames in (ReadOnlySpan<int>)[1, 4, 3, 3, 60])   // it hangs in the air, falls and rests
            {
                game.Frame(frames);
                Vector3 low = Map.mapView.GameCamera.ScreenToWorld(default), high = Map.mapView.GameCamera.ScreenToWorld(new(size.width, size.height, 0));
                foreach (SpriteRenderer part in parts)
                {
                    Rect picture = part.Bounds;
                    foreach (Vector2 edge in (Vector2[])[new(picture.X, 0), new(picture.Right, 0), new(0, picture.Y), new(0, picture.Top)])
                    {
                        Vector3 at = part.Transform.ToWorld(new(edge, 0));
                        Assert.True(at.X > low.X && at.X < high.X && at.Y < Map.mapView.Sight.Top, $"{house.Name} reaches to {at}. One sees from {low} to {high}, and the counters begin at {Map.mapView.Sight.Top}.");
                    }
                }
            }
            EndEvent(EventType.UpgradeBuilding);
        }
    });

    [Fact]
    public void What_opens_over_a_panel_is_used_without_closing_it() => Fresh.Game(static game =>
    {
        Open(game);
        Tip(game, Bakery);
        game.Tap("MapUI_BuildingInfo/m_buttonTip");
        game.Seconds(1);
        Assert.True(Windows.IsActive<UIBuildingHelp>());
        AssertOpen();
        game.Tap("UIBuildingHelp/m_buttonClose");
        game.Seconds(1);
        Assert.False(Windows.IsActive<UIBuildingHelp>());
        AssertOpen();

        game.Tap(Land(game));
        game.Seconds(1);
        Assert.Null(SceneObject.FindActive("MapUI_BuildingInfo(Clone)"));

        static void AssertOpen() => Assert.NotNull(SceneObject.FindActive("MapUI_BuildingInfo(Clone)"));
    });

    [Fact]
    public void A_panel_stays_open_while_the_map_is_dragged() => Fresh.Game(static game =>
    {
        Open(game);
        Map.ShowCanUpgradeBuilding();
        game.Seconds(1);
        Drag(game, Land(game));
        game.Seconds(1);
        Assert.NotNull(SceneObject.FindActive("MapUI_BuildingInfo(Clone)"));
        Assert.True(HasEvent(EventType.FocusMapItem));
    });

    [Theory]
    [InlineData("X")]
    [InlineData("back key")]
    public void A_panel_can_be_closed_at_once_also_by_who_was_led_to_it(string way) => Fresh.Game(way, static (game, way) =>
    {
        Open(game);
        Map.ShowCanUpgradeBuilding();
        game.Seconds(1);
        Assert.NotNull(SceneObject.FindActive("MapUI_BuildingInfo(Clone)"));
        if (way == "X")
            game.Tap("MapUI_BuildingInfo/m_buttonClose");
        else
            game.Back();
        game.Seconds(1);
        Assert.Null(SceneObject.FindActive("MapUI_BuildingInfo(Clone)"));
        Assert.False(HasEvent(EventType.FocusMapItem));
        Assert.True(HudManager.Instance!.IsShowOver);
    });

    [Fact]
    public void Nothing_covers_a_panel_that_is_still_open_after_people_have_talked() => Fresh.Game(static game =>
    {
        Open(game);
        DialogManager.Instance!.TriggerOnEnterMap(null);
        Settle(game);
        Transform column = game.Find("UIHud/Right").Transform;
        Tip(game, Market);
        game.Tap("MapUI_BuildingInfo/m_buttonDialog");
        game.Seconds(1);
        game.Tap("UIDialog/m_buttonSkip");
        game.Seconds(2);
        Assert.True(HudManager.Instance!.IsShowOver);
        Assert.Equal(Vector3.Zero, column.LocalScale);
        game.Tap("MapUI_BuildingInfo/m_buttonClose");
        game.Seconds(1);
        Assert.Equal(Vector3.One, column.LocalScale);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_drag_that_begins_on_a_star_bubble_moves_the_map_and_opens_nothing() => Fresh.Game(static game =>
    {
        Open(game);
        Vector3 before = Map.mapView.GameCamera.Transform.Position;
        Drag(game, game.ScreenPoint($"MapUI_BuildingTip_{Market}/m_buttonUpgrade"));
        game.Seconds(1);
        Assert.True(Vector3.Distance(before, Map.mapView.GameCamera.Transform.Position) > 50);
        Assert.Null(SceneObject.FindActive("MapUI_BuildingInfo(Clone)"));
    });

    static void Drag(TestGame game, Vector2 from) => game.Drag(from, from + new Vector2(from.X < 540 ? 200 : -200, from.Y < 1200 ? 200 : -200));

    /// <summary>Where nothing else is.</summary>
    static Vector2 Land(TestGame game) =>
        Enumerable.Range(1, 60).Select(static step => new Vector2(step % 8 * 120 + 60, step * 36)).First(place => !game.Host.Pointers.OverUI(place) && Colliders.First(place) == null);

    [Fact]
    public void The_camera_is_as_near_as_when_the_game_was_closed() => Fresh.Game(static game =>
    {
        Open(game);
        float zoom = Map.mapView.GameCamera.OrthographicSize;
        Tip(game, Bakery);
        float near = Map.mapView.GameCamera.OrthographicSize;
        Assert.True(near < zoom - 100);
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        Go(game, map: 1);
        Assert.Equal(near, Map.mapView.GameCamera.OrthographicSize, tolerance: 1f);
    });

    [Fact]
    public void Whoever_has_built_all_that_is_open_rises_to_the_next_zone() => Fresh.Game(static game =>
    {
        Open(game);
        foreach (MapItem_Building building in Map.mapView.GetBuildingItems())
            Map.buildingManager.SetLevel(building.GetId(), Map.buildingManager.GetConfig(building.GetId())!.levels.Count, 0);
        Map.NeedTryUnlockNextZone();
        game.Frame(3);
        Settle(game);   // each level is shown first
        Assert.True(Map.IsZoneOpen(ClosedZone));
        Assert.Equal(Map.GetZone(ClosedZone)!.config.unLockLevel, Player.MergeLevel);
    });

    /// <summary>However many stars he brings home each time.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(60)]
    [InlineData(130)]
    public void Who_always_builds_where_the_hammer_leads_finishes_one_house_after_another(int stars) => Fresh.Game(stars, static (game, stars) =>
    {
        const int Workshop = 3;

        Open(game, stars: 0);
        for (int steps = 0; steps < 20 && !Map.buildingManager.IsFinish(Workshop); steps++)
        {
            while (Map.GetCanUpgradeBuilding() == null)
                Player.Star += stars;
            Map.ShowCanUpgradeBuilding();
            game.Seconds(1);
            game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
            Settle(game);
            Assert.InRange(Map.mapView.GetBuildingItems().Count(static building => building.HasBegun && !building.IsFinish()), 0, 2);
        }
        Assert.True(Map.buildingManager.IsFinish(Workshop) && Map.buildingManager.IsFinish(Bakery));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>The mill grinds for the bakery. Who had begun it before an update asked for that may go on.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_zone_waits_for_a_building_unless_one_of_its_own_was_begun(bool hasBegun) => Fresh.Game(hasBegun, static (game, hasBegun) =>
    {
        const int mill = 10;
        game.Login();
        Player.MergeLevel = 12;
        ArchiveLoader.Save("Key_BuildingDialogGroup_1", new SerializableDictionary<int, int> { [Market] = 0, [mill] = 0 });
        if (hasBegun)
            ArchiveLoader.Save("MapBuildingArchive_1", new MapBuildingArchive { buildings = new() { [mill] = new() { id = mill, index = 1 } } });
        game.EnterVillage();
        Assert.Equal(!hasBegun, Map.IsBuildingLocked(mill));
        if (hasBegun)
            return;
        Vector2 place = Map.mapView.GetBuildingItem(mill)!.GetFoot();
        Map.mapView.MoveCamera(place, 0, null);
        game.Seconds(1);
        game.Tap(Map.mapView.TransMapToScreenPos(place + new Vector2(0, 60)));
        game.Seconds(.5f);
        Assert.Equal("First: Bakery", game.TextOf("UIGameTips/TextTips"));
        Map.buildingManager.SetLevel(Bakery, Map.buildingManager.GetConfig(Bakery)!.levels.Count, 0);
        Assert.False(Map.IsBuildingLocked(mill));
    });

    [Fact]
    public void The_map_is_seen_until_something_covers_it() => Fresh.Game(static game =>
    {
        Open(game);
        bool isCovered = false;
        Map.mapView.HideMapView(() => isCovered);
        game.Seconds(1);
        Assert.NotNull(SceneObject.FindActive("MapCamera"));
        isCovered = true;
        game.Frame(2);
        Assert.Null(SceneObject.FindActive("MapCamera"));
    });

    [Fact]
    public void Who_edits_the_map_looks_everywhere_and_touches_nothing() => Fresh.Game(static game =>
    {
        Open(game);
        BeginEvent(EventType.MapEditorMode);
        game.Frame(2);
        Vector3 before = Map.mapView.GameCamera.Transform.Position;
        Drag(game, Land(game));
        game.Seconds(1);
        Assert.True(Vector3.Distance(before, Map.mapView.GameCamera.Transform.Position) > 50);
        Tip(game, Bakery);
        Assert.Null(SceneObject.FindActive("MapUI_BuildingInfo(Clone)"));

        var thing = new TileItem("Building_market", new(1, 0));
        bool isGone = false;
        thing.OnDestroy += () => isGone = true;
        Assert.Equal(new(100, -59), thing.GetMapPosition());
        thing.Destroy();
        Assert.True(isGone);
        MapDataConfig.DecoConfig tree = Map.mapManager.AddDeco(default, "Building_market");
        Map.mapView.ShowDeco(tree);
        Map.mapManager.RemoveDeco(tree);
        Assert.DoesNotContain(tree, Map.mapManager.GetConfig().decos);
        Map.mapManager.AddZone(new() { id = 99, unLockLevel = 100 });
        Map.ReloadZones();
        Assert.Equal(EMapZoneState.UnderCloud, Map.GetZone(99)?.state);
        Map.mapManager.RemoveZone(99);
        Map.ReloadZones();
        Assert.Null(Map.GetZone(99));

        EndEvent(EventType.MapEditorMode);
        game.Frame(2);
        Tip(game, Bakery);
        Assert.NotNull(SceneObject.FindActive("MapUI_BuildingInfo(Clone)"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_camera_goes_further_in_more_time_and_knows_what_it_sees() => Fresh.Game(static game =>
    {
        Open(game);
        Vector3 start = Map.mapView.GameCamera.Transform.Position;
        Vector2 here = new(start.X, start.Y), there = here + new Vector2(0, 400);
        bool hasCome = false;
        Map.mapView.MoveToScreenCenter(there, speed: .4f, () => hasCome = true);
        game.Seconds(.8f);
        Assert.False(hasCome);
        game.Seconds(.4f);
        Assert.True(hasCome && Map.mapView.IsPosInCamera(there));
        Assert.False(Map.mapView.IsPosInCamera(there + new Vector2(0, Map.mapView.GameCamera.OrthographicSize + 1)));
        Assert.Equal(GameMapView.TransMapToTile(there), Map.mapView.GetBlockByTouch(Map.mapView.TransMapToScreenPos(there)));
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
        toggle.Click();
        Assert.True(toggle.On);
        Assert.Equal([true], heard);
        EndEvent(EventType.Ftue);
    });

    [Fact]
    public void The_camera_may_go_further_when_the_zones_beyond_have_opened() => Fresh.Game(static game =>
    {
        Open(game);
        Vector2 mill = new(600, 1200);
        Assert.False(Map.mapView.IsInEdge(mill, 0, 0));
        Assert.True(Map.mapView.IsInEdge(Map.GetZone(ClosedZone + 1)!.config.cloudUIPos, 0, 0));   // one sees what will open next
        Player.MergeLevel = 9;
        MessageCenter.SendMessage(MessageName.ON_LEVEL_CHANGE);
        Assert.True(Map.mapView.IsInEdge(mill, 0, 0));
    });

    [Fact]
    public void The_last_building_of_a_map_leads_to_the_next_one() => Fresh.Game(static game =>
    {
        BuildLastStep(game, map: 1);
        Assert.Equal((2, true), (Player.NewMapId, Map.IsMapOpen(2)));
        for (int taps = 0; taps < 60 && Map?.MapId != 2; taps++)
        {
            if (Windows.IsActive<UIDialog>())
                game.Back();
            game.Seconds(1);
        }
        Assert.Equal(2, GameMapLogic.Instance!.MapId);
        Assert.Equal(0, Player.NewMapId);
    });

    [Fact]
    public void Who_closes_the_game_before_the_story_of_a_village_has_ended_sees_its_end_at_the_next_start()
    {
        Dictionary<string, byte[]> disk = [];
        Fresh.Game(disk, static (game, disk) =>
        {
            BuildLastStep(game, map: 2);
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
            GameApp.Instance!.ForceSave();
            game.Platform.Data.CopyTo(disk);
        }

        static void StartInVillage(TestGame game, Dictionary<string, byte[]> disk)
        {
            game.Platform.Data.CopyFrom(disk);
            game.Login();
            game.Tap("UILogin/BtnLogin");
            game.RunUntil(GameWays.IsVillageReady);
            Assert.Equal((2, 3), (Map.MapId, Player.NewMapId));
        }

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
        game.Frame(5);
        Player.NewMapId = 3;
        GameApp.Instance.ReloadState(new MapState(3, MapState.LoadingType.SwitchMap));
        game.RunUntil(GameWays.IsVillageReady);
        Assert.Equal((2, 2, 3), (Map.MapId, Player.LastViewMapId, Player.NewMapId));
    });

    [Fact]
    public void Nothing_of_the_board_lies_over_a_village_that_comes_while_it_is_open() => Fresh.Game(static game =>
    {
        game.EnterBoard();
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
            GameMapSettingData.Instance.activeMaps = [1, 2];
            Map.mapManager.SetMapOpen(2);
            Go(game, map: 2);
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
        game.RunUntil(static () => SceneObject.FindActive("Past")?.Get<Image>() is { Sprite: not null });
        Assert.Null(SceneObject.FindActive("level0"));   // as it was only in the painting
        game.Resize(2000, 1300);
        game.Seconds(1);
        Assert.Equal((2000, 1300), (Map.mapView.GameCamera.Target!.Width, Map.mapView.GameCamera.Target.Height));
        for (int taps = 0; taps < 20 && Windows.IsActive<UIDialog>(); taps++)
        {
            game.Seconds(2);
            game.Back();
        }
        Settle(game);
        Assert.Equal((3, null), (Map.MapId, Map.mapView.GameCamera.Target));
    });

    [Fact]
    public void Closing_the_game_while_people_speak_doesnt_take_the_end_of_the_story_away() => Fresh.Game(static game =>
    {
        BuildLastStep(game, map: 3);
        game.RunUntil(static () => Windows.IsActive<UIDialog>());
        Load(game, map: 3);
        game.RunUntil(static () => Windows.IsActive<UIDialog>());
        game.Seconds(1);
        game.Tap("UIDialog/m_buttonSkip");
        game.RunUntil(static () => SceneObject.FindActive("FinishImage") != null);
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

    [Theory]
    [InlineData(1080, 2400)]
    [InlineData(2000, 1300)]
    public void Tips_are_not_hidden_by_counters(int width, int height) => Fresh.Game((width, height), static (game, size) =>
    {
        game.Resize(size.width, size.height);
        Open(game);
        foreach (MapItem_Building building in Map.mapView.GetBuildingItems())
            Map.buildingManager.SetLevel(building.GetId(), 0, 0);   // those of which some would wait for others
        Go(game, map: 1);
        Vector3 first = Map.mapView.GameCamera.Transform.Position;
        foreach (MapItem_Building building in Map.mapView.GetBuildingItems())
        {
            Tip(game, building.GetId());
            game.Tap("MapUI_BuildingInfo/m_buttonClose");
            game.Seconds(1);
            Map.mapView.MoveCamera(new(first.X, first.Y), 0, null);
            game.Frame(2);
        }
        // At the upper end of the land, too
        MapItem_Building highest = Map.mapView.GetBuildingItems().MaxBy(static building => building.GetUIPosition().Y)!;
        Map.mapView.MoveCamera(highest.GetUIPosition() - new Vector2(0, Map.mapView.GameCamera.OrthographicSize - 20), 0, null);
        game.Frame(2);
        Tip(game, highest.GetId());
        Assert.NotNull(SceneObject.FindActive("MapUI_BuildingInfo(Clone)"));
    });

    [Fact]
    public void Boxes_give_what_the_newest_map_lacks_also_on_a_visit_to_an_older_one() => Fresh.Game(static game =>
    {
        const int Farms = 3, Barn = 4, Wood = 72;

        Open(game);
        Assert.Equal(-1, MaterialItemManager.Instance!.GetNeedMaterial());
        Map.mapManager.SetMapOpen(Farms);
        var farms = BuildingManager.Of(Farms);
        farms.SetLevel(Barn, 1, farms.GetConfig(Barn)!.levels[1].costs.Count - 1);
        farms.SaveArchive();
        Assert.Equal(Wood, MaterialItemManager.Instance.GetNeedMaterial());
    });

    /// <summary>Comes to a map where only one step is missing, and takes it.</summary>
    static void BuildLastStep(TestGame game, int map)
    {
        const int last = 1;
        Open(game, stars: 100_000);
        Player.MergeLevel = 60;
        ArchiveLoader.Save($"Key_BuildingDialogGroup_{map}", new SerializableDictionary<int, int> { [last] = 2 });
        Go(game, map);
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
        Go(game, map);
        Tip(game, last);
        game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
    }

    static void Go(TestGame game, int map)
    {
        Load(game, map);
        game.Seconds(1);
        Settle(game);
    }

    static void Load(TestGame game, int map)
    {
        GameApp.Instance!.ReloadState(new MapState(map, MapState.LoadingType.ReloadMap));
        game.RunUntil(GameWays.IsVillageReady);
    }

    /// <param name="heard">The number of the last talk in the save, which earlier versions counted with one that is gone.</param>
    [Theory]
    [InlineData(-1, 1)]
    [InlineData(1, 2)]
    public void What_was_not_said_before_the_game_was_closed_is_said_at_the_next_start(int heard, int level) => Fresh.Game((heard, level), static (game, it) =>
    {
        game.Login();
        Player.MergeLevel = 12;
        ArchiveLoader.Save("Key_BuildingDialogGroup_1", new SerializableDictionary<int, int> { [Market] = 3, [Bakery] = it.heard });
        ArchiveLoader.Save("MapBuildingArchive_1", new MapBuildingArchive { buildings = new() { [Bakery] = new() { id = Bakery, level = it.level } } });
        game.EnterVillage();
        game.AnswerUntil(() => DialogManager.Instance!.GetBuildingGroupFinishIndex(Bakery) == it.level);
    });
}
