using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The bar above the first board of the real content.</summary>
public class UIMergeTopTests
{
    static MergeLogic Board => MergeLogic.Instance!;

    static UIMergeTop Open(TestGame game)
    {
        game.EnterBoard();
        return UIMergeTop.Current!;
    }

    static List<int> Orders(UIMergeTop bar) => [.. bar.taskItems.Select(static card => card.taskItem.id).Order()];

    [Fact]
    public void A_tap_on_Serve_hands_in_an_order_and_the_next_ones_come() => Fresh.Game(static game =>
    {
        UIMergeTop bar = Open(game);
        Assert.Equal([101], Orders(bar));
        Assert.False(bar.taskItems[0].m_finished);

        int need = bar.taskItems[0].taskItem.collects[0].mergeId, had = Board.GetAreaItemCount(need), stars = LocalUser.Current.Star;
        Board.SetMergeItem(BoardGrid.Cells.First(static cell => Board.GetMergeItem(cell) == null), need / 100, need % 100);
        Board.RefreshItemCount();
        game.Seconds(1);
        Assert.True(bar.taskItems[0].m_finished);

        game.Tap("UIMergeTop/ButtonCollect");
        game.Seconds(4);
        Assert.Equal([102, 103], Orders(bar));
        Assert.Equal((had, stars + 4), (Board.GetAreaItemCount(need), LocalUser.Current.Star));
        Assert.False(EventStateManager.HasEvent(EventStateManager.EventType.FinishMergeTask));
        Assert.False(GameApp.Instance!.GlobalFlowManager.IsRunning());
        Assert.Empty(game.ErrorLines);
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
        Assert.Equal((1, 1), (Board.GetRewardItemCount(), Board.GetAreaItemCount(403)));
        game.Tap("UIMergeTop/GiftItems");
        game.Seconds(2);
        Assert.Equal((0, 2, false), (Board.GetRewardItemCount(), Board.GetAreaItemCount(403), bar.rewardBtnShowed));
        Assert.Empty(game.ErrorLines);
    });
}
