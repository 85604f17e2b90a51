/*
 * Checks how the text sources of the game data (items, orders, the first board) become the JSON
 * tables that the game reads, and how mistakes in them are reported. The constructor fills a
 * temporary checkout with a catalogue that builds; a test then overwrites the source it is about,
 * builds, and reads tables back from the bundle. Item ids in the tables are the group number times
 * 100 plus the level, which counts from 0: apple_1 of group 4 is 401. xUnit makes a new instance
 * for each case, so no case sees the files of another.
 */
using Pebblewick.Engine;

namespace Pebblewick.Tests;

public sealed class CatalogueTests : IDisposable
{
    const string Folder = "content/datas/gamedatas/";
    const string EmptyRow = "\n  . . . . . . .";
    /// <summary>
    /// Eight rows of seven free cells. With the one row that a test draws itself they make the nine
    /// that a board must have.
    /// </summary>
    const string EmptyRows = EmptyRow + EmptyRow + EmptyRow + EmptyRow + EmptyRow + EmptyRow + EmptyRow + EmptyRow;

    readonly Checkout m_checkout = new();

    public CatalogueTests()
    {
        // Tests that write no items of their own, such as those for orders and the board, refer to
        // these. WriteItems replaces the whole file, so a test that calls it again has only its
        // own groups.
        WriteItems("""
            basket 3 levels 2
                produces 1 stock 5 rest 60 gives apple_0 3 apple_1 1
            apple 4 levels 2
            star 30 levels 3
                holds Star 1 4 0
            gift 22
                opens 0 draws 2 locked 30 gives apple_1 1 star_0 2
            """);
        // Items that get used up need an effect. There is none for basket_0, and a case of the
        // mistakes below relies on that.
        foreach (string spent in (string[])["gift_0", "apple_1", "star_0", "star_1"])
            m_checkout.Write($"content/ui/items/Effect_{spent}.xml", "<Node />");
        // No pear is among the pictures, which the case about the missing "pear_0" needs. A name
        // added here would make that case fail.
        m_checkout.Write("content/ui/items/items.sprites", "{basket_0,basket_1,apple_0,apple_1,star_0,star_1,star_2,gift_0} size 20: red-apple");
        m_checkout.Write("content/language/lang_en/items.strings", string.Concat(
            ((string[])["basket_0", "basket_1", "apple_0", "apple_1", "star_0", "star_1", "star_2", "gift_0", "basket_", "apple_", "star_", "gift_"]).Select(static item => $"Item_{item} = {item}\n")));
    }

    public void Dispose() => m_checkout.Dispose();

    void WriteItems(string text) => m_checkout.Write(Folder + "catalogue.items", text);

    /// <summary>
    /// Reads the package on disk, so Build has to run first. A table that is missing from the
    /// bundle ends the test with an exception.
    /// </summary>
    T Table<T>(string name) => EngineJson.Read<T>(m_checkout.Bundle("datas/gamedatas").Read(name + ".json")!.Value.Span)!;

    [Fact]
    public void Items_are_expanded_for_the_game()
    {
        m_checkout.Build();
        MergeData data = Table<MergeData>("mergedata");
        // The pattern matches whatever it gets and only gives the group a name. "levels 2" becomes
        // a maxLevel of 1, since it is the highest level and not their number.
        Assert.Equal((1, "Item_apple_", "apple_"), data.groupConfig[4] is var apple ? (apple.maxLevel, apple.name, apple.resName) : default);
        MergeData.ContainerItem basket = data.containerConfig[301];
        Assert.Equal((1, 5, 60), (basket.energy, basket.times, basket.cd));
        // The number after each product is its weight: apple_0 comes three times as often as
        // apple_1.
        Assert.Equal([(400, 3), (401, 1)], basket.products.Select(static product => (product.mergeId, product.value)));
        Assert.Equal((MergeData.CollectType.Star, 4), (data.collectConfig[3001].type, data.collectConfig[3001].count));
        Assert.False(data.collectConfig.ContainsKey(3002));   // it can only be merged
        Assert.Equal((MergeData.ProductType.ByWeight, 2, 30), (data.giftConfig[2200].type, data.giftConfig[2200].times, data.giftConfig[2200].lockTime));
    }

