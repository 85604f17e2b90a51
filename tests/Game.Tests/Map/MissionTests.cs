/*
 * Follows the two kinds of missions, collecting clues and serving an order, through the map, the
 * board and the saved archives. Open prepares the save and enters the village, Tip opens a
 * mission's panel, and Press taps its large button and skips the talk that follows. Put and Clues
 * work on the board directly, so that a test needs no real merges. Many tests end by checking that
 * no error was logged.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Map;

/// <summary>What people on the map ask for, from accepting it to its reward, on the real content.</summary>
public class MissionTests
{
    const int PiasClues = 101, ShipsBiscuits = 201, OfTheHarbour = 103, Market = 1, Clue = 85;

    static GameMapLogic Map => GameMapLogic.Instance!;
    static MissionManager_Collect Missions => Map.missionCollect;
    static MergeLogic Board => MergeLogic.Instance!;
    static LocalUser Player => LocalUser.Current;

    /// <summary>Where the market is built, so that Pia has come, and the player has reached the level of the first order.</summary>
    static void Open(TestGame game, MissionArchive_Collect? collect = null, MissionArchive_Task? task = null)
    {
        // The level and the archives must be written before the village is entered, as the
        // missions there start from them. Without arguments empty archives are saved, so no
        // mission is running.
        game.Login();
        Player.MergeLevel = 5;
        ArchiveLoader.Save("MapBuildingArchive_1", new MapBuildingArchive { buildings = new() { [Market] = new() { id = Market, level = 3 } } });
        ArchiveLoader.Save("MissionArchive_Collect", collect ?? new());
        ArchiveLoader.Save("MissionArchive_Task", task ?? new());
        game.EnterVillage();
    }

    static void Tip(TestGame game, int mission)
    {
        game.Tap($"MapUI_MissionTip_{mission}/m_buttonMission");
        game.Seconds(1);
    }

    /// <summary>Taps the large button of the open panel, and lets people say what they have to.</summary>
    static void Press(TestGame game, string panel)
    {
        game.Tap(panel + "/m_buttonMission");
        game.Seconds(3);
        Assert.True(Windows.IsActive<UIDialog>());
        game.Tap("UIDialog/m_buttonSkip");
        game.Seconds(2);
        // The talk may have taken the panel's place or the panel may be back behind it. It is
        // closed only if it can still be hit.
        if (Aim.At(panel).Count == 0)
            return;
        game.Tap(panel + "/m_buttonClose");
        game.Seconds(1);
    }

    /// <summary>
    /// Places an item on the first free cell and returns that cell. The id holds the group in front
    /// and the level in its last two digits: 404 is group 4, level 4. On a full board First throws.
    /// </summary>
    static Position Put(int mergeId)
    {
        Position cell = BoardGrid.Cells.First(static cell => Board.GetMergeItem(cell) == null);
        Board.SetMergeItem(cell, mergeId / 100, mergeId % 100);
        return cell;
    }

    /// <summary>
    /// Counts by group, so clues of different levels count alike. An empty cell gives null, which
    /// equals no group.
    /// </summary>
    static int Clues() => BoardGrid.Cells.Count(static cell => Board.GetMergeItem(cell)?.groupId == Clue);

    /// <summary>
    /// Names the signs of the tip that can be seen, in the order of this array. The result is empty
    /// when the tip itself is gone.
    /// </summary>
    static string[] ShownSigns(int mission) =>
        [.. new[] { "m_imageAccept", "m_imageInProgress", "m_imageComplete" }.Where(sign => Aim.At($"MapUI_MissionTip_{mission}/{sign}").Count > 0)];

    [Theory]
    [InlineData(8, 30)]
    [InlineData(40, 5)]    // a row without a chance takes that of the last one
    [InlineData(120, 5)]
    public void The_value_of_an_item_says_how_often_its_merge_drops_a_clue(int value, int percent) => Fresh.Game((value, percent), static (_, row) =>
    {
        // The row is the first whose value is not below the item's: 8 falls to the row of 10 with
        // 30 percent, 40 to the row of 50, which has no chance and so takes the 5 of the last row.
        // 120 lies beyond them all and takes the last one too.
        TestBoard.OpenTexts(("MissionConfig_Collect", new MissionConfig_Collect
        {
            missions = new() { [1] = new() { id = 1, targetItem = 400, targetScore = 5 } },
            missionProbabilities = [new() { value = 10, probability = 30 }, new() { value = 50 }, new() { value = 100, probability = 5 }],
        }));
        TestBoard.Start();
        var missions = new MissionManager_Collect();
        missions.LoadData(1);
        // Before the mission is accepted there is nothing to drop for.
        Assert.False(missions.NeedGenMissionItem(row.value));
        missions.AcceptMission(1);
        // With 5000 tries a chance of 30 percent has a standard deviation of about .65 points, so
        // the allowed 2 points are some three deviations wide.
        const int merges = 5000;
        Assert.InRange(Enumerable.Range(0, merges).Count(_ => missions.NeedGenMissionItem(row.value)) * 100f / merges, row.percent - 2, row.percent + 2);
        // The score now equals the target of 5, and from here no try may bring a clue.
        missions.AddMissionScore(5);
        Assert.DoesNotContain(Enumerable.Range(0, 100), _ => missions.NeedGenMissionItem(row.value));
    });

    [Fact]
    public void Merges_drop_clues_which_are_collected_and_handed_in() => Fresh.Game(static game =>
    {
        Open(game);
        Assert.Equal(["m_imageAccept"], ShownSigns(PiasClues));
        Tip(game, PiasClues);
        Press(game, "MapUI_MissionInfo_Collect");
        Assert.Equal(["m_imageInProgress"], ShownSigns(PiasClues));

        game.OpenBoard();
        // Chance decides when a clue falls, so up to 200 merges are tried. The merged item is
        // taken away each time, or the board would fill up and Put would find no cell.
        for (int merges = 0; merges < 200 && Clues() == 0; merges++)
        {
            Position merged = Put(404);
            Board.GenMergedRewards(merged);
            Board.RemoveMergeItem(merged);
        }
        Assert.Equal(1, Clues());
        Assert.Equal("<color=red>0</color>/15", game.TextOf("UIMissionItem/m_textScore"));

        // A clue of level 4 counts 32 at once, well over the 15 that are needed. The small clue
        // from the merges stays on the board, and handing in must clear it away.
        Position whole = Put(Clue * 100 + 4);
        Assert.True(Board.CollectItem(whole));
        game.Seconds(3);
        Assert.Equal("<color=green>32</color>/15", game.TextOf("UIMissionItem/m_textScore"));

        int diamonds = Player.Diamond;
        game.Tap("UIMissionItem/m_buttonFinish");
        game.Seconds(2);
        Press(game, "MapUI_MissionInfo_Collect");
        // Compared in one tuple: the reward of 3 diamonds, the board without clues, and the
        // mission marked as finished.
        Assert.Equal((diamonds + 3, 0, true), (Player.Diamond, Clues(), Missions.IsFinish(PiasClues)));
        Assert.Empty(ShownSigns(PiasClues));
        Assert.False(EventStateManager.HasEvent(EventStateManager.EventType.SenMissionReward));
        game.OpenBoard();
        Assert.Empty(Aim.At("UIMissionItem"));
        Assert.Empty(game.ErrorLines);
    });

    /// <param name="isQuick">The player looks at something else while the rewards still fly.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_mission_of_another_map_is_handed_in_on_the_board(bool isQuick) => Fresh.Game(isQuick, static (game, isQuick) =>
    {
        // The village is map 1 while this mission belongs to map 2. Its saved score is already
        // high enough, so the board offers the finish button at once.
        Open(game, new() { currentMission = new() { missionId = OfTheHarbour, score = 60 } });
        game.OpenBoard();
        UIMergeTop.Current!.MoveScroll(game.Find("UIMissionItem").Rect, withAnim: false, null);
        game.Seconds(1);
        int diamonds = Player.Diamond;
        game.Tap("UIMissionItem/m_buttonFinish");
        game.Seconds(1);
        game.Tap("UIMissionInfo/m_buttonMission");
        // Leaving the panel and opening the shop must neither lose the reward nor let the late end
        // of the flight close the shop.
        if (isQuick)
        {
            game.Back();
            Windows.Pop<UIShop>();
        }
        game.Seconds(3);
        Assert.Equal((diamonds + 8, true), (Player.Diamond, Missions.IsFinish(OfTheHarbour)));
        Assert.Equal((false, isQuick), (Windows.IsActive<UIMissionInfo_Collect>(), Windows.IsActive<UIShop>()));
        Assert.Empty(Aim.At("UIMissionItem"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Another_mission_takes_the_place_of_one_from_another_map_after_a_question() => Fresh.Game(static game =>
    {
        Open(game, new() { currentMission = new() { missionId = OfTheHarbour, score = 7 } });
        // A clue of the old mission lies on the board, and must be gone once the new mission has
        // taken over.
        Put(Clue * 100);
        Tip(game, PiasClues);
        game.Tap("MapUI_MissionInfo_Collect/m_buttonMission");
        game.Seconds(1);
        // The button counts down before it works. After one second it still shows 2, so this tap
        // must change nothing, while the one about three seconds later is accepted.
        Assert.Equal("(2)OK", game.TextOf("UIMessageBox/ButtonRight"));
        game.Tap("UIMessageBox/ButtonRight");
        game.Seconds(1);
        Assert.True(Missions.HasMapMission(2));   // there is time to think first
        game.Seconds(2);
        game.Tap("UIMessageBox/ButtonRight");
        game.Seconds(2);
        Assert.Equal((PiasClues, 0, 0), (Missions.GetCurrentMission()!.missionId, Missions.GetCurrentMission()!.score, Clues()));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void An_order_from_the_map_is_served_there() => Fresh.Game(static game =>
    {
        Open(game);
        Tip(game, ShipsBiscuits);
        Press(game, "MapUI_MissionInfo_Task");
        // The order comes from the mission's own configuration, and accepting the mission must
        // have put it among the tasks of the board.
        MergeTask.TaskItem order = Map.missionTask.GetConfig(ShipsBiscuits)!.item;
        Assert.Contains(order, MergeTaskManager.Instance!.currentTasks);
        Assert.Equal(["m_imageInProgress"], ShownSigns(ShipsBiscuits));

        foreach (MergeTask.CollectItem need in order.collects)
            Put(need.mergeId);
        game.OpenBoard();
        game.RunUntil(() => UIMergeTop.Current!.GetTaskItem(order) is { m_finished: true });
        UIMergeTop.Current!.GetTaskItem(order)!.OnClickCollect();
        game.Seconds(2);
        // Serving it on the board does not end this order: it remains among the tasks until the
        // panel on the map hands it in, and the 45 stars come then.
        Assert.Contains(order, MergeTaskManager.Instance.currentTasks);
        int stars = Player.Star;
        Press(game, "MapUI_MissionInfo_Task");
        Assert.Equal((stars + 45, true), (Player.Star, Map.missionTask.IsFinish(ShipsBiscuits)));
        Assert.DoesNotContain(MergeTaskManager.Instance.currentTasks, task => task.id == order.id);
        Assert.Empty(ShownSigns(ShipsBiscuits));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void An_order_from_the_map_that_is_given_up_leaves_the_board_with_the_next_map() => Fresh.Game(static game =>
    {
        Open(game);
        Tip(game, ShipsBiscuits);
        Press(game, "MapUI_MissionInfo_Task");
        MergeTask.TaskItem order = Map.missionTask.GetConfig(ShipsBiscuits)!.item;
        Map.missionTask.CancelMission(ShipsBiscuits);
        Assert.False(Map.missionTask.HasMapMission(1));
        // Giving up removes the mission from the map at once, but its order stays on the board
        // until the map is loaded again.
        Assert.Contains(order, MergeTaskManager.Instance!.currentTasks);
        GameApp.Instance!.ReloadState(new MapState(1, MapState.LoadingType.ReloadMap));
        game.RunUntil(GameWays.IsVillageReady);
        Assert.DoesNotContain(MergeTaskManager.Instance!.currentTasks, task => task.id == order.id);
        Assert.Equal(["m_imageAccept"], ShownSigns(ShipsBiscuits));

        Map.missionTask.AcceptMission(ShipsBiscuits);
        // Accepting it a second time must add the order once, not beside a leftover of the first
        // time.
        Assert.Single(MergeTaskManager.Instance.currentTasks, task => task.id == order.id);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Saved_missions_that_are_no_more_leave_room_for_others() => Fresh.Game(static game =>
    {
        Open(game, new() { currentMission = new() { missionId = 999, score = 3 } }, new() { currentMissions = [998, ShipsBiscuits] });
        // The order 998 leaves the one line of error, while the unknown collecting mission 999 is
        // dropped without a word. The known order beside 998 must survive and bring its task to
        // the board.
        Assert.EndsWith("998 is no more.", Assert.Single(game.ErrorLines));
        Assert.Contains(MergeTaskManager.Instance!.currentTasks, static task => task.id == 30201);
        Tip(game, PiasClues);
        Press(game, "MapUI_MissionInfo_Collect");
        Assert.Equal(PiasClues, Missions.GetCurrentMission()!.missionId);
    });
}
