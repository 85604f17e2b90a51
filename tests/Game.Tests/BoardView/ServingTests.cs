/*
 * Follows orders on the top bar from being fulfilled to being replaced, with the real animations
 * running in simulated time. Tests usually put the needed items on the board, tap the collect
 * button or call the card's OnClickCollect, then let seconds pass and look at the bar, the stars
 * and the counters. Many of them interrupt the animation at a chosen stage to prove that nothing
 * is lost or left locked. Board and Bar are the live singletons, so EnterBoard has to come first.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>An order on its way from the tap to the next one, on the real board.</summary>
public class ServingTests
{
    static MergeLogic Board => MergeLogic.Instance!;
    static UIMergeTop Bar => UIMergeTop.Current!;
    /// <summary>
    /// Both halves are needed: no flow is running, and no finished order is still queued as an
    /// event. Either one alone would count an order as done while part of it is pending.
    /// </summary>
    static bool IsOver => !GameApp.Instance!.GlobalFlowManager.IsRunning() && !EventStateManager.HasEvent(EventStateManager.EventType.FinishMergeTask);

    /// <summary>Gives the first order what it needs, and as much of it as it asks for.</summary>
    static MergeTask.TaskItem MakeReady(TestGame game)
    {
        // Takes the card that is first now. Callers keep the returned order, since the index
        // points at another card once this one is served.
        MergeTask.TaskItem order = Bar.taskItems[0].taskItem;
        foreach (MergeTask.CollectItem need in order.collects)
        {
            for (int i = 0; i < need.count; i++)
                Put(need.mergeId);
        }
        // Gives the bar time to notice the new items before anyone taps.
        game.Seconds(.5f);
        return order;
    }

    /// <summary>
    /// Splits the id, so 403 becomes group 4, level 3. The empty cell is looked up on each call, so
    /// repeated calls fill different cells.
    /// </summary>
    static void Put(int mergeId) => Board.SetMergeItem(Board.GetEmptyAreaPos(), mergeId / 100, mergeId % 100);

    [Fact]
    public void An_order_that_brings_nothing_to_see_locks_nothing() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        MergeTask.TaskItem order = MakeReady(game);
        // Replaced after the items are in place, so the order stays ready and only what it brings
        // changes. The refresh below hands this to the cards.
        order.rewards = [new() { type = MergeReward.RewardType.RacePoint }];
        Bar.RefreshAllUsingTaskItem();
        game.Tap("UIMergeTop/ButtonCollect");
        game.Seconds(3);
        Assert.True(IsOver);
        Assert.DoesNotContain(Bar.taskItems, card => card.taskItem == order);
    });

    [Fact]
    public void What_an_order_has_got_is_explained_no_longer() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        MakeReady(game);
        game.Tap("CollectItem1/ImageBg");
        game.Seconds(1);
        game.Tap("UIMergeItemInfo/ButtonClose");
        game.Seconds(1);
        // Proves that there was a text to begin with; otherwise the empty one at the end would
        // show nothing.
        Assert.NotEqual("", Explained());
        game.Tap("UIMergeTop/ButtonCollect");
        game.Seconds(1);
        Assert.Equal("", Explained());

        static string Explained() => SceneObject.FindActive("TextItemName")!.Get<Label>()!.Text;
    });

    [Theory]
    [InlineData(.1f)]    // two taps that follow each other closely
    [InlineData(.35f)]   // the first item flies
    [InlineData(.65f)]   // the first rewards rise
    [InlineData(1.1f)]   // the first card leaves
    public void Two_orders_served_quickly_both_let_their_rewards_fly(float pause) => Fresh.Game(pause, static (game, pause) =>
    {
        game.EnterBoard();
        MergeTaskManager.Instance!.AddCurrentTasks([102, 103], MergeTask.TaskType.Main);
        Bar.RefreshNewTaskItem();
        game.Seconds(1);
        // Puts down one item per need without looking at its count, unlike MakeReady.
        foreach (UIMergeTop.UITaskItem card in Bar.taskItems)
            card.taskItem.collects.ForEach(static need => Put(need.mergeId));
        game.Seconds(1);
        int landed = 0;
        MessageCenter.AddListener(MessageName.ON_STAR_ADD, () => landed++);
        game.Tap("UIMergeTop/ButtonCollect");
        // Decides which stage of the first order's animation the second tap falls into.
        game.Seconds(pause);
        game.Tap("UIMergeTop/ButtonCollect");
        game.Seconds(5);
        // One star message is expected per order, so a swallowed second tap or a lost flight
        // leaves landed below 2.
        Assert.Equal((2, true), (landed, IsOver));
    });

    [Fact]
    public void An_order_that_follows_a_served_one_at_once_leaves_the_others_under_the_finger() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        game.Resize(1920, 1080);
        MergeTaskManager.Instance!.AddCurrentTasks([102, 103], MergeTask.TaskType.Main);
        Bar.RefreshNewTaskItem();
        game.Seconds(2);
        MakeReady(game);
        // Kept as an order, not an index, because serving the first card shifts the positions in
        // the list.
        MergeTask.TaskItem next = Bar.taskItems[1].taskItem;
        float before = Bar.GetTaskScreenPoint(next).X;
        game.Tap("UIMergeTop/ButtonCollect");
        // No time passes between the tap and this new order, so its card arrives while the served
        // one is still leaving.
        MergeTaskManager.Instance!.AddCurrentTasks([104], MergeTask.TaskType.Main);
        Bar.RefreshNewTaskItem();
        game.Seconds(.5f);
        // Exact equality: even a slight shift would move the card from under a finger about to tap
        // it.
        Assert.Equal(before, Bar.GetTaskScreenPoint(next).X);
    });

    /// <summary>Orders that the game makes up take over the numbers of those before.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Orders_that_are_served_at_once_show_one_after_another_what_they_bring(bool haveSameNumber) => Fresh.Game(haveSameNumber, static (game, haveSameNumber) =>
    {
        game.EnterBoard();
        MergeTaskManager.Instance!.AddCurrentTasks([102, 103], MergeTask.TaskType.Main);
        Bar.RefreshNewTaskItem();
        game.Seconds(1);
        // A copy, since serving takes cards out of the bar's own list while the loops below still
        // need them.
        UIMergeTop.UITaskItem[] cards = [.. Bar.taskItems];
        foreach (UIMergeTop.UITaskItem card in cards)
        {
            // With equal numbers, an order can't be told from its neighbours by id alone.
            card.taskItem.id = haveSameNumber ? 102 : card.taskItem.id;
            card.taskItem.collects.ForEach(static need => Put(need.mergeId));
        }
        game.Seconds(1);
        // No time passes between these calls, so the orders have to queue up by themselves.
        foreach (UIMergeTop.UITaskItem card in cards)
            card.OnClickCollect();
        List<(int Left, float After)> went = [];
        for (float passed = 0; passed < 2; passed += .05f)
        {
            game.Seconds(.05f);
            int left = cards.Count(Bar.taskItems.Contains);
            // Notes a step when fewer cards are left than the steps so far explain. With three
            // cards leaving singly this gives 2, 1, 0. If two left within one step, it would note
            // 1, then 1 again on the next pass, and the sequence would not match.
            if (left < cards.Length - went.Count)
                went.Add((left, passed));
        }
        Assert.Equal([2, 1, 0], went.Select(static step => step.Left));
        // The time is that of the last card's departure, measured in steps of .05 seconds.
        Assert.InRange(went[2].After, .7f, 1.2f);   // and nobody waits for long
    });

    [Fact]
    public void The_order_of_a_new_level_stands_there_at_once_when_a_star_of_experience_brought_it() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        LocalUser user = LocalUser.Current;
        // The experience for levels 1 and 2 less one point leaves the player a single point short
        // of level 3.
        user.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(1) + MergeLevelManager.Instance.GetLevelExp(2) - 1, "Test", refresh: true);
        game.AnswerAll();
        // Counted after the windows of the earlier level are answered, so the only order still to
        // come is that of level 3.
        int before = MergeTaskManager.Instance!.currentTasks.Count;
        Position cell = Board.GetEmptyAreaPos();
        Board.SetMergeItem(cell, 28, 0);
        Board.mergeView.RefreshItem(cell);
        // The first tap selects the item and the second uses it.
        for (int i = 0; i < 2; i++)
        {
            game.Tap(BoardHand.Over(cell.x, cell.y));
            game.Seconds(.3f);
        }
        game.AnswerAll();
        // The manager and the bar must agree, so an order that exists without its card fails here.
        Assert.Equal((3, before + 1, before + 1), (user.MergeLevel, MergeTaskManager.Instance.currentTasks.Count, Bar.taskItems.Count));
    });

    /// <summary>A player who can't wait taps about, goes home and comes back.</summary>
    [Theory]
    [InlineData(.1f)]
    [InlineData(.5f)]
    [InlineData(.8f)]
    [InlineData(1.4f)]
    public void Three_orders_in_a_row_bring_all_their_stars_whatever_the_player_does_meanwhile(float pause) => Fresh.Game(pause, static (game, pause) =>
    {
        game.EnterBoard();
        MergeTaskManager.Instance!.AddCurrentTasks([102, 103], MergeTask.TaskType.Main);
        Bar.RefreshNewTaskItem();
        game.Seconds(1);
        MergeTask.TaskItem[] orders = [.. Bar.taskItems.Select(static card => card.taskItem)];
        foreach (MergeTask.CollectItem need in orders.SelectMany(static order => order.collects))
            Put(need.mergeId);
        game.Seconds(1);
        // Worked out before serving: the stars in hand plus the star rewards of these orders.
        // Rewards of other types are left out of the sum.
        int stars = LocalUser.Current.Star + orders.Sum(static order => order.rewards.Sum(static reward => reward.type == MergeReward.RewardType.Star ? reward.count : 0));
        foreach (MergeTask.TaskItem order in orders)
        {
            Bar.GetTaskItem(order)!.OnClickCollect();
            // Shorter than an order's animation, so the three overlap.
            game.Seconds(.15f);
        }
        game.Seconds(pause);
        game.Tap("UIMergeTop/Orders");
        game.Back();
        game.Seconds(.3f);
        game.Back();
        game.Seconds(4);
        // Going back may have left the board, depending on what was open at that moment. It is
        // reopened only then.
        if (!Board.IsPlaying)
            Board.ShowMergeArea();
        game.Seconds(2);
        Assert.True(IsOver);
        // Compares the stored stars with the shown number, as a counter that stops rolling halfway
        // would differ from the account.
        Assert.Equal((stars, $"{stars}"), (LocalUser.Current.Star, game.TextOf("UIResPanel/TextStarCount")));
        Assert.Empty(Bar.taskItems.Select(static card => card.taskItem).Intersect(orders));
        Assert.NotEmpty(Bar.taskItems);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_counter_rolls_up_once_the_first_star_of_an_order_lands() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        MergeTask.TaskItem order = MakeReady(game);
        order.rewards = [new() { type = MergeReward.RewardType.Star, count = 40 }];
        Bar.RefreshAllUsingTaskItem();
        (int before, bool hasLanded) = (LocalUser.Current.Star, false);
        MessageCenter.AddListener(MessageName.ON_STAR_ADD, () => hasLanded = true);
        game.Tap("UIMergeTop/ButtonCollect");
        // The stars are credited to the user before they land on screen, and the loop below covers
        // the time in between.
        game.RunUntil(() => LocalUser.Current.Star == before + 40);
        // Checks frame by frame that the counter keeps the old number until the first star message
        // arrives.
        while (!hasLanded)
        {
            Assert.Equal($"{before}", game.TextOf("UIResPanel/TextStarCount"));
            game.Frame();
        }
        // Time for the number to roll from the old value to the new one.
        game.Seconds(.6f);
        Assert.Equal($"{before + 40}", game.TextOf("UIResPanel/TextStarCount"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Items_that_an_order_brings_lie_in_the_reward_box() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        MergeTask.TaskItem order = MakeReady(game);
        order.rewards = [new() { type = MergeReward.RewardType.MergeItem, mergeId = 403 }];
        Bar.RefreshAllUsingTaskItem();
        game.Tap("UIMergeTop/ButtonCollect");
        // The box is checked as soon as it shows; the order itself is still finishing, which the
        // next two seconds allow for.
        game.RunUntil(static () => Bar.rewardBtnShowed);
        Assert.Equal(MergeDataManager.Instance!.GetItemIcon(403), game.Find("UIMergeTop/GiftIcon").Get<Image>()!.Sprite!.Name);
        game.Seconds(2);
        Assert.True(IsOver);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Needs_of_the_same_item_add_up() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        MergeTask.TaskItem order = Bar.taskItems[0].taskItem;
        int item = order.collects[0].mergeId;
        // Two needs for one item, 2 and 1, which make 3 together.
        order.collects = [new() { mergeId = item, count = 2 }, new() { mergeId = item, count = 1 }];
        int there = Board.GetAreaItemCount(item);
        // Tops up to two, counting what the board already holds. Two would satisfy either need
        // taken alone, so the card must stay unfinished until the third is put down. The board
        // must not start with more than two.
        for (; there < 2; there++)
            Put(item);
        Bar.RefreshAllUsingTaskItem();
        game.Seconds(.5f);
        Assert.False(Bar.taskItems[0].m_finished);
        Put(item);
        game.Seconds(.5f);
        Assert.True(Bar.taskItems[0].m_finished);
    });

    [Theory]
    [InlineData(.1f)]   // the items fly
    [InlineData(.8f)]   // the rewards rise
    [InlineData(1.2f)]   // the card leaves
    public void Who_leaves_the_board_meanwhile_finds_it_in_order(float seconds) => Fresh.Game(seconds, static (game, seconds) =>
    {
        game.EnterBoard();
        MergeTask.TaskItem order = MakeReady(game);
        game.Tap("UIMergeTop/ButtonCollect");
        game.Seconds(seconds);
        // Hides the board in the middle of the stage chosen by seconds. The order must still run
        // to its end out of sight.
        Board.HideMergeArea(showHud: true, null);
        game.Seconds(3);
        Assert.True(IsOver);
        Board.ShowMergeArea();
        game.Seconds(2);
        // The returning board must not bring back the served card.
        Assert.DoesNotContain(Bar.taskItems, card => card.taskItem == order);
        Assert.NotEmpty(Bar.taskItems);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Each_scroll_ends_once() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        List<string> ended = [];
        Bar.MoveScroll(0, withAnim: true, () => ended.Add("replaced"));
        // Replaces the scroll above before it has moved, and that one's callback must still run,
        // ahead of this one's.
        Bar.MoveScroll(0, withAnim: true, () => ended.Add("done"));
        game.Seconds(1);
        Bar.MoveScroll(0, withAnim: true, () => ended.Add("hidden"));
        Board.HideMergeArea(showHud: true, null);
        game.Seconds(1);
        // Checked with no time in between, so a scroll on a hidden board has to call back at once.
        Bar.MoveScroll(0, withAnim: true, () => ended.Add("out of sight"));
        Assert.Equal(["replaced", "done", "hidden", "out of sight"], ended);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Producers_work_on_after_one_of_their_kind_has_landed(bool isTaken) => Fresh.Game(isTaken, static (game, isTaken) =>
    {
        game.EnterBoard();
        // The configuration is shared by producers of this kind, so a flag left false here would
        // stop the others as well.
        MergeData.ContainerItem producer = MergeDataManager.Instance!.GetContainerConfig(3, 3)!;
        Board.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 303 }, refresh: true, "");
        // Looked up before the reward is placed, since this is the cell it will take.
        Position cell = Board.GetEmptyAreaPos();
        Board.AddRewardToArea();
        Assert.False(producer.m_bCanWork);
        // Takes the item away while it is still in flight, so the flag has to be restored without
        // an item to land.
        if (isTaken)
            Board.RemoveMergeItem(cell);
        game.Seconds(3);
        Assert.True(producer.m_bCanWork);
    });
}