    [Fact]
    public void Items_can_work_in_many_ways()
    {
        // The same four groups get other abilities here. The locals below are named after what
        // such an item might be: the hive is basket_1, the bottle apple_1, the pot gift_0.
        WriteItems("""
            basket 3 levels 2
                drops 1 charges 4 rest 60 gives apple_0 3
            apple 4 levels 2
                grows 7
                produces 1 stock 2 becomes star_0 gives star_1 1
            star 30 levels 2
                makes 0 5 in 90 becomes gift_0 gives apple_0 2
                turns 1 apple_1 into 3 times 2 gives apple_0 1
            gift 22
                produces 0 stock 6 rest 30 parts 2 empty gives apple_0 1
            """);
        m_checkout.Build();
        MergeData data = Table<MergeData>("mergedata");
        MergeData.ContainerItem hive = data.containerConfig[301], bottle = data.containerConfig[401], pot = data.containerConfig[2200];
        // What drops by itself fills the auto fields: "charges 4 rest 60" arrives in autoTimes and
        // autoCd, while times stays 0.
        Assert.Equal((true, 0, 4, 60, 400), (hive.isAuto, hive.times, hive.autoTimes, hive.autoCd, hive.autoProducts[0].mergeId));
        Assert.Equal((MergeData.ContainerItem.OverType.BecomeNew, 3000), (bottle.overType, bottle.overItem.mergeId));
        Assert.Equal((true, MergeData.ContainerItem.OverType.CD), (pot.emptyInit, pot.overType));
        Assert.Equal(7, Assert.Single(data.growConfig).Value.energy);
        MergeData.FactoryItem factory = data.factoryConfig[3000];
        // "becomes gift_0" has no number, and one is taken.
        Assert.Equal((5, 90, 2200, 1), (factory.count, factory.delay, factory.becomeItem.mergeId, factory.becomeItem.value));
        MergeData.TranslatorItem easel = data.translatorConfig[3001];
        // Without "becomes" the item is still there to be read, with a value of 0.
        Assert.Equal((401, 3, 2, 0), (easel.material.mergeId, easel.count, easel.times, easel.becomeItem.value));
    }

    [Fact]
    public void Items_are_worth_the_energy_that_they_take()
    {
        WriteItems("basket 3 levels 2\n  produces 1 stock 5 rest 60 gives apple_0 3 apple_1 1\napple 4 levels 2\n  surplus 1 2");
        m_checkout.Build();
        // The second row is that of the second group. Weights of 3 and 1 mean three apple_0 and
        // one apple_1 in four taps; an apple_1 counts as two apple_0, so that is 3 + 2 = 5, and 4
        // / 5 gives the .8 below.
        GenData.DifficultyConfig apple = Table<JsonTemplate<GenData.DifficultyConfig>>("difficultyconfig").values[1];
        Assert.Equal((4, 3, 1, .8f), (apple.groupId, apple.rootGroup, apple.value0, apple.value1));   // four taps make five of the lowest
        Assert.Equal([1, 2, 1, 2], Table<JsonTemplate<GenData.TransactionConfig>>("transactionconfig").values.Select(static row => row.value));
        GenData.CoverTaskConfig surplus = Assert.Single(Table<JsonTemplate<GenData.CoverTaskConfig>>("covertaskconfig").values);
        Assert.Equal((401, 2), (surplus.itemId, surplus.count));
    }

