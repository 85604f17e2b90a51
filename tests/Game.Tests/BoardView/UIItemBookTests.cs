/*
 * Opens the item book over the real board and checks its presents, its scrolling, its layout in
 * other window shapes and its wait for a map. The tests prepare state through `Board`, pop the
 * book, let a second pass while it opens, and then use it by finger. Results are read from the
 * window's texts and lists, and from `Manual`, which counts the presents still to be taken. A last
 * test needs no game and checks how numbers are written in roman.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The item book of the real game, used with a finger.</summary>
public class UIItemBookTests
{
    static MergeLogic Board => MergeLogic.Instance!;
    static ItemManualManager Manual => ItemManualManager.Instance!;

    [Fact]
    public void Presents_are_taken_one_by_one_and_all_at_once() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // State 2 marks an item whose present waits, and 3 one whose present was taken, as the
        // checks below show. Three levels of group 4 and one of group 3 are waiting now.
        for (int level = 0; level < 3; level++)
            Board.SetUserMergedInfo(4, level, 2);
        Board.SetUserMergedInfo(3, 5, 2);
        (int all, int normal) = (Manual.TotalCount, Manual.NormalCount);
        Windows.Pop<UIItemBook>();
        game.Seconds(1);
        Assert.Equal(($"{normal}", $"{all}"), (game.TextOf("UIItemBook/TextItemDot"), game.TextOf("UIItemBook/TextClaimAllDot")));

        game.Tap("UIItemBook/ButtonReward");
        game.Seconds(2);
        // The button takes one present, that of level 0 in group 4. The total falls by one, and no
        // reward window may stay open.
        Assert.Equal((3, all - 1, false), (Board.GetUserMergedInfo(4, 0), Manual.TotalCount, Windows.IsActive<UINewItem>()));

        Vector2 tab = game.ScreenPoint("UIItemBook/ButtonContainer") + new Vector2(0, 40);   // above the cover
        for (int i = 0; i < 2; i++)
        {
            game.Tap(tab);   // when it is open already, the book stays, too
            game.Seconds(1);
        }
        game.Tap("UIItemBook/ButtonClaimAll");
        game.Seconds(1);
        // Here the rest goes at once, group 3 included, and the gains are shown together in a
        // reward window.
        Assert.Equal((0, 3, true), (Manual.TotalCount, Board.GetUserMergedInfo(3, 5), Windows.IsActive<UINewItem>()));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_book_scrolls_wherever_a_finger_lies() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Windows.Pop<UIItemBook>();
        game.Seconds(1);
        RectTransform cells = game.Find("UIItemBook/ManualScroll").Get<LoopList>()!.Content!;
        // The height of the first cell tells how far the list has moved.
        float Top() => cells[0].LocalPosition.Y;
        float before = Top();
        Vector2 edge = game.ScreenPoint("UIItemBook/ManualScroll");
        game.Drag(edge, edge with { Y = edge.Y + 60 });
        game.Seconds(1);
        // The finger moves by 60, and half of that is enough, so the check doesn't hang on the
        // exact scale between screen and list.
        Assert.True(Top() > before + 30);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_book_stays_near_its_chain_when_the_window_changes_its_shape() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Windows.Pop<UIItemBook>();
        game.Seconds(1);
        LoopList chains = game.Find("UIItemBook/ManualScroll").Get<LoopList>()!;
        chains.ScrollTo(10);
        // The second shape follows the first with no new scroll, so any drift would add up. The
        // range leaves room for a row's start: in rows of three, chain 10 can stand beside 9 and
        // 11.
        foreach ((int width, int height, int lines) in new[] { (1920, 1080, 3), (540, 1200, 1) })
        {
            game.Resize(width, height);
            Assert.Equal(lines, chains.Lines);
            Assert.InRange(chains.First, 8, 10);
        }
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_book_waits_for_a_map_but_not_for_ever() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Windows.Pop<UIItemBook>();
        game.Seconds(1);
        game.Tap("UIItemBook/ButtonRoom");
        game.Seconds(1);
        // Shows the loading sign for a map that never arrives here. While it waits the close
        // button is ignored; the sign is still there after four seconds and gone by five and a
        // half, and then the button works again.
        Windows.Get<UIItemBook>().ShowLoading(map: 1);
        game.Tap("UIItemBook/m_buttonClose");
        game.Seconds(4);
        Assert.True(Windows.IsActive<UIItemBook>());
        Assert.NotNull(SceneObject.FindActive("Loading"));
        game.Seconds(1.5f);
        Assert.Null(SceneObject.FindActive("Loading"));
        Assert.Equal("This place couldn’t be opened. Please try again.", game.TextOf("UIGameTips"));
        game.Tap("UIItemBook/m_buttonClose");
        game.Seconds(1);
        Assert.False(Windows.IsActive<UIItemBook>());
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// Covers zero, which has no numeral, the subtractive pairs (1994 is M, CM, XC, IV), and 3888,
    /// the longest numeral below 4000.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(4, "IV")]
    [InlineData(1994, "MCMXCIV")]
    [InlineData(3888, "MMMDCCCLXXXVIII")]
    public void Numbers_can_be_roman(int number, string roman) => Assert.Equal(roman, UIItemBook.IntToRomanNum(number));
}
