/*
 * Checks the windows that present a new producer and the chances of its products. Give writes the
 * products of a toolbox level into the game's data, Merge makes the next level by hand, and
 * Chances reads the percentages from the window. The data has to be written before the merge or
 * the opening that shows it. The last test calls GetChances alone, without a board, to pin down
 * its rounding.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>What is shown when a producer is made for the first time.</summary>
public class NewContainerTests
{
    const int Toolbox = 6;

    static MergeLogic Board => MergeLogic.Instance!;

    /// <summary>
    /// The place of a weight gives the product's number, counted from 700. Zeros are dropped only
    /// after that, so 20, 0, 12, 0, 2 gives 700, 702 and 704, and the same place means the same
    /// product at each level.
    /// </summary>
    static void Give(int level, params int[] weights) => MergeDataManager.Instance!.mergeData.containerConfig[Toolbox * 100 + level] =
        new() { times = 5, cd = 60, products = [.. weights.Select(static (weight, i) => new MergeData.ProductItem { mergeId = 700 + i, value = weight }).Where(static product => product.value > 0)] };

    /// <summary>Merges two toolboxes by hand.</summary>
    static void Merge(TestGame game, int level)
    {
        // Takes cells that are empty or hold a free item, which is overwritten; others could not
        // take part in a drag.
        Position[] cells = [.. BoardGrid.Cells.Where(static cell => Board.GetMergeItem(cell) is null or { IsFree: true }).Take(2)];
        foreach (Position cell in cells)
            Board.SetMergeItem(cell, Toolbox, level);
        game.Seconds(.5f);
        game.Drag(BoardHand.Over(cells[0].x, cells[0].y), BoardHand.Over(cells[1].x, cells[1].y), steps: 3);
        game.Seconds(3);
    }

    static string Chances(TestGame game) => string.Join(' ', ((string[])["Hor_0/Item_0", "Hor_0/Item_1", "Hor_0/Item_2", "Hor_1/Item_0", "Hor_1/Item_1"])
        .Select(item => game.TextOf($"UINewContainer/{item}/Percent")));

    [Fact]
    public void The_first_producer_is_introduced_and_the_next_one_shows_how_its_chances_change() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Give(3, 20, 0, 12, 0, 2);
        Give(4, 18, 5, 11, 3, 2);
        // Two toolboxes of level 2 make one of level 3, which the window calls "Level 4", as it
        // counts from one.
        Merge(game, 2);
        Assert.Equal("Toolbox", game.TextOf("UINewContainerFirst/NameText"));
        Assert.Equal("Level 4", game.TextOf("UINewContainerFirst/LevelText"));
        Assert.Equal("tool_0", game.Find("UINewContainerFirst/Item_0/Icon").Get<Image>()!.Sprite!.Name);
        Assert.True(game.Find("UINewContainerFirst/Item_0/New").ActiveSelf);
        game.Tap("UINewContainerFirst/UpBtn");
        game.Seconds(1);

        Merge(game, 3);
        // The chances of the level before, laid out over the products of the new one. Of 34 in
        // all, 12 and 2 are rounded up to 36 and 6, and the first gets the remaining 58; the two
        // new products stand at 0.
        Assert.Equal("58 0 36 0 6", Chances(game));
        Assert.Equal((false, true), (game.Find("UINewContainer/Hor_0/Item_0").Find("New")!.ActiveSelf, game.Find("UINewContainer/Hor_0/Item_1").Find("New")!.ActiveSelf));
        game.Tap("UINewContainer/UpBtn");
        game.Tap("UINewContainer/UpBtn");   // does nothing as long as the numbers roll
        game.Seconds(1);
        // Now 18, 5, 11, 3 and 2 of 39: 13, 29, 8 and 6 are rounded up, and 44 is left for the
        // first.
        Assert.Equal("44 13 29 8 6", Chances(game));
        game.Tap("UINewContainer/UpBtn");
        game.Seconds(1);
        Assert.False(UIWindowManager.Instance!.IsActive<UINewContainer>());

        // The same level a second time is no longer new, so no window comes.
        Merge(game, 3);
        Assert.False(UIWindowManager.Instance.IsActive<UINewContainer>());
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void One_tap_closes_the_window_when_no_chance_has_changed() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Give(3, 2, 1);
        Give(4, 2, 1);
        Give(5, 1, 1);
        // Levels 3 and 4 have the same weights, so there are no numbers to roll and the first tap
        // closes at once.
        UINewContainer.Open(Toolbox, 4);
        game.Seconds(1);
        game.Tap("UINewContainer/UpBtn");
        game.Seconds(1);
        Assert.False(UIWindowManager.Instance!.IsActive<UINewContainer>());
        // From 2 and 1 to 1 and 1 the chances do change, so it takes one tap to roll them and
        // another to close.
        UINewContainer.Open(Toolbox, 5);   // and it can be used again
        game.Seconds(1);
        game.Tap("UINewContainer/UpBtn");
        game.Seconds(1);
        game.Tap("UINewContainer/UpBtn");
        game.Seconds(1);
        Assert.False(UIWindowManager.Instance.IsActive<UINewContainer>());
    });

    /// <summary>
    /// All but the first are rounded up and the first takes the rest: three equal weights give 34,
    /// 34 and 32. A weight that only the pool has falls to the first as well, so 1 of 4 gives 75
    /// and 25. A product that the pool lacks gets 0, and so does a single one with an empty pool.
    /// </summary>
    [Theory]
    [InlineData("1 1 1", "1 1 1", "32 34 34")]
    [InlineData("2 1", "2 1", "66 34")]
    [InlineData("1 1", "1 1 2", "75 25")]
    [InlineData("3 1 5", "3 1", "75 25 0")]
    [InlineData("5", "", "0")]
    public void Chances_are_whole_and_make_a_hundred(string products, string pool, string expected) =>
        Assert.Equal(expected, string.Join(' ', UINewContainer.GetChances(Products(products), Products(pool))));

    /// <summary>
    /// Numbers follow the place in the text, so equal places in products and pool mean the same
    /// item. Empty entries are removed, so an empty text gives an empty list and not a failed
    /// parse.
    /// </summary>
    static List<MergeData.ProductItem> Products(string weights) =>
        [.. weights.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static (weight, i) => new MergeData.ProductItem { mergeId = 400 + i, value = int.Parse(weight) })];
}
