/*
 * Plays the real board to check the lower bar: what it says about a selected cell, the tips of the
 * bag and the translator, and the balloon that drifts past with an item to sell. `Open` leaves a
 * single known item on the board, and `Order` decides what the first order needs. `StartBalloon`
 * joins the two and moves the clock on until a balloon is under way. From there the tests burst
 * it, cover it with windows or let it go. They check its place, the mark on the order it serves,
 * and that a sale happens once.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>What the lower bar shows by itself: tips, and the balloon that crosses it.</summary>
public class UIMergeBottomTests
{
    static MergeLogic Board => MergeLogic.Instance!;
    static HotAirBalloonManager Balloon => HotAirBalloonManager.Instance!;
    static UIWindowManager Windows => UIWindowManager.Instance!;

    /// <summary>A board with nothing but one item.</summary>
    static void Open(TestGame game, int mergeId)
    {
        game.EnterBoard();
        // The player gets just the level from which balloons may come.
        LocalUser.Current.MergeLevel = HotAirBloonSettingData.Instance.openLevel;
        MapState.TryLoadBundle();
        // Loading takes a while, and the balloon's pictures have to be there before a test waits
        // for it.
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_balloon"));
        foreach (Position cell in BoardGrid.Cells.Where(static cell => Board.GetMergeItem(cell) != null))
            Board.RemoveMergeItem(cell);
        // Splits the id into group and level: 403 is level 3 of group 4.
        Board.SetMergeItem(new(3, 4), mergeId / 100, mergeId % 100);
        Board.RefreshArea();
    }

    static bool IsSeen(string name) => SceneObject.FindActive(name) != null;

    static void Order(int mergeId)
    {
        // Changes the first order in place and leaves the others alone. There has to be one, so
        // the board must have been opened before.
        MergeTask.TaskItem order = MergeTaskManager.Instance!.currentTasks[0];
        order.collects = [new() { mergeId = mergeId, count = 1 }];
    }

    /// <summary>Lets the next balloon come.</summary>
    static void StartBalloon(TestGame game, int need)
    {
        Open(game, 400);
        // The order gets its need before the clock moves, since the balloon carries what that
        // order asks for.
        Order(need);
        // Jumps over the pause between balloons instead of playing it through.
        game.Platform.Clock.Advance(121);
        game.RunUntil(Balloon.IsPlaying);
    }

    static void Burst(TestGame game)
    {
        // The wait lets the burst play out, so that a following call meets the next balloon.
        game.Tap("BalloonTemplate/Button");
        game.Seconds(.6f);
    }

    [Fact]
    public void A_reward_that_waits_is_named_and_can_not_be_had() => Fresh.Game(static game =>
    {
        Open(game, 403);
        Position cell = new(3, 4);
        // The reward is 90 seconds away. Half a second after the selection the bar still has more
        // than a minute to show.
        Board.GetMergeItem(cell)!.rewardCd = GameApp.WaitTime.AddSeconds(90).Ticks;
        Board.SetSelectPos(cell, hideFrame: false);
        game.Seconds(.5f);
        Assert.Equal(LocalizationManager.GetLocalizationStr("Item_fruit_3"), game.TextOf("UIMergeBottom/TextItemName"));
        Assert.StartsWith("1m", game.TextOf("UIMergeBottom/TwoRowTextTime"), StringComparison.Ordinal);
        Assert.False(IsSeen("ButtonCell") || IsSeen("ButtonBreakBubble") || IsSeen("BubbleItem"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void What_is_selected_can_be_sold_from_the_moment_of_the_level_for_it() => Fresh.Game(static game =>
    {
        Open(game, 403);
        MergeAppSettingData.Instance.SellLevel = LocalUser.Current.MergeLevel + 1;
        Board.SetSelectPos(new(3, 4), hideFrame: false);
        // Two seconds give the button time to come wrongly, before the level is reached.
        game.Seconds(2);
        Assert.False(IsSeen("ButtonSell"));
        // The item isn't selected again, so the bar has to notice the new level by itself.
        LocalUser.Current.MergeLevel++;
        game.RunUntil(static () => IsSeen("ButtonSell"), 2);
    });

    [Fact]
    public void The_bag_points_at_what_would_merge_with_the_board_unless_an_order_needs_it() => Fresh.Game(static game =>
    {
        Open(game, 401);
        Order(500);
        // The bag now holds the same item as the board, 401, so the two could merge, and the order
        // for 500 has no use for either.
        ItemBagManager.Instance!.GetGrids()[2].item = new() { groupId = 4, mergeLevel = 1 };
        game.RunUntil(static () => IsSeen("BagTip"), 9);
        Assert.Equal("fruit_1", game.Find("BagTipItem").Get<Image>()!.Sprite!.Name);
        game.RunUntil(static () => !IsSeen("BagTip"), 4);

        // Now the order needs that very item, and a merge would spoil it. The loop covers nine
        // seconds, as long as the tip was given to come before, and looks every second because a
        // tip goes away by itself.
        Order(401);
        for (int i = 0; i < 9; i++)
        {
            game.Seconds(1);
            Assert.False(IsSeen("BagTip"));
        }
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_tip_of_a_translator_follows_it_and_goes() => Fresh.Game(static game =>
    {
        Open(game, 400);
        Board.mergeView.ShowTranslatorTip(new(3, 4), 502);
        game.Frame();
        Assert.InRange(Vector2.Distance(BoardHand.Over(3, 4), game.ScreenPoint("m_panelTranslatorTip")), 0, 2);
        // Moves the picture alone, not the item in its cell. The tip has to follow what is seen,
        // within two points on the screen.
        Board.GetMergeBlockView(new Position(3, 4))!.SetPosition(BoardGrid.GetPos(new(1, 1)));
        game.Frame();
        Assert.InRange(Vector2.Distance(BoardHand.Over(1, 1), game.ScreenPoint("m_panelTranslatorTip")), 0, 2);
        game.Seconds(3);
        Assert.False(IsSeen("m_panelTranslatorTip"));
    });

    [Fact]
    public void The_order_of_a_balloon_that_went_behind_a_window_loses_its_mark_when_that_closes() => Fresh.Game(static game =>
    {
        StartBalloon(game, need: 501);
        game.RunUntil(static () => IsSeen("Ball"), 2);
        Windows.Pop<UIItemBag>();
        game.Seconds(1);
        // The balloon goes while the bag covers the board. The mark on its order stays as long as
        // that window is open, and must be cleared once it closes.
        Balloon.BalloonVanish();
        game.Seconds(1);
        Assert.True(IsSeen("Ball"));
        Windows.ClosePop();
        game.RunUntil(static () => !IsSeen("Ball"), 2);
    });

    [Fact]
    public void A_balloon_crosses_the_bar_waits_behind_windows_and_is_slower_with_each_burst() => Fresh.Game(static game =>
    {
        StartBalloon(game, need: 501);
        game.Seconds(10);
        Vector3 place = Balloon.GetBalloonPos();
        Windows.Pop<UIItemBag>();
        game.Seconds(5);
        // The place is compared exactly: behind a window the balloon is hidden and doesn't move at
        // all, however long that lasts.
        Assert.Equal((place, false), (Balloon.GetBalloonPos(), IsSeen("a_balloon_7")));
        Windows.ClosePop();
        game.Seconds(.5f);
        Assert.True(IsSeen("a_balloon_7"));

        // Measures the way of one second. The balloon moves towards smaller X, so the earlier
        // place minus the later one is positive.
        float Pace()
        {
            float before = Balloon.GetBalloonPos().X;
            game.Seconds(1);
            return before - Balloon.GetBalloonPos().X;
        }
        float pace = Pace();
        Burst(game);
        // One burst divides the pace by `slowTime`. The tolerance is a hundredth of the first
        // pace, so it grows and shrinks with the speed.
        Assert.Equal(pace / HotAirBloonSettingData.Instance.slowTime, Pace(), pace / 100);
        game.Resize(1080, 2000);   // the bar moves as well while the board comes
        game.Seconds(1);
        // After the change of shape the balloon has to be at the height of its start again,
        // wherever the bar has moved.
        Assert.Equal(game.Find("BalloonStart").Transform.Position.Y, Balloon.GetBalloonPos().Y, .01f);
        // Long enough for the balloon to leave the screen. It still has balloons left, so no offer
        // may open.
        game.Seconds(30);
        Assert.False(Balloon.IsPlaying());
        Assert.False(Windows.IsActive<UIHotAirBalloon>());
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_balloon_that_comes_as_the_board_opens_keeps_below_the_bar() => Fresh.Game(static game =>
    {
        Open(game, 400);
        Order(501);
        // Leaves the board and lets the time for the next balloon pass outside, so that it starts
        // while the board is still coming in. A height taken from the moving bar would be wrong in
        // the end.
        game.Tap("UIMergeBottom/m_buttonBack");
        game.Seconds(3);
        game.Platform.Clock.Advance(121);
        game.Tap("UIHud/m_buttonMerge");
        game.RunUntil(Balloon.IsPlaying, 3);
        game.Seconds(3);
        Assert.Equal(SceneObject.FindActive("BalloonStart")!.Transform.Position.Y, Balloon.GetBalloonPos().Y, 1f);
    });

    [Fact]
    public void What_it_carries_is_sold_once_even_if_its_last_balloon_has_just_burst() => Fresh.Game(static game =>
    {
        StartBalloon(game, need: 501);
        game.Seconds(8);
        LocalUser.Current.AddDiamond(1000, "");
        Burst(game);
        Burst(game);
        // The last balloon bursts and the balloon itself is tapped at once, with no wait between.
        // Both lead to the offer, which must be made and sold a single time.
        game.Tap("BalloonTemplate/Button");
        game.Tap("BalloonTemplate/a_balloon_7");
        game.Seconds(1);
        game.Tap("UIHotAirBalloon/BuyBtn");
        // Waits eight seconds and taps away any reward window, so that a second offer or sale
        // would have time to show.
        for (int i = 0; i < 8; i++)
        {
            game.Seconds(1);
            if (Windows.IsActive<UINewItem>())
                game.Tap("UINewItem/Board");
        }
        Assert.Equal((1, false), (Board.GetRewardItemCount(), Windows.IsActive<UIHotAirBalloon>()));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_order_that_it_serves_has_a_mark_until_it_is_gone() => Fresh.Game(static game =>
    {
        StartBalloon(game, need: 501);
        game.Seconds(1);
        // Exactly one card has the mark, and it is the card of the order that the balloon serves.
        Assert.Equal(Balloon.TaskItem, Assert.Single(UIMergeTop.Current!.taskItems, static card => card.transform.Object.Find("Ball")!.ActiveSelf).taskItem);
        Balloon.BalloonVanish();
        game.Frame(3);
        Assert.DoesNotContain(UIMergeTop.Current.taskItems, static card => card.transform.Object.Find("Ball")!.ActiveSelf);
        // The mark doesn't just vanish: that one card plays the closing effect.
        Assert.Single(UIMergeTop.Current.taskItems, static card => card.transform.Object.Find("Effect_Balloon_Close")!.Get<ParticleSystem>()!.IsPlaying);
    });

    [Fact]
    public void Its_window_tells_of_no_other_order_that_has_the_same_number() => Fresh.Game(static game =>
    {
        StartBalloon(game, need: 501);
        game.Seconds(1);
        (UIMergeTop orders, MergeTask.TaskItem served) = (UIMergeTop.Current!, Balloon.TaskItem!);
        Assert.Equal(served, orders.GetBallTaskItem());
        MergeTaskManager.Instance!.RemoveCurrentTasks(served);
        // The new order has the same id but needs 502. The balloon flies on, and looking up its
        // order must give null, so a match by id alone isn't enough.
        MergeTaskManager.Instance.AddCurrentTask(new() { id = served.id, collects = [new() { mergeId = 502, count = 1 }] });
        orders.OnTaskRemoveRefreshTask();
        orders.RefreshNewTaskItem();
        game.Seconds(2);
        Assert.Equal((true, null), (Balloon.IsPlaying(), orders.GetBallTaskItem()));
    });

    [Fact]
    public void Without_its_balloons_it_comes_down_and_sells_what_it_carries_once() => Fresh.Game(static game =>
    {
        StartBalloon(game, need: 501);
        game.Seconds(8);
        // Gives the order a special type, so that the window has to choose other pictures than for
        // a plain one.
        Balloon.TaskItem!.type = MergeTask.TaskType.SpContainer;
        // Three bursts use up the balloons, and the offer opens without another tap.
        for (int i = 0; i < 3; i++)
            Burst(game);
        game.RunUntil(static () => Windows.IsActive<UIHotAirBalloon>(), 2);
        Assert.Equal(("c_task_spcontainer_bg", "c_props_spcontainer_bg"), (PictureOf("Bg"), PictureOf("Bg/CollectItem1")));   // as the card beside the others
        Assert.False(Balloon.IsPlaying());
        // The countdown to the next balloon is already running when the offer comes.
        Assert.InRange(CountDownManager.Instance!.GetCountDownTimeSpan(HotAirBalloonManager.GENERATE_TIME, CountDownManager.CountDownType.Local).TotalSeconds, 1, 3);

        game.Seconds(1);
        int diamonds = LocalUser.Current.Diamond, price = int.Parse(game.TextOf("UIHotAirBalloon/BuyBtn"));
        // With nothing to pay with, buying leads to the shop and gives no item. Closing the shop
        // has to bring the offer back, or it would be lost.
        LocalUser.Current.UseDiamond(diamonds, "");
        game.Tap("UIHotAirBalloon/BuyBtn");
        game.Seconds(.5f);
        Assert.Equal((0, true), (Board.GetRewardItemCount(), Windows.IsActive<UIShop>()));
        Windows.ClosePop();
        game.RunUntil(static () => Windows.IsActive<UIHotAirBalloon>());
        game.Seconds(1);

        // There is enough for two, and the button is tapped twice without a wait. One price must
        // be left over, which shows that the second tap bought nothing.
        LocalUser.Current.AddDiamond(price * 2, "");
        game.Tap("UIHotAirBalloon/BuyBtn");
        game.Tap("UIHotAirBalloon/BuyBtn");
        game.Seconds(2);
        Assert.Equal((1, price, 501), (Board.GetRewardItemCount(), LocalUser.Current.Diamond, Board.GetRewardItems()[0].mergeId));
        Assert.Equal(1, DB.GetInt("TotalHotAirBalloon"));
        Assert.False(Windows.IsActive<UIHotAirBalloon>());
        Assert.Empty(game.ErrorLines);

        string PictureOf(string part) => game.Find("UIHotAirBalloon/TaskItem/" + part).Get<Image>()!.Sprite!.Name;
    });

    [Fact]
    public void An_empty_cell_tells_what_opens_it() => Fresh.Game(static game =>
    {
        Open(game, 400);
        Position cell = new(1, 1);
        // The terms are changed in place, so the next tap on the same cell reads the new ones.
        MergeBagConfig.LockItem terms = MergeDataManager.Instance!.GetBagLockItem(cell.x, cell.y);
        // All four ways get the same item and price, so the picture depends on the way alone. An
        // item can be explained, which is why the info button comes with that one; it is last in
        // the list and still selected when the button is tapped.
        foreach ((MergeBagConfig.UnlockType way, string picture, bool isExplained) in (ReadOnlySpan<(MergeBagConfig.UnlockType, string, bool)>)
        [
            (MergeBagConfig.UnlockType.ByCoin, "c_coin_1", false), (MergeBagConfig.UnlockType.ByAds, "c_ads", false),
            (MergeBagConfig.UnlockType.ByMoney, "c_diamond_1", false), (MergeBagConfig.UnlockType.ByItem, "fruit_5", true),
        ])
        {
            (terms.unlockType, terms.mergeId, terms.price) = (way, 405, 20);
            game.Tap(BoardHand.Over(cell.x, cell.y));
            game.Seconds(.5f);
            Assert.Equal((picture, isExplained), (game.Find("UIMergeBottom/FrontImage").Get<Image>()!.Sprite!.Name, IsSeen("ButtonInfo")));
        }
        game.Tap("UIMergeBottom/ButtonInfo");
        game.Seconds(1);
        Assert.True(Windows.IsActive<UIMergeItemInfo>());
        Windows.ClosePop();
        game.Seconds(1);

        // A cell that nothing opens has no picture to show, and the one from before must not stay.
        terms.unlockType = MergeBagConfig.UnlockType.None;
        game.Tap(BoardHand.Over(cell.x, cell.y));
        game.Seconds(.5f);
        Assert.False(IsSeen("FrontImage"));
        Assert.Empty(game.ErrorLines);
    });
}