    [Fact]
    public void Chapters_hold_groups_of_orders_one_after_another()
    {
        // "then" ends a group of orders: chapter one has the groups [7] and [8, 9]. The second
        // lists group 1 in preGroups, so groups are numbered from 1 although the list is indexed
        // from 0.
        m_checkout.Write(Folder + "story.orders", "one\n  7 apple_0 apple_1 stars 3 exp 2 level 4\n  then\n  8 apple_1 stars 1 exp 1\n  9 apple_0 stars 1 exp 1\ntwo\n  10 apple_1 stars 1 exp 1");
        m_checkout.Build();
        MergeTask table = Table<MergeTask>("mergetask");
        Assert.Equal([7, 8, 9, 10], table.taskItems.Select(static order => order.id));
        Assert.Equal(4, table.taskItems[0].level);
        Assert.Equal([400, 401], table.taskItems[0].collects.Select(static need => need.mergeId));
        Assert.Equal([1, 2], table.taskChapters.Select(static chapter => chapter.chapterId));
        Assert.Equal([8, 9], table.taskChapters[0].groups[1].tasks);
        Assert.Equal([1], table.taskChapters[0].groups[1].preGroups);
    }

    [Fact]
    public void The_first_board_lies_as_it_is_drawn()
    {
        m_checkout.Write(Folder + "first.board", "board\n  . apple_1 ~star_1 [apple_0] basket_0@5 . ." + EmptyRows);
        m_checkout.Build();
        UserMergeData board = Table<UserMergeData>("mergeareadata");
        Assert.Equal(["", "401 0 0", "3001 1 0", "400 2 0", "300 2 5"],
            Enumerable.Range(0, 5).Select(x => board[new(x, 0)] is { groupId: > 0 } item ? $"{item.Id} {item.lockLevel} {item.openLevel}" : ""));
    }

    /// <summary>
    /// Lines count from 1. A mistake in the wording of an ability is told at its own line, but a
    /// missing picture, sound or effect at the line where the group begins.
    /// </summary>
    [Theory]
    [InlineData("catalogue.items", "apple 4\n  produces 0 stock 5 rest 60 gives pear_0 3", 2, "There is no item \"pear_0\".")]
    [InlineData("catalogue.items", "apple 4\n  produces 0 stock 5 gives apple_0 3", 2, "A producer needs a stock, and a rest unless it works once.")]
    [InlineData("catalogue.items", "apple 4\n  produces 0 stock 5 once empty gives apple_0 3", 2, "What begins empty has to fill up, and so to rest.")]
    [InlineData("catalogue.items", "apple 4\n  makes 0 5 gives apple_0 3", 2, "A factory makes so many products \"in\" so many seconds.")]
    [InlineData("catalogue.items", "apple 4\n  flies 0", 2, "\"flies\" is nothing that items can do.")]
    [InlineData("catalogue.items", "apple 4\npear 4", 2, "There is another group 4.")]
    [InlineData("catalogue.items", "apple 4\n  breaks sound_crunch", 1, "There is no sound:sound_crunch.")]
    [InlineData("catalogue.items", "pear 6", 1, "There is no picture \"pear_0\".")]
    [InlineData("catalogue.items", "basket 3\n  produces 0 stock 5 once gives basket_0 3", 1, "There is no effect \"Effect_basket_0\"")]
    [InlineData("first.board", "board\n  . . .", 1, "The board has 9 rows, not 1.")]
    [InlineData("first.board", "board\n  . . ~apple_1 . . . ." + EmptyRows, 2, "\"~apple_1\" would stay covered for ever")]
    [InlineData("story.orders", "one\n  7 apple_9 stars 1 exp 1", 2, "Group 4 has no level 9.")]
    [InlineData("story.orders", "one\n  7 apple_1 stars 1", 2, "An order brings \"exp\".")]
    public void A_mistake_is_told_with_its_line(string file, string text, int line, string what)
    {
        m_checkout.Write(Folder + file, text);
        // Mistakes builds by itself and fails if the build succeeds. Other mistakes may be
        // reported beside the expected one, because a replaced source can upset more than one
        // check.
        Assert.Contains(m_checkout.Mistakes(), mistake => mistake.StartsWith($"{Folder}{file}({line}", StringComparison.Ordinal) && mistake.Contains(what, StringComparison.Ordinal));
    }
}
