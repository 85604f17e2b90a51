/*
 * Checks building from the tip on the map to the finished house: paying, growing, saving, and how
 * the panel behaves beside windows, talks and counters. Most tests call Open for a fresh village,
 * then Tip for a building's panel, and tap its upgrade button. Settle lets the growth and the
 * talks after it run out, and Go loads a map again so that changed levels take effect. Progress
 * gives a building's level and the steps done towards the next, and the locks and events of
 * EventStateManager show whether something is still running.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.EventStateManager;

namespace Pebblewick.Tests.Map;

/// <summary>What is built, and the panel on which that is asked for.</summary>
partial class VillageTests
{
    [Fact]
    public void Stars_build_a_step_and_the_next_one_is_offered() => Fresh.Game(static game =>
    {
        Open(game);
        Tip(game, Market);
        // Both are read before the tap, because afterwards the price would be that of the next
        // step.
        int price = Map.mapView.GetBuildingItem(Market)!.GetCoin(), exp = Player.GetCurrentLevelTotalExp();
        game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
        // The stars are taken and the step is counted right after the tap, while the building has
        // yet to grow. The map stays locked until that is over.
        Assert.Equal((1000 - price, (1, 0)), (Player.Star, Progress(Market)));
        Assert.True(Player.GetCurrentLevelTotalExp() > exp);
        Assert.True(HasState(EventState.LockMapEvent));
        Settle(game);
        Assert.Equal(1, DialogManager.Instance!.GetBuildingGroupFinishIndex(Market));   // after the welcome
        Assert.False(HasState(EventState.LockMapEvent));
        // The panel comes back by itself after the growth and offers the next step.
        Assert.NotNull(SceneObject.FindActive("MapUI_BuildingInfo(Clone)"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_building_goes_on_whose_steps_an_update_has_joined() => Fresh.Game(static game =>
    {
        Open(game);
        // Stands for a save with three steps done at level 0, more than the level has now. The
        // next purchase must complete the level, to (1, 0), and still cost stars.
        Map.buildingManager.SetLevel(Market, 0, 3);
        Go(game, map: 1);
        Tip(game, Market);
        game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
        Assert.Equal((1, 0), Progress(Market));
        Assert.True(Player.Star < 1000);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void No_window_comes_by_itself_over_a_building_to_which_the_player_was_just_led() => Fresh.Game(static game =>
    {
        Open(game);
        Map.ShowCanUpgradeBuilding();
        bool hasCome = false;
        // The condition is always met, so nothing but the open panel holds this window back. It
        // must come within a second of closing the panel.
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
        // One star does not pay for the step. The button then takes nothing and opens the board
        // instead, and the way back must restore the map, the counters and the tip.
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
        // Says how far the growth has come when the game is closed, with 0 for directly after the
        // tap.
        game.Frame(frames);
        int stars = Player.Star;
        // Closing is an input like others and is handled in the next frame. The save is then read
        // from the platform's data, not from the running game.
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        byte[] save = game.Platform.Data.Read("save");
        Assert.Equal(stars, DB.ReadFromRaw(save, "UserStar", 0));
        // The new level must be in the save though the growth was cut short, along with the stars
        // that are left.
        Assert.Contains("\"level\":1", DB.ReadFromRaw(save, "MapBuildingArchive_1", ""));

        // Also the next map of this run must find nothing of it.
        GameApp.Instance!.ReloadState(new MapState(1, MapState.LoadingType.ReloadMap));
        game.RunUntil(GameWays.IsVillageReady);
        game.Seconds(2);
        Settle(game);
        Assert.Equal((1, 0), Progress(Market));
        // A lock left over from the interrupted growth would block the map and the windows, and
        // then the bakery's panel could not open either.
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
        // One tap in the middle of the screen and the back key twice are what an impatient player
        // does. None of them may stop the growth, take the price again or leave a lock behind.
        game.Tap(new Vector2(game.Platform.Device.ScreenWidth, game.Platform.Device.ScreenHeight) / 2);
        game.Back();
        game.Back();
        Settle(game);
        Assert.Equal((1000 - price, (1, 0)), (Player.Star, Progress(Market)));
        Assert.False(HasState(EventState.LockMapEvent) || HasState(EventState.LockUIEvent));
        game.Tap("UIHud/m_buttonMerge");
        // The way to the board must be open again once everything has settled.
        game.RunUntil(static () => MergeLogic.Instance!.IsPlaying);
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
        // Leaves a single step to buy, the last of the last level. It brings experience, a new
        // level and a reward in one go, so all of them can be compared with the price.
        Map.buildingManager.SetLevel(Market, levels - 1, last.costs.Count - 1);
        Go(game, map: 1);
        // Puts the state before the purchase into the file, so that the first frames have
        // something whole to read.
        GameApp.Instance!.ForceSave();
        Tip(game, Market);
        game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
        int after = 0;
        for (int frame = 0; frame < 300; frame++)
        {
            game.Frame();
            byte[] save = game.Platform.Data.Read("save");
            // The stars in the file decide which state is expected. The level, the experience and
            // the reward must then all belong to that same state, in whichever frame the game is
            // killed.
            bool isPaid = DB.ReadFromRaw(save, "UserStar", 0) == 1000 - step.items[0].count;
            Assert.Equal(
                (isPaid, isPaid ? step.exp : 0, isPaid ? 1 : 0),
                (Holds("MapBuildingArchive_1", $"\"level\":{levels}"), DB.ReadFromRaw(save, "MergeExp", 0), Holds(nameof(UserMergeData), $"\"rewardItems\":[{{\"mergeId\":{last.rewards[0].mergeId}") ? 1 : 0));
            after += isPaid ? 1 : 0;

            // Searches the saved text as it stands. A key that is not there gives an empty text
            // and so counts as not held.
            bool Holds(string key, string text) => DB.ReadFromRaw(save, key, "").Contains(text, StringComparison.Ordinal);
        }
        // Fewer than 300 means that the file kept the old state for at least one frame, so both
        // sides were seen. At least 60 means that the purchase was written well before the end.
        Assert.InRange(after, 60, 299);
    });

    [Fact]
    public void A_panel_stays_in_sight_when_the_window_becomes_narrow() => Fresh.Game(static game =>
    {
        Open(game);
        foreach (MapItem_Building building in Map.mapView.GetBuildingItems())
        {
            game.Resize(1920, 1080);
            // The panel of the building before is still open, and is removed at once so that the
            // next one starts afresh in the wide window.
            Map.mapView.HideFocusWindow(withAnim: false, force: true);
            Map.mapView.ShowBuildingInfo(building);
            game.Seconds(1);
            foreach (int height in (ReadOnlySpan<int>)[890, 1150])
            {
                game.Resize(400, height);
                game.Seconds(1);
                // In a window 400 wide the left button must lie in the left half and the right one
                // in the right half, both at least 20 from the border.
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
            // A level equal to the number of levels, with no further steps, is a finished house.
            // The levels are set for the loaded map, and Go then loads it again with the houses in
            // their last look.
            houses.ForEach(static house => Map.buildingManager.SetLevel(house.configId, Map.buildingManager.GetConfig(house.configId)!.levels.Count, 0));
            Go(game, map);
            Assert.NotEmpty(houses);
            houses.ForEach(house => AssertWhole(house.configId, SceneObject.FindActive($"{house.template}(Clone)")!));
        }

        void AssertWhole(int id, SceneObject house)
        {
            Map.mapView.ShowBuildingInfo(Map.mapView.GetBuildingItem(id)!);
            game.Seconds(1);
            // Stands for a running upgrade while the panel goes and the new look appears. It has
            // to be ended below, or it would still be running when the next house is shown.
            BeginEvent(EventType.UpgradeBuilding);
            Map.mapView.HideFocusWindow(withAnim: true, force: true);
            game.Seconds(1);
            Map.mapView.GetBuildingItem(id)!.ShowNewLook();
            List<SpriteRenderer> parts = [];
            house.Find("level3")!.Find("House")!.All(parts, inactive: false);
            parts.RemoveAll(static part => part.Object.Name == "Beam");   // of light
            Assert.NotEmpty(parts);
            // The pauses add up, so the house is looked at after 1, 5, 8, 11 and 71 frames.
            foreach (int frames in (ReadOnlySpan<int>)[1, 4, 3, 3, 60])   // it hangs in the air, falls and rests
            {
                game.Frame(frames);
                Vector3 low = Map.mapView.GameCamera.ScreenToWorld(default), high = Map.mapView.GameCamera.ScreenToWorld(new(size.width, size.height, 0));
                foreach (SpriteRenderer part in parts)
                {
                    Rect picture = part.Bounds;
                    // The bounds are local to the part. One point is taken for each side, with the
                    // other coordinate at 0, and moved to the world with the part as it falls.
                    foreach (Vector2 edge in (Vector2[])[new(picture.X, 0), new(picture.Right, 0), new(0, picture.Y), new(0, picture.Top)])
                    {
                        Vector3 at = part.Transform.ToWorld(new(edge, 0));
                        // Sideways the screen is the limit, but upwards it is the line where the
                        // counters begin, which lies in Sight.Top.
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
        // The taps inside the help, also the one that closes it, must not count as taps on the
        // land behind it, which would close the panel.
        AssertOpen();
        game.Tap("UIBuildingHelp/m_buttonClose");
        game.Seconds(1);
        Assert.False(Windows.IsActive<UIBuildingHelp>());
        AssertOpen();

        // With nothing over the panel, the same kind of tap on the land does close it.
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
        // The drag begins on a point of the land where a mere tap would close the panel. The focus
        // on the building must be kept as well.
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
        // Closing must also end the focus event and bring back the counters, whichever way was
        // taken.
        Assert.False(HasEvent(EventType.FocusMapItem));
        Assert.True(HudManager.Instance!.IsShowOver);
    });

    [Fact]
    public void Nothing_covers_a_panel_that_is_still_open_after_people_have_talked() => Fresh.Game(static game =>
    {
        Open(game);
        // Plays the talks that are due on entering the map to their end first, so that the one
        // opened from the panel stands alone.
        DialogManager.Instance!.TriggerOnEnterMap(null);
        Settle(game);
        Transform column = game.Find("UIHud/Right").Transform;
        Tip(game, Market);
        game.Tap("MapUI_BuildingInfo/m_buttonDialog");
        game.Seconds(1);
        game.Tap("UIDialog/m_buttonSkip");
        game.Seconds(2);
        Assert.True(HudManager.Instance!.IsShowOver);
        // The counters are back after the talk, but the right column stays hidden for as long as
        // the panel is open. It is hidden by a scale of zero and stays active, so the reference
        // taken earlier remains good.
        Assert.Equal(Vector3.Zero, column.LocalScale);
        game.Tap("MapUI_BuildingInfo/m_buttonClose");
        game.Seconds(1);
        Assert.Equal(Vector3.One, column.LocalScale);
        Assert.Empty(game.ErrorLines);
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
            // Brings stars home in equal portions until some building can be paid for. What is
            // left over stays, so small and large portions lead to different choices of the next
            // building.
            while (Map.GetCanUpgradeBuilding() == null)
                Player.Star += stars;
            Map.ShowCanUpgradeBuilding();
            game.Seconds(1);
            game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
            Settle(game);
            // The hammer must not scatter the stars: at most two houses may be begun and
            // unfinished at a time.
            Assert.InRange(Map.mapView.GetBuildingItems().Count(static building => building.HasBegun && !building.IsFinish()), 0, 2);
        }
        // Twenty steps have to be enough for both houses. If not, the loop ends and this fails
        // instead of running on.
        Assert.True(Map.buildingManager.IsFinish(Workshop) && Map.buildingManager.IsFinish(Bakery));
        Assert.Empty(game.ErrorLines);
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
        // The view after loading. The camera returns to it after each building, so that every tip
        // is tried from the same place and not from where the last panel led.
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
        // The top of the view is the camera's height plus OrthographicSize, so this puts the
        // highest tip 100 below the top, where the counters are. Tip must still be able to hit it.
        Map.mapView.MoveCamera(highest.GetUIPosition() - new Vector2(0, Map.mapView.GameCamera.OrthographicSize - 100), 0, null);
        game.Frame(2);
        Tip(game, highest.GetId());
        Assert.NotNull(SceneObject.FindActive("MapUI_BuildingInfo(Clone)"));
    });
}
