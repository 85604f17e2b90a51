/*
 * Checks which hint the board gives to an idle player, when it comes and what sends it away. Most
 * tests enter the real game with Open, replace the items with Lay and let ExpectFinger wait for a
 * finger of the right kind at the right place. A hint is either one of three finger objects, which
 * Finger looks for by name, or a movement of the item pictures. The waits are built on
 * MergeViewNormal.HelpInterval, which depends on the player's level, so the level has to be set
 * before the waiting starts.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>Hints on a board with the real items.</summary>
public class HelpTests
{
    /// <summary>
    /// Names of objects in the scene. They are compared literally, so the suffix that a copied
    /// object gets belongs to them.
    /// </summary>
    const string Tap = "FingerClick(Clone)", DoubleTap = "FingerDoubleClick(Clone)", Drag = "FingerDrag(Clone)";

    /// <summary>
    /// An item number is its group times 100 plus its level: 303 is level 3 of group 3, and Lay
    /// takes it apart again.
    /// </summary>
    const int Producer = 303, Cherries = 402, BestFruit = 409;

    static readonly Position s_first = new(1, 2), s_second = new(4, 6);

    static MergeLogic Board => MergeLogic.Instance!;

    static void Open(TestGame game, int level = 1)
    {
        game.Login();
        LocalUser.Current.MergeLevel = level;
        game.EnterVillage();
        game.OpenBoard();
    }

    /// <summary>
    /// Gives the first active finger in this order, or null when there is none.
    /// </summary>
    static string? Finger() => Array.Find([Tap, DoubleTap, Drag], static name => SceneObject.FindActive(name) != null);

    static void ExpectFinger(TestGame game, string kind, Vector2 over)
    {
        // One second beyond the interval is allowed; after that RunUntil throws and the test
        // fails.
        game.RunUntil(static () => Finger() != null, MergeViewNormal.HelpInterval + 1);
        Assert.Equal(kind, Finger());
        Assert.InRange(Vector2.Distance(over, game.ScreenPoint(kind)), 0, 2);
    }

    /// <summary>Leaves only these items on the board.</summary>
    static void Lay(params IEnumerable<(Position Cell, int MergeId)> items)
    {
        // Every cell is emptied first, so no item from the player's own board can cause a hint.
        foreach (Position cell in BoardGrid.Cells)
            Board.RemoveMergeItem(cell);
        foreach ((Position cell, int mergeId) in items)
            Board.SetMergeItem(cell, mergeId / 100, mergeId % 100);
        // The view is refreshed and its hint reset only after all items lie, so that it judges the
        // finished board.
        Board.RefreshArea();
        Board.mergeView.ResetHelpPos();
    }

    static Vector2 Over(Position cell) => BoardHand.Over(cell.x, cell.y);

    [Fact]
    public void A_finger_shows_an_idle_beginner_what_helps_most_and_goes_with_the_first_touch() => Fresh.Game(static game =>
    {
        Open(game);
        Lay((s_first, Producer));
        ExpectFinger(game, DoubleTap, Over(s_first));
        game.Press(new(20, 20));
        Assert.Null(Finger());
        game.Release(new(20, 20));
        // Just short of a full interval after the touch there must be no finger yet: a touch
        // starts the waiting anew.
        game.Seconds(MergeViewNormal.HelpInterval - .2f);
        Assert.Null(Finger());
        ExpectFinger(game, DoubleTap, Over(s_first));
        // Untouched, the finger also goes by itself.
        game.RunUntil(static () => Finger() == null, 3);

        MergeTask.CollectItem need = MergeTaskManager.Instance!.currentTasks[0].collects[0];
        // The producer still lies there, so a finger on the collect button shows that an order
        // ready to be served comes before producing.
        Lay((s_first, Producer), (s_second, need.mergeId));
        game.Seconds(1);
        ExpectFinger(game, Tap, game.ScreenPoint("UIMergeTop/ButtonCollect"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void No_finger_points_at_what_lies_below_a_question() => Fresh.Game(static game =>
    {
        Open(game);
        Lay((s_first, Producer));
        Windows.Get<UIMessageBox>().SetLeftButton(null).SetRightButton(null).ShowMessage();
        // The timeout is the proof: in twice the usual interval no finger came while the message
        // box was open.
        Assert.Throws<TimeoutException>(() => game.RunUntil(static () => Finger() != null, MergeViewNormal.HelpInterval * 2));
        game.Tap("UIMessageBox/ButtonLeft");
        ExpectFinger(game, DoubleTap, Over(s_first));
    });

    [Fact]
    public void Hints_come_again_after_somebody_else_took_their_finger() => Fresh.Game(static game =>
    {
        Open(game);
        Lay((s_first, Producer));
        ExpectFinger(game, DoubleTap, Over(s_first));
        // Takes the double click finger away from the board's own hint, at another place. After it
        // has gone and the player has touched the screen, the board must be able to show its hint
        // again.
        FingerManager.Instance!.PlayDoubleClickFinger(default, null);
        game.RunUntil(static () => Finger() == null);
        game.Press(new(20, 20));
        game.Release(new(20, 20));
        ExpectFinger(game, DoubleTap, Over(s_first));
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_finger_goes_with_the_board_and_when_rewards_come(bool leaves) => Fresh.Game(leaves, static (game, leaves) =>
    {
        Open(game);
        Lay((s_first, Producer));
        ExpectFinger(game, DoubleTap, Over(s_first));
        if (leaves)
            Board.HideMergeArea(showHud: true, null);
        else
        {
            new MergeReward { type = MergeReward.RewardType.Diamond }.Accept("Test");
            GameRewardManager.Instance!.Show(UIWindowManager.WindowMode.Normal);
        }
        // Two frames are far too short for the finger to end by itself, so its absence comes from
        // the board's leaving or from the reward window.
        game.Frame(2);
        Assert.Null(Finger());
    });

    [Fact]
    public void A_pair_is_hinted_at_when_there_is_nothing_to_produce() => Fresh.Game(static game =>
    {
        Open(game);
        Lay((s_first, Cherries), (s_second, Cherries));
        ExpectFinger(game, Drag, Over(s_first));
    });

    [Fact]
    public void Experienced_players_only_see_a_pair_nudge() => Fresh.Game(static game =>
    {
        Open(game, level: 10);
        Lay((s_first, Cherries), (s_second, Cherries));
        // The nudge moves the "Ani" child of an item's view, so that child is what gets measured.
        Transform first = Picture(s_first), second = Picture(s_second);
        (Vector3 firstPlace, Vector3 secondPlace) = (first.Position, second.Position);
        float apart = Vector3.Distance(firstPlace, secondPlace), nearest = apart;
        // Samples every tenth of a second, as the nudge is over soon and a look at the end would
        // miss it.
        for (float waited = 0; waited < MergeViewNormal.HelpInterval + 2; waited += .1f)
        {
            game.Seconds(.1f);
            Assert.Null(Finger());
            Assert.InRange(Vector3.Distance(first.Position, firstPlace), 0, 21);
            nearest = Math.Min(nearest, Vector3.Distance(first.Position, second.Position));
        }
        // Both pictures have to move: the first may go no further than 21, so a gap smaller by 30
        // or more needs the second one, too. The range is wide because the samples can miss the
        // closest moment.
        Assert.InRange(apart - nearest, 30, 41);
        Assert.Equal((firstPlace, secondPlace), (first.Position, second.Position));

        static Transform Picture(Position cell) => Board.GetMergeBlockView(cell)!.transform.Object.Find("Ani")!.Transform;
    });

    [Fact]
    public void A_full_board_hints_at_no_producer_until_there_is_room() => Fresh.Game(static game =>
    {
        Open(game);
        // Every other cell holds the same fruit, yet no finger may come: these are no pair to hint
        // at, and a producer has no room for what it makes.
        Lay(BoardGrid.Cells.Select(static cell => (cell, cell == s_first ? Producer : BestFruit)));
        for (float waited = 0; waited < MergeViewNormal.HelpInterval + 1; waited += .1f)
        {
            game.Seconds(.1f);
            Assert.Null(Finger());
        }
        Board.RemoveMergeItem(s_second);
        ExpectFinger(game, DoubleTap, Over(s_first));
    });

    [Theory]
    [InlineData(3, 6)]
    [InlineData(12, 15)]
    [InlineData(120, 15)]
    public void Hints_take_longer_for_higher_levels(int level, float seconds) => Fresh.Game((level, seconds), static (game, expected) =>
    {
        TestBoard.Start();
        Assert.Equal(10, MergeViewNormal.HelpInterval);
        // Each entry holds up to its level. Level 3 falls under 5 and gets 6 seconds; level 12
        // falls under 20, which has no interval, and gets the 15 of the next entry; level 120 lies
        // beyond all entries and gets the last one's 15.
        MergeAppSettingData.Instance.helpIntervals = [new() { level = 5, interval = 6 }, new() { level = 20 }, new() { level = 99, interval = 15 }];
        LocalUser.Current.MergeLevel = expected.level;
        Assert.Equal(expected.seconds, MergeViewNormal.HelpInterval);
    });

    [Fact]
    public void Whoever_asks_for_a_finger_is_told_once_when_it_has_gone() => Fresh.Game(static game =>
    {
        Open(game);
        FingerManager fingers = FingerManager.Instance!;
        List<string> told = [];
        // A second click finger takes this one's place, and its callback is never told: the list
        // later holds "tap" alone.
        fingers.PlayClickFinger(default, () => told.Add("replaced"));
        game.Seconds(.5f);
        fingers.PlayClickFinger(default, () => told.Add("tap"));
        game.Seconds(.8f);
        // By now 1.3 seconds have passed since the first request but only 0.8 since the second, so
        // a leftover end of the first would show here.
        Assert.Empty(told);
        game.Seconds(1);
        Assert.Equal(["tap"], told);

        fingers.PlayFingerDrag(default, new(100, 0, 0), () => told.Add("drag"));
        fingers.PlayDoubleClickFinger(default, () => told.Add("double tap"));
        game.Frame(5);
        // After hiding, both the drag and the double tap must have been told, in the order of
        // their requests.
        fingers.HideAllFinger();
        Assert.Equal(["tap", "drag", "double tap"], told);
        Assert.Null(Finger());
        game.Seconds(3);
        // Hiding again with no finger left must call nobody a second time.
        fingers.HideAllFinger();
        Assert.Equal(3, told.Count);
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData(1)]
    [InlineData(12)]
    public void A_bubble_leans_towards_the_web_that_it_would_open_and_keeps_no_other_hint_away(int level) => Fresh.Game(level, static (game, level) =>
    {
        Open(game, level);
        Lay((s_first, Cherries), (new(0, 8), BestFruit), (new(3, 8), 500), (new(5, 8), 500));
        Board.GetMergeItem(s_first)!.lockLevel = 1;
        // Writes a bubble with cherries straight into the board data. Its time ends 600 seconds
        // from now, so it cannot run out during the test.
        Board.userMergeData[s_second] = new() { rewardFromId = Cherries, rewardCd = GameApp.WaitTime.AddSeconds(600).Ticks };
        Board.RefreshArea();
        Vector3 place = Board.GetMergeBlockView(s_second)!.transform.Position;
        bool HasMoved() => Board.GetMergeBlockView(s_second)!.transform.Object.Find("Ani")!.Transform.Position != place;
        game.RunUntil(HasMoved, MergeAppSettingData.Instance.openBubbleHelpInterval + .5f);
        Assert.Null(Finger());
        Vector3 pair = Board.GetMergeBlockView(new Position(3, 8))!.transform.Position;
        // The other hint depends on the level: a beginner gets a finger, an experienced player
        // sees the pair of 500 move. Either one shows that the bubble doesn't hold it back.
        game.RunUntil(() => Finger() != null || Board.GetMergeBlockView(new Position(3, 8))!.transform.Object.Find("Ani")!.Transform.Position != pair, MergeViewNormal.HelpInterval * 2);
        Assert.Empty(game.ErrorLines);
    });
}
