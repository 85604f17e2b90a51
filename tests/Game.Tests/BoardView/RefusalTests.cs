/*
 * Checks that a refused action on the merge board answers the player and leaves the item alone.
 * Each test starts a fresh game, puts items with running timers or locks on fixed cells, then taps
 * or drags as a finger would. Told then reads the answer, which is either a window or a tip.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>Whoever taps something that can't be had now is told why, or led to where it comes from.</summary>
public class RefusalTests
{
    static readonly Position s_cell = new(3, 4);

    static MergeLogic Board => MergeLogic.Instance!;
    static LocalUser Player => LocalUser.Current;

    static long Soon => GameApp.ProtectUTCTime.AddMinutes(30).Ticks;

    /// <summary>
    /// A popup wins over the tip text, so the expected string is either a window's name or the
    /// message itself. The short wait lets either one appear.
    /// </summary>
    static string Told(TestGame game)
    {
        game.Seconds(.3f);
        return Windows.CurrentPop?.Name ?? game.TextOf("UIGameTips");
    }

    [Theory]
    [InlineData(304, "ButtonSkipCd", nameof(UIShop))]
    [InlineData(2301, "ButtonOpenNow", nameof(UIShop))]
    [InlineData(-1, "ButtonCell", nameof(UIShop))]
    [InlineData(304, "ButtonWatchAD", "There is no ad right now. Try again later.")]
    public void Too_few_diamonds_or_no_ad(int mergeId, string button, string told) => Fresh.Game((mergeId, button, told), static (game, given) =>
    {
        game.EnterBoard();
        GameApp.Ads = new ReadyAds { RunsOut = true };
        (Player.Diamond, Player.FreeCDChance, Player.BubbleFreeTimes) = (0, 0, 99);
        // Ids are group times 100 plus level, so 304 is group 3, level 4. The -1 stands for no id:
        // it falls through to a bubble around item 405.
        MergeItem item = given.mergeId switch
        {
            304 => new() { groupId = 3, mergeLevel = 4, containerCdPart = [Soon] },
            2301 => new() { groupId = 23, mergeLevel = 1, giftCd = Soon },
            _ => new() { rewardFromId = 405, rewardCd = Soon },
        };
        // Written straight into the data because SetMergeItem takes just a group and a level, not
        // a timer. The view learns of it through RefreshArea.
        Board.userMergeData[s_cell] = item;
        Board.RefreshArea();
        game.Tap(BoardHand.Over(s_cell.x, s_cell.y));
        game.Seconds(.6f);
        game.Tap("UIMergeBottom/" + given.button);
        Assert.Equal(given.told, Told(game));
        // Compares the object itself, so replacing it with an equal item would fail too.
        Assert.Same(item, Board.GetMergeItem(s_cell));
    });

    [Fact]
    public void Stars_of_a_sale_that_are_spent() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Player.MergeLevel = MergeAppSettingData.Instance.SellLevel;
        Board.SetMergeItem(s_cell, 4, 3);
        Board.RefreshArea();
        game.Tap(BoardHand.Over(s_cell.x, s_cell.y));
        game.Seconds(.6f);
        game.Tap("UIMergeBottom/ButtonSell");
        game.Seconds(.6f);
        // Emptied between the sale and the undo, so the undo can't be paid for.
        Player.Star = 0;
        game.Tap("UIMergeBottom/ButtonUndo");
        Assert.Equal("Not enough stars", Told(game));
    });

    [Fact]
    public void Bubbles_for_the_bag_and_open_gifts_without_a_word() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Player.MergeLevel = ItemBagConfig.Instance.openLevel;
        Position other = new(s_cell.x, s_cell.y + 1);
        Board.SetMergeItem(s_cell, 23, 0);
        Board.SetMergeItem(other, 23, 0);
        // Just the target is opened; the dragged gift stays locked.
        Board.GetMergeItem(other)!.giftLock = false;
        Board.RefreshArea();
        game.Drag(BoardHand.Over(s_cell.x, s_cell.y), BoardHand.Over(other.x, other.y));
        game.Seconds(.3f);
        // Both cells still hold 2300, so nothing merged or moved, and no tip is showing.
        Assert.Equal((2300, 2300, false), (Board.GetMergeItem(s_cell)?.Id, Board.GetMergeItem(other)?.Id, Windows.IsActive<UIGameTips>()));

        Board.userMergeData[s_cell] = new() { rewardFromId = 405, rewardCd = Soon };
        Board.RefreshArea();
        game.Drag(BoardHand.Over(s_cell.x, s_cell.y), game.ScreenPoint("m_buttonBag"));
        Assert.Equal("Bubbles can’t go in the bag", Told(game));
    });
}
