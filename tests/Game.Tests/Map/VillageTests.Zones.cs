/*
 * Raises the player's level, by hand or through experience, and follows how a closed zone opens:
 * the UnlockZone event begins, the camera comes near, the cloud leaves, and the buildings appear.
 * Most waits hang on that event, since the state of a zone turns to Open before the show has
 * ended. Other tests look at the camera alone: how far it may go, how near it stays after a
 * restart, and what it sees in narrow and wide windows. They all begin with a fresh game and share
 * the helpers Open, Load, Go, Tip and Settle, which need the village to be ready before the map is
 * touched.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using Pebblewick.Tests.Tutorial;
using static Pebblewick.EventStateManager;

namespace Pebblewick.Tests.Map;

/// <summary>The zones that open with the levels, and what the camera shows of the land.</summary>
partial class VillageTests
{
    [Fact]
    public void A_new_level_opens_a_zone_and_shows_it() => Fresh.Game(static game =>
    {
        Open(game);
        MapZone zone = Map.GetZone(ClosedZone)!;
        // While the zone is under its cloud this building has no item on the map, so null here and
        // an item later show that the zone was really filled.
        int building = zone.config.buildingGroups[0].buildings[0];
        Assert.Equal((EMapZoneState.UnderCloud, null), (zone.state, Map.mapView.GetBuildingItem(building)));
        // The level is set directly, so the unlock is asked for by hand; the two frames let the
        // event begin.
        Player.MergeLevel = zone.config.unLockLevel;
        Map.NeedTryUnlockNextZone();
        game.Frame(2);
        Assert.True(HasEvent(EventType.UnlockZone));
        // By now the camera must have reached the zone, while the event still runs and the bars
        // over the map stay visible.
        game.Seconds(.7f);
        Assert.True(Map.mapView.IsPosInCamera(GameMapLogic.GetZoneUnlockPos(zone)));
        Assert.Equal((true, true), (HudManager.Instance!.IsActive, Windows.IsActive<UIResPanel>()));
        game.Tap(new Vector2(540, 1000));
        game.Drag(new Vector2(540, 1000), new Vector2(540, 1300));   // who can't wait stops nothing
        // The state is Open already in the middle of the show, so it can't tell whether the show
        // is over; the end of the event does.
        Assert.Equal(EMapZoneState.Open, zone.state);
        Assert.Null(SceneObject.FindActive($"{nameof(MapUI_BuildingTip)}_{building}"));   // the clouds still hide it
        game.RunUntil(static () => !HasEvent(EventType.UnlockZone));
        Assert.Equal(EMapZoneState.Open, zone.state);
        Assert.NotNull(Map.mapView.GetBuildingItem(building));
        Assert.Null(SceneObject.FindActive($"{zone.config.cloudTemplate}(Clone)"));
        // The tip of the building comes only after the event, and needs a moment to do so.
        game.Seconds(1);
        Assert.NotNull(SceneObject.FindActive($"{nameof(MapUI_BuildingTip)}_{building}"));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>The camera ends at the label when the zone opens, and when its turn to be built has come.</summary>
    [Fact]
    public void From_the_label_of_a_zone_one_sees_its_first_house_also_in_a_narrow_window() => Fresh.Game(static game =>
    {
        // In a narrow window the least of the land fits from side to side, which makes it the hard
        // case for a house that stands beside its label.
        game.Resize(400, 900);
        Open(game);
        foreach (int map in GameMapSettingData.Instance.activeMaps)
        {
            Load(game, map);
            MapDataConfig config = Map.mapManager.GetConfig();
            // A time of 0 puts the camera there at once, at the height with which the map begins,
            // so each label is judged with the same zoom.
            Map.mapView.ZoomCamera(Map.mapView.FitZoom(config.cameraZoom.defaultHeight), 0, null);
            foreach (MapDataConfig.ZoneConfig zone in config.zones.Values)
            {
                // This is where the camera comes to rest when a zone opens; two frames let the
                // move take effect before anything is measured.
                Map.mapView.MoveCamera(zone.cloudUIPos, 0, null);
                game.Frame(2);
                Vector2 house = config.decos.Find(deco => deco.type == MapDataConfig.DecoType.Building && deco.configId == zone.buildingGroups[0].buildings[0])!.mapPos;
                // Both edges must be in sight, not just the middle: for a house at x 500 the
                // points 390 and 610 are asked.
                foreach (int edge in (ReadOnlySpan<int>)[-110, 110])   // half of its tip
                    Assert.True(Map.mapView.IsPosInCamera(house + new Vector2(edge, 0)), $"Map {map}, zone {zone.id}: the house at {house} is out of sight from {zone.cloudUIPos}.");
            }
        }
    });

    /// <summary>
    /// A lesson is running while the panel of the bakery opens and closes. The zone that opens
    /// afterwards must still give the camera back the zoom it had before.
    /// </summary>
    [Fact]
    public void The_camera_steps_back_from_a_new_zone_also_when_the_last_panel_was_that_of_a_lesson() => Fresh.Game(static game =>
    {
        Open(game);
        // The lesson lasts three seconds, so the panel that is opened after one second falls into
        // it.
        Pupil.Tutorials.Play(new() { id = 100, Behaviours = [new StartFtue(), new Sys_DelayTime { delay = 3 }, new EndFtue()] });
        game.Seconds(1);
        Map.mapView.ShowBuildingInfo(Map.mapView.GetBuildingItem(Bakery)!);
        game.Seconds(1);
        Map.mapView.HideFocusWindow(withAnim: true, force: true);
        game.RunUntil(static () => !Pupil.Tutorials.IsRunning);
        // Goes as far out as the land allows, so that the approach to the zone is a clear change
        // of zoom.
        Map.mapView.ZoomCamera(Map.mapView.FitZoom(float.MaxValue), 0, null);
        game.Seconds(1);
        float zoom = Map.mapView.GameCamera.OrthographicSize;
        Player.MergeLevel = Map.GetZone(ClosedZone)!.config.unLockLevel;
        Map.NeedTryUnlockNextZone();
        // A smaller orthographic size is a nearer view. First the camera must come nearer by more
        // than 100, or the last check would also pass if it had never moved.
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
        // Starts one level short and adds just the experience which that level asks for, so the
        // level comes by the game's own way: for a zone of level 5, from 4 to 5.
        Player.MergeLevel = zone.config.unLockLevel - 1;
        Player.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(Player.MergeLevel), "Test", refresh: true);
        // Time enough for the zone to open, if the board didn't hold it back; windows that the new
        // level brings are closed by Settle.
        game.Seconds(4);
        Settle(game);
        Assert.Equal(EMapZoneState.UnderCloud, zone.state);
        Assert.False(HasEvent(EventType.UnlockZone));
        // Going home is the only thing that happens between the closed zone and the event, so it
        // must be what starts it.
        game.Tap("UIMergeBottom/m_buttonBack");
        game.RunUntil(static () => HasEvent(EventType.UnlockZone));
        Assert.NotNull(SceneObject.FindActive($"{zone.config.cloudTemplate}(Clone)"));   // its cloud drifts away before the player's eyes
        game.RunUntil(static () => !HasEvent(EventType.UnlockZone));
        Assert.Equal(EMapZoneState.Open, zone.state);
        Assert.False(HasState(EventState.LockMapEvent));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// Each row is a way to the board, its buttons in the order in which they are tapped. The
    /// second one leads through the window that comes when there are no stars.
    /// </summary>
    [Theory]
    [InlineData("UIHud/m_buttonMerge")]
    [InlineData("UIResPanel/ButtonStar", "UINoStar/PlayBtn")]
    public void Who_leaves_for_the_board_sees_the_zone_open_first(params string[] way) => Fresh.Game(way, static (game, way) =>
    {
        // Without stars the star button leads to UINoStar, whose play button the second way needs.
        Open(game, stars: 0);
        MapZone zone = Map.GetZone(ClosedZone)!;
        Player.MergeLevel = zone.config.unLockLevel;
        Map.NeedTryUnlockNextZone();
        game.Frame(2);
        foreach (string button in way)
        {
            game.Tap(button);
            game.Seconds(.5f);
        }
        // The check is made at each look and not just at the end, so a board that starts too early
        // is caught even if the zone is open soon after.
        game.RunUntil(() =>
        {
            Assert.False(HasEvent(EventType.UnlockZone) && MergeLogic.Instance!.IsPlaying);
            return MergeLogic.Instance!.IsPlaying;
        });
        game.Seconds(2);
        // The HUD belongs to the village and must be gone once the board is played.
        Assert.Equal((EMapZoneState.Open, false), (zone.state, HudManager.Instance!.IsActive));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// The numbers are the frames between the start of the event and the closing, so the game is
    /// closed early and late in the show.
    /// </summary>
    [Theory]
    [InlineData(2)]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(100)]
    public void Closing_the_game_while_a_zone_opens_leaves_it_open(int frames) => Fresh.Game(frames, static (game, frames) =>
    {
        Open(game);
        MapZone zone = Map.GetZone(ClosedZone)!;
        // The level comes through experience here, and nobody asks for the unlock by hand: the new
        // level must start it.
        Player.MergeLevel = zone.config.unLockLevel - 1;
        Player.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(Player.MergeLevel), "Test", refresh: true);
        game.RunUntil(static () => HasEvent(EventType.UnlockZone));
        game.Frame(frames);
        // Closing is an input like any other and is handled in the next frame, which is when the
        // save must be written.
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        // Reads the stored bytes instead of the player in memory, which would have the new level
        // even if nothing had been saved.
        Assert.Equal(zone.config.unLockLevel, DB.ReadFromRaw(game.Platform.Data.Read("save"), "MergeLevel", 0));
        // Loads the map again in the same run, in place of a new start. The zone must be open,
        // with its building, and no lock of the interrupted show may remain.
        Go(game, map: 1);
        Assert.True(Map.IsZoneOpen(ClosedZone));
        Assert.NotNull(Map.mapView.GetBuildingItem(zone.config.buildingGroups[0].buildings[0]));
        Assert.False(HasState(EventState.LockMapEvent));
        // A lock that was left behind would also swallow this tap, so the name of the bakery
        // proves that the map can be used.
        Tip(game, Bakery);
        Assert.Equal("Bakery(1/4)", game.TextOf("MapUI_BuildingInfo/m_textName"));
    });

    [Fact]
    public void A_drag_that_begins_on_a_star_bubble_moves_the_map_and_opens_nothing() => Fresh.Game(static game =>
    {
        Open(game);
        Vector3 before = Map.mapView.GameCamera.Transform.Position;
        // The press begins on the button and moves 200 to each side before it ends, so it has to
        // count as a drag and not as a tap.
        Drag(game, game.ScreenPoint($"MapUI_BuildingTip_{Market}/m_buttonUpgrade"));
        game.Seconds(1);
        Assert.True(Vector3.Distance(before, Map.mapView.GameCamera.Transform.Position) > 50);
        Assert.Null(SceneObject.FindActive("MapUI_BuildingInfo(Clone)"));
    });

    [Fact]
    public void The_camera_is_as_near_as_when_the_game_was_closed() => Fresh.Game(static game =>
    {
        Open(game);
        float zoom = Map.mapView.GameCamera.OrthographicSize;
        // The panel of a building brings the camera nearer, which gives a zoom that differs from
        // the one a map begins with.
        Tip(game, Bakery);
        float near = Map.mapView.GameCamera.OrthographicSize;
        Assert.True(near < zoom - 100);
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        Go(game, map: 1);
        // Go has loaded the map anew, so this zoom can't be left over from the old camera.
        Assert.Equal(near, Map.mapView.GameCamera.OrthographicSize, tolerance: 1f);
    });

    /// <summary>Only there the sides of the land take memory.</summary>
    [Fact]
    public void A_wide_window_shows_the_houses_as_near_as_the_narrow_one_did() => Fresh.Game(static game =>
    {
        // Gpu is 0 as long as the picture takes no graphics memory, and the side of the land is
        // needed only in a wide window.
        Texture Side() => Sprite.Named("land_1_left").Texture!;
        float Zoom() => Map.mapView.GameCamera.OrthographicSize;
        Open(game);
        float narrow = Zoom();
        Assert.Equal(0, Side().Gpu);
        Resize(1920, 1080);
        float all = Map.mapView.FitZoom(float.MaxValue);
        // A window this wide begins with all the land that fits. Back in the narrow one, the
        // camera must return to its old zoom and not keep this one.
        Assert.Equal(all, Zoom(), tolerance: 1f);
        Assert.NotEqual(0, Side().Gpu);
        Resize(1080, 2400);
        Assert.Equal(narrow, Zoom(), tolerance: 1f);
        Resize(1920, 1080);
        // The wheel turns at the middle of the window and takes the camera out beyond the fit, so
        // the zoom after the restart can't be mistaken for the usual one of a wide window.
        game.Platform.Input.Add(new(InputKind.Wheel, 0, new(960, 540), -20));
        game.Seconds(2);
        float widest = Zoom();
        Assert.True(widest > all + 300);
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        Go(game, map: 1);
        Assert.Equal(widest, Zoom(), tolerance: 1f);

        void Resize(int width, int height)
        {
            game.Resize(width, height);
            game.Frame();
        }
    });

    /// <summary>
    /// With nothing left to build the player would have to wait for a level. Here no experience is
    /// given, so the level can only have been lifted to that of the next zone.
    /// </summary>
    [Fact]
    public void Whoever_has_built_all_that_is_open_rises_to_the_next_zone() => Fresh.Game(static game =>
    {
        Open(game);
        // A building is complete when its level equals the count of its levels and its step is 0:
        // with four levels that is level 4, step 0.
        foreach (MapItem_Building building in Map.mapView.GetBuildingItems())
            Map.buildingManager.SetLevel(building.GetId(), Map.buildingManager.GetConfig(building.GetId())!.levels.Count, 0);
        Map.NeedTryUnlockNextZone();
        game.Frame(3);
        Settle(game);   // each level is shown first
        Assert.True(Map.IsZoneOpen(ClosedZone));
        Assert.Equal(Map.GetZone(ClosedZone)!.config.unLockLevel, Player.MergeLevel);
    });

    /// <summary>As when a reward that is taken on the map brings one.</summary>
    [Fact]
    public void A_level_more_while_a_zone_waits_for_an_open_window_brings_no_others() => Fresh.Game(static game =>
    {
        Open(game);
        foreach (MapItem_Building building in Map.mapView.GetBuildingItems())
            Map.buildingManager.SetLevel(building.GetId(), Map.buildingManager.GetConfig(building.GetId())!.levels.Count, 0);
        // The open window keeps the zone waiting while levels go on rising.
        Windows.Pop<UISetting>();
        Player.MergeLevel = Map.GetZone(ClosedZone)!.config.unLockLevel - 1;
        // Two levels are earned: for a zone of level 5 the player goes from 4 to 6. All is built,
        // so a lift to a later zone's level would show as a higher number.
        for (int i = 0; i < 2; i++)
        {
            Player.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(Player.MergeLevel), "Test", refresh: true);
            game.Seconds(1);
        }
        Assert.Equal(Map.GetZone(ClosedZone)!.config.unLockLevel + 1, Player.MergeLevel);
        Assert.False(Map.IsZoneOpen(ClosedZone));
        // Settle closes the window, and with that the waiting zone may open.
        Settle(game);
        Assert.True(Map.IsZoneOpen(ClosedZone));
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
        // Both saves are written before the village is entered, as it reads them then. The 0
        // counts the first talk of each building as heard.
        ArchiveLoader.Save("Key_BuildingDialogGroup_1", new SerializableDictionary<int, int> { [Market] = 0, [mill] = 0 });
        // Step 1 of level 0 is the least that counts as begun.
        if (hasBegun)
            ArchiveLoader.Save("MapBuildingArchive_1", new MapBuildingArchive { buildings = new() { [mill] = new() { id = mill, index = 1 } } });
        game.EnterVillage();
        Assert.Equal(!hasBegun, Map.IsBuildingLocked(mill));
        // Who has begun isn't held up, so there is no hint to look for.
        if (hasBegun)
            return;
        Vector2 place = Map.mapView.GetBuildingItem(mill)!.GetFoot();
        Map.mapView.MoveCamera(place, 0, null);
        game.Seconds(1);
        // The foot is where the building touches the ground; a point 60 above it lies on the
        // building itself.
        game.Tap(Map.mapView.TransMapToScreenPos(place + new Vector2(0, 60)));
        game.Seconds(.5f);
        Assert.Equal("First: Bakery", game.TextOf("UIGameTips/TextTips"));
        // The lock is asked anew each time: it falls as soon as the bakery is complete, without
        // loading the map again.
        Map.buildingManager.SetLevel(Bakery, Map.buildingManager.GetConfig(Bakery)!.levels.Count, 0);
        Assert.False(Map.IsBuildingLocked(mill));
    });

    /// <summary>
    /// While the editor mode is on, the camera follows a drag but the tips of buildings open
    /// nothing. In between, decos and zones are added and removed again, so that the map ends as it
    /// began.
    /// </summary>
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

        // Tiles lie slanted on the map: one step along the first axis goes 100 to the right and 59
        // down.
        var thing = new TileItem("Building_market", new(1, 0));
        bool isGone = false;
        thing.OnDestroy += () => isGone = true;
        Assert.Equal(new(100, -59), thing.GetMapPosition());
        thing.Destroy();
        // No frame has passed since Destroy, so the event must have been raised within the call.
        Assert.True(isGone);
        MapDataConfig.DecoConfig tree = Map.mapManager.AddDeco(default, "Building_market");
        Map.mapView.ShowDeco(tree);
        Map.mapManager.RemoveDeco(tree);
        Assert.DoesNotContain(tree, Map.mapManager.GetConfig().decos);
        // No player here has level 100, so the new zone has to be under its cloud. The logic knows
        // of added and removed zones only after ReloadZones.
        Map.mapManager.AddZone(new() { id = 99, unLockLevel = 100 });
        Map.ReloadZones();
        Assert.Equal(EMapZoneState.UnderCloud, Map.GetZone(99)?.state);
        Map.mapManager.RemoveZone(99);
        Map.ReloadZones();
        Assert.Null(Map.GetZone(99));

        // The same tap that did nothing in the mode must work again, or the mode would have left
        // something locked.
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
        // For these 400 units at this speed the camera is still on its way after .8 seconds and
        // has come by 1.2.
        Map.mapView.MoveToScreenCenter(there, speed: .4f, () => hasCome = true);
        game.Seconds(.8f);
        Assert.False(hasCome);
        game.Seconds(.4f);
        Assert.True(hasCome && Map.mapView.IsPosInCamera(there));
        // The orthographic size is half the height of the view, so a point one unit further than
        // that above the middle is just out of sight.
        Assert.False(Map.mapView.IsPosInCamera(there + new Vector2(0, Map.mapView.GameCamera.OrthographicSize + 1)));
        // From the map to the screen and back to a tile must give the tile one began with.
        Assert.Equal(GameMapView.TransMapToTile(there), Map.mapView.GetBlockByTouch(Map.mapView.TransMapToScreenPos(there)));
    });

    [Fact]
    public void The_camera_may_go_further_when_the_zones_beyond_have_opened() => Fresh.Game(static game =>
    {
        Open(game);
        Vector2 mill = new(600, 1200);
        Assert.False(Map.mapView.IsInEdge(mill, 0, 0));
        Assert.True(Map.mapView.IsInEdge(Map.GetZone(ClosedZone + 1)!.config.cloudUIPos, 0, 0));   // one sees what will open next
        // The level alone is just a number; the message tells the map to work out its edges again.
        Player.MergeLevel = 9;
        MessageCenter.SendMessage(MessageName.ON_LEVEL_CHANGE);
        Assert.True(Map.mapView.IsInEdge(mill, 0, 0));
    });
}
