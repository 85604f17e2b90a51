/*
 * Drives the bar with taps and compares its cards, buttons and reward box with the state of the
 * board and the player. Most tests begin with Open, which enters the board and hands out the
 * current bar; the one about feature buttons logs in by itself, because levels and bundles have to
 * be set before the board opens. After a change the tests let game time run, since the bar follows
 * in its updates and animations, and only then look at the result.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The bar above the first board of the real content.</summary>
public class UIMergeTopTests
{
    static MergeLogic Board => MergeLogic.Instance!;

    static UIMergeTop Open(TestGame game)
    {
        // Has to come first, as the current bar is taken for granted right after it.
        game.EnterBoard();
        return UIMergeTop.Current!;
    }

    /// <summary>
    /// Sorted by id, so that expected lists don't depend on where the cards stand. A test about the
    /// places has to read taskItems itself.
    /// </summary>
    static List<int> Orders(UIMergeTop bar) => [.. bar.taskItems.Select(static card => card.taskItem.id).Order()];

    [Fact]
    public void A_tap_on_Serve_hands_in_an_order_and_the_next_ones_come() => Fresh.Game(static game =>
    {
        UIMergeTop bar = Open(game);
        Assert.Equal([101], Orders(bar));
        Assert.False(bar.taskItems[0].m_finished);

        // Noted before the needed item is added: serving must bring the count back to this number,
        // not to one less.
        int need = bar.taskItems[0].taskItem.collects[0].mergeId, had = Board.GetAreaItemCount(need), stars = LocalUser.Current.Star;
        // Any free cell will do. First throws if the board has none.
        Board.SetMergeItem(BoardGrid.Cells.First(static cell => Board.GetMergeItem(cell) == null), need / 100, need % 100);
        // Gives the bar time to notice the item and mark the order as finished.
        game.Seconds(1);
        Assert.True(bar.taskItems[0].m_finished);

        game.Tap("UIMergeTop/ButtonCollect");
        game.Seconds(4);
        Assert.Equal([102, 103], Orders(bar));
        // One item was added and one handed in, so the count is as before, and the order has paid
        // 4 stars.
        Assert.Equal((had, stars + 4), (Board.GetAreaItemCount(need), LocalUser.Current.Star));
        // Serving must leave neither an event that waits nor a flow that runs, or the board would
        // stay busy.
        Assert.False(EventStateManager.HasEvent(EventStateManager.EventType.FinishMergeTask));
        Assert.False(GameApp.Instance!.GlobalFlowManager.IsRunning());
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// The columns are the chain (0 the needed one, 1 the next group, -1 the producer), the
    /// distance from the needed level, and whether the card nods.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false)]    // it is there
    [InlineData(0, -1, true)]    // merges into it
    [InlineData(0, 1, false)]    // too far up the chain
    [InlineData(1, 0, false)]    // another chain
    [InlineData(-1, 0, true)]    // its producer
    public void An_order_nods_to_an_item_that_leads_to_what_it_needs(int chain, int level, bool nods) => Fresh.Game((chain, level, nods), static (game, data) =>
    {
        UIMergeTop bar = Open(game);
        // Taken from the order on the card, so the rows hold whatever item the first order asks
        // for.
        MergeDataManager.ParseMergeId(bar.taskItems[0].taskItem.collects[0].mergeId, out int group, out int needed);
        (int other, int producer) = (group + 1, ChainSettingData.Instance.chainTree.Find(tree => tree.coverGroupId.Contains(group))!.containerGroupId);
        Position cell = new(3, 4);
        // If the order needs 402, the rows put down 402, 401, 403, then 503, and at last level 3
        // of the producer. The distance counts in the needed chain alone.
        Board.SetMergeItem(cell, data.chain switch { 0 => group, 1 => other, _ => producer }, data.chain == 0 ? needed + data.level : 3);
        Board.RefreshArea();
        // The nod answers a tap on the item; lying on the board is not enough.
        game.Tap(BoardHand.Over(cell.x, cell.y));
        Assert.Equal(data.nods, SceneObject.FindActive("CollectItem1")!.Get<ClipPlayer>()!.IsPlaying("Ani_TaskItem"));
    });

    [Fact]
    public void Buttons_of_features_fill_columns_of_two_before_the_orders() => Fresh.Game(static game =>
    {
        game.Login(hasEvents: true);
        game.EnterVillage();
        // Set before the board opens, so that the entry of the week challenge is unlocked when the
        // bar is built.
        LocalUser.Current.MergeLevel = WeekChallengeSettingData.Instance.OpenLevel;
        foreach (string bundle in new[] { "ui/ui_battlepass", "ui/ui_piggybank", "ui/ui_weekchallenge" })
            MapState.CheckBundle(bundle);
        game.OpenBoard();
        game.Seconds(2);
        // Pig and pass share the first column, which leaves the week challenge to start the next
        // one.
        Assert.Equal(UIMergeTop.PassEntry, Below(UIMergeTop.PiggyEntry));
        Assert.True(At(UIMergeTop.WeekEntry).X < UIMergeTop.Current!.taskItems[0].transform.Position.X);

        // Three steps take the pig away: the level bars a new one, the saved one is deleted, and a
        // new manager then starts without it.
        PiggyBankSettingData.Instance.OpenLevel = 99;
        DB.DeleteKey("UserPiggyBankData");   // who has a pig keeps it
        _ = new PiggyBankManager();
        game.Seconds(2);
        // The gap closes: the pass moves to the top, and the week challenge comes up from the next
        // column to stand below it.
        Assert.Equal(UIMergeTop.WeekEntry, Below(UIMergeTop.PassEntry));

        MergeLogic.Instance!.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 403, count = 1 }, refresh: true, "");
        game.Seconds(1);
        // The reward box takes the first place, so the pass slips to the second.
        Assert.Equal(UIMergeTop.PassEntry, Below("GiftItems"));

        static Vector3 At(string entry) => SceneObject.FindActive(entry)!.Transform.Position;
        // Gives the active entry with exactly the same X and a lower Y, or null at the bottom of a
        // column. With two to a column there is one candidate at most.
        static string? Below(string entry) => new[] { "GiftItems", UIMergeTop.PiggyEntry, UIMergeTop.PassEntry, UIMergeTop.WeekEntry }
            .FirstOrDefault(other => SceneObject.FindActive(other) != null && At(other).X == At(entry).X && At(other).Y < At(entry).Y);
    });

    [Fact]
    public void Buttons_make_room_for_the_first_order() => Fresh.Game(static game =>
    {
        UIMergeTop bar = Open(game);
        MergeLogic.Instance!.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 403, count = 1 }, refresh: true, "");
        game.Seconds(2);
        RectTransform row = game.Find("UIMergeTop/Orders").Rect, column = game.Find("ButtonContent").Rect;
        // Measured before the row gets narrow, to show later that the buttons have kept their
        // line.
        float line = Line();
        // Makes the row 20 too short on purpose: if the order ends at 350, the row is 330 wide,
        // and TrySortItem has to win the difference.
        row.Width = End() - 20;
        bar.TrySortItem();
        game.Seconds(1);
        Assert.True(End() <= row.Width, $"ends at {End()} of {row.Width}");
        Assert.Equal(line, Line(), .01f);

        // Turned into world coordinates, because a column that is scaled or moved would hide the
        // shift in its own ones.
        float Line() => column.ToWorld(new(0, column.Rect.Min.Y + 45, 0)).Y;   // on which the lower buttons stand
        // The right edge of the first card, reckoned from its middle.
        float End() => bar.taskItems[0].transform.AnchoredPosition.X + bar.taskItems[0].transform.Width / 2;
    });

    [Fact]
    public void After_the_story_an_order_for_materials_that_a_building_awaits_stands_first() => Fresh.Game(static game =>
    {
        UIMergeTop bar = Open(game);
        (LocalUser.Current.FinishMainChapter, AutoTaskManager.BuildingWaitsForMaterials) = (true, static () => true);
        // Built by hand with an id of its own, so that it can't be mixed up with an order of the
        // story.
        MergeTask.TaskItem order = new()
        {
            id = 20000, type = MergeTask.TaskType.Auto, collects = [new() { mergeId = 506, count = 1 }],
            rewards = [new() { type = MergeReward.RewardType.MergeItem, mergeId = 7700 }],
        };
        // Added after 101 is there already, so standing first can't come from the order of
        // arrival.
        MergeTaskManager.Instance!.AddCurrentTask(order);
        Board.mergeView.RefreshNewTaskItem();
        game.Seconds(1);
        // Read straight from the cards and not through Orders, which would sort the places away.
        Assert.Equal([order.id, 101], bar.taskItems.Select(static card => card.taskItem.id));
    });

    [Fact]
    public void Handcarts_lie_before_all_other_rewards() => Fresh.Game(static game =>
    {
        UIMergeTop bar = Open(game);
        // Goes into the list directly, past AddRewardItem, so that the mixed order lasts until the
        // button is refreshed.
        Board.GetRewardItems().AddRange(((int[])[403, Items.Handcart, 404, Items.Handcart]).Select(static id => new UserMergeData.RewardItem { mergeId = id }));
        bar.RefreshGiftBtn(hideImg: false);
        // The refresh sorts the board's own list, not just what is shown, and 403 stays before
        // 404.
        Assert.Equal([Items.Handcart, Items.Handcart, 403, 404], Board.GetRewardItems().Select(static reward => reward.mergeId));
    });

    [Fact]
    public void A_tap_on_the_reward_box_puts_the_next_item_on_the_board() => Fresh.Game(static game =>
    {
        UIMergeTop bar = Open(game);
        Assert.False(bar.rewardBtnShowed);
        Board.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 403, count = 2 }, refresh: true, "");
        game.Seconds(.5f);
        Assert.True(bar.rewardBtnShowed);
        game.Tap("UIMergeTop/GiftItems");
        game.Seconds(2);
        // One tap takes one item, although both came as a single reward with a count of 2.
        Assert.Equal((1, 1), (Board.GetRewardItemCount(), Board.GetAreaItemCount(403)));
        game.Tap("UIMergeTop/GiftItems");
        game.Seconds(2);
        // The box goes away with its last item.
        Assert.Equal((0, 2, false), (Board.GetRewardItemCount(), Board.GetAreaItemCount(403), bar.rewardBtnShowed));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>Orders take each tap at once, or who serves several would lose every other one.</summary>
    [Fact]
    public void A_tap_meant_for_the_order_that_stood_there_before_does_not_open_the_reward_box() => Fresh.Game(static game =>
    {
        UIMergeTop bar = Open(game);
        int need = bar.taskItems[0].taskItem.collects[0].mergeId;
        // Lets the order be served, so that there is a Serve button a player could be aiming at.
        Board.SetMergeItem(Board.GetEmptyAreaPos(), need / 100, need % 100);
        game.Seconds(1);
        // The box moves into the place where the order stood a moment ago.
        Board.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 403, count = 1 }, refresh: true, "");
        game.Seconds(.1f);   // the box has come, and the order slides aside
        game.Tap("UIMergeTop/GiftItems");
        game.Seconds(1);
        // The early tap did nothing at all: the item still waits, and 101 has not been served.
        Assert.Equal((1, 101), (Board.GetRewardItemCount(), Assert.Single(Orders(bar))));
        // The same tap counts once the bar has been at rest for a while.
        game.Tap("UIMergeTop/GiftItems");
        game.Seconds(2);
        game.Tap("UIMergeTop/ButtonCollect");
        game.Seconds(4);
        Assert.Equal((0, 2), (Board.GetRewardItemCount(), Orders(bar).Count));
    });
}
