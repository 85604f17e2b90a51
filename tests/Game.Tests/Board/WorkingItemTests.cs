/*
 * Plays items with rules of their own, such as hives, pots and easels, against the real tables.
 * Start clears the board and puts the item into the middle cell, Wait moves the clock, Fill and
 * Clear take away or give back room, and Others tells what has come out around the middle.
 * Expected numbers are mostly read from the config, so the tests survive new balancing. The last
 * test mixes random actions and recounts the items after each step.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>Items that work in ways of their own, with the tables of the content: as players meet them.</summary>
public class WorkingItemTests
{
    /// <summary>
    /// Group * 100 + level: Hive is level 3 of group 66, which is why its config is asked for with
    /// (66, 3).
    /// </summary>
    const int Hive = 6603, Bottle = 6802, Page = 4100, Pot = 4103, Easel = 7002, Tulip = 1003, Painting = 805, PumpkinSeed = 6900, Pumpkin = 6904, LobsterPot = 7903;

    static readonly Position s_cell = new(3, 4);

    static MergeLogic Board => MergeLogic.Instance!;

    /// <summary>What lies on the board besides the one in the middle.</summary>
    static List<int> Others => [.. BoardGrid.Cells.Where(static cell => cell != s_cell).Select(Board.GetMergeItem).OfType<MergeItem>().Select(static item => item.Id)];

    /// <summary>Starts the game with an empty board, and puts an item into its middle.</summary>
    static MergeItem Start(TestGame game, int mergeId)
    {
        // The player comes first, since it sets up the board that is then cleared.
        _ = new StoryPlayer(game, PlayerKind.All[0], seed: 1);
        Clear();
        return TestBoard.Put(s_cell.x, s_cell.y, mergeId);
    }

    static void Clear()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            // Others is counted when the loop reaches the middle: that cell is emptied only if
            // nothing else is left by then. So a pot or an easel outlasts a clearing while things
            // still lie in cells that come later.
            if (cell != s_cell || Others.Count == 0)
                Board.RemoveMergeItem(cell);
        }
    }

    static void Fill()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            // Cells in use stay as they are, so the item under test keeps its place on the full
            // board.
            if (Board.GetMergeItem(cell) == null)
                TestBoard.Put(cell.x, cell.y, 409);
        }
    }

    static void Wait(TestGame game, double seconds)
    {
        // Jumps over all but the last second and plays that one in frames: 120 seconds are a jump
        // of 119 and one second of play. Expects at least 1.
        game.Platform.Clock.Advance(seconds - 1);
        game.Seconds(1);
        // One more update, so that what fell due in the last frame is dealt with before the test
        // looks.
        Board.Update();
    }

    [Fact]
    public void Bees_fill_the_cells_around_their_hive_and_rest() => Fresh.Game(static game =>
    {
        MergeItem hive = Start(game, Hive);
        MergeData.ContainerItem config = MergeDataManager.Instance!.GetContainerConfig(66, 3)!;
        Wait(game, 2);
        Assert.Equal(config.autoTimes, Others.Count);
        Assert.All(Others, static honey => Assert.Equal(67, honey / 100));
        // Half the pause is not enough for a second round, so the number must not change.
        Wait(game, config.autoCd / 2);
        Assert.Equal(config.autoTimes, Others.Count);
        Fill();
        // One and a half pauses have passed by now. The hive has its full round ready but finds no
        // free cell.
        Wait(game, config.autoCd);
        Assert.Equal((config.autoTimes, 0), (hive.autoContainerTimes, Board.GetEmptyAreaCount()));   // it waits for room
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_bottle_leaves_a_page_when_it_is_empty() => Fresh.Game(static game =>
    {
        MergeItem bottle = Start(game, Bottle);
        // Noted first, because the list shrinks with each product.
        int stock = bottle.products.Count;
        for (int i = 0; i < stock; i++)
            Assert.True(Board.ContainerProduce(s_cell));
        // The last product turns the bottle into a page in the same cell, and all products lie
        // around it.
        Assert.Equal((Page, stock), (Board.GetMergeItem(s_cell)!.Id, Others.Count));
    });

    [Fact]
    public void A_pot_cooks_on_while_the_game_is_closed() => Fresh.Game(static game =>
    {
        Start(game, Pot);
        int seconds = MergeDataManager.Instance!.GetFactoryConfig(41, 3)!.delay;
        // Stops a minute before the end, so that the rest of the time runs after the reload.
        Wait(game, seconds - 60);
        Assert.False(Board.FactoryProduce(s_cell));
        Assert.Empty(Others);
        // Loads the board anew, so the pot is looked up by its cell from here on.
        TestBoard.Reload();
        Fill();
        Wait(game, 120);
        // Another round after the cooking is done, in which the pot would hand out its dishes if
        // it had room.
        Wait(game, 2);
        Assert.Equal(8, Board.GetMergeItem(s_cell)!.products.Count);   // no room yet
        Clear();
        Wait(game, 2);
        // With room again all 8 come out at once, and the emptied pot becomes 2401.
        Assert.Equal((8, 2401), (Others.Count, Board.GetMergeItem(s_cell)!.Id));
    });

    [Theory]
    [InlineData(-3)]
    [InlineData(3)]
    public void Nobody_waits_longer_because_of_a_clock_that_was_set_wrong(int days) => Fresh.Game(days, static (game, days) =>
    {
        Start(game, Pot);
        game.Platform.Clock.UtcNow += TimeSpan.FromDays(days);
        // Lets the pot take note of the wrong time. With +3 that time lies three days ahead once
        // the clock is right again.
        Wait(game, 2);
        game.Platform.Clock.UtcNow -= TimeSpan.FromDays(days);
        // Counts one full delay from the correction on; the short waits leave time for finishing
        // and for handing out.
        Wait(game, MergeDataManager.Instance!.GetFactoryConfig(41, 3)!.delay);
        Wait(game, 2);
        Wait(game, 2);
        Assert.Equal(8, Others.Count);
    });

    [Fact]
    public void An_easel_turns_flowers_into_colours_and_becomes_a_painting() => Fresh.Game(static game =>
    {
        MergeItem easel = Start(game, Easel);
        // The number of flowers is read once at the start, as it belongs to an easel that changes
        // with each of them.
        for (int flowers = easel.translateTimes; flowers > 0; flowers--)
        {
            Assert.Equal(Easel, Board.GetMergeItem(s_cell)!.Id);
            MergeItem tulip = TestBoard.Put(0, 0, Tulip);
            Assert.True(Board.TranslateItem(tulip, easel, new(0, 0), s_cell));
            // Three paints and nothing else: the tulip is used up, or it would be listed here as
            // well.
            Assert.Equal([71, 71, 71], Others.Select(static paint => paint / 100));
            // Makes room for the next round, which again expects exactly three.
            Clear();
        }
        Assert.Equal(Painting, Board.GetMergeItem(s_cell)!.Id);
    });

    [Fact]
    public void A_pumpkin_grows_for_energy_and_bursts_even_on_a_full_board() => Fresh.Game(static game =>
    {
        Start(game, PumpkinSeed);
        int energy = HeartManager.heartCount;
        // Fetches the item anew for each click, as growing changes it, and ends when a click no
        // longer makes it grow.
        while (Board.DoubleClickGrow(s_cell, Board.GetMergeItem(s_cell))) { }
        // The whole way from 6900 to 6904 costs 33 energy.
        Assert.Equal((Pumpkin, energy - 33), (Board.GetMergeItem(s_cell)!.Id, HeartManager.heartCount));
        Fill();
        Assert.True(Board.ContainerProduce(s_cell));
        Assert.Null(Board.GetMergeItem(s_cell));
        // Everything goes to the rewards, as no cell was free. A product's value is its number, so
        // values of 3 and 2 would give 5 rewards.
        Assert.Equal(MergeDataManager.Instance!.GetContainerConfig(69, 4)!.products.Sum(static product => product.value), Board.GetRewardItemCount());
    });

    [Fact]
    public void A_lobster_pot_has_to_fill_up_first() => Fresh.Game(static game =>
    {
        MergeItem pot = Start(game, LobsterPot);
        MergeData.ContainerItem config = MergeDataManager.Instance!.GetContainerConfig(79, 3)!;
        // Freshly placed it has nothing to give, unlike a bottle, which starts with its stock.
        Assert.False(Board.ContainerProduce(s_cell));
        Wait(game, config.OnePartCD + 1);
        Assert.Equal(config.times, pot.products.Count);
        Assert.True(Board.ContainerProduce(s_cell));
        // Twice the time must fill the stock up again but not beyond its limit.
        Wait(game, 2 * config.cd);
        Assert.Equal(config.times, pot.products.Count);
    });

    [Fact]
    public void The_cafe_rests_when_kiosks_come_which_go_on_with_its_orders() => Fresh.Game(static game =>
    {
        Start(game, 2100);
        ChainManager chains = ChainManager.Instance!;
        // Shows first that chain 21 does run without a kiosk, or its absence below would mean
        // nothing.
        chains.RefreshChainState(20);
        Assert.Contains(21, chains.GetCurrentChains());
        TestBoard.Put(0, 0, 7600);
        // Both the kiosk and the higher number are new in this call; the test does not tell which
        // of them ends the chain.
        chains.RefreshChainState(29);
        Assert.DoesNotContain(21, chains.GetCurrentChains());
        Assert.Equal([20, 26], ChainSettingData.Instance.GetCurrentTrees().Find(static tree => tree!.containerGroupId == 76)!.coverGroupId);
    });

    /// <summary>Merged, split, copied, sold, put into the bag, closed in while they work, and with a clock that jumps: nothing may get lost or go wrong.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_is_done_with_them_they_are_counted_and_work_on(int seed) => Fresh.Game(seed, static (game, seed) =>
    {
        Start(game, Hive);
        // Seeded, so a failure at some step comes back at the same step when the test is run
        // again.
        var dice = new Random(seed);
        // Tulip is listed twice and so comes up twice as often, in 2 of 26 draws, to give the
        // easels something to work with.
        int[] kinds = [Hive, 6600, Bottle, 6800, Page, 4102, Pot, Easel, 7000, Tulip, Tulip, PumpkinSeed, Pumpkin, LobsterPot, 7603, 7600, 7203, 7204, 7700, 3100, 5101, 5103, 3200, 5500, 5400, 1302];
        for (int step = 0; step < 3000; step++)
        {
            Position cell = new(dice.Next(BoardGrid.BlockCountX), dice.Next(BoardGrid.BlockCountY)), other = new(dice.Next(BoardGrid.BlockCountX), dice.Next(BoardGrid.BlockCountY));
            Do(dice.Next(12), cell, other);
            // Counts by hand what lies on the board and in the bag and compares it with the
            // running count. Doing so after each step names the action that broke it.
            foreach (IGrouping<int, MergeItem> items in BoardGrid.Cells.Select(Board.GetMergeItem).Concat(ItemBagManager.Instance!.GetGrids().Select(static grid => grid.item))
                .OfType<MergeItem>().Where(static item => item.IsCounted).GroupBy(static item => item.Id))
                Assert.True(items.Count() == Board.GetAreaItemCount(items.Key), $"Step {step}: there are {items.Count()} of {items.Key}, not {Board.GetAreaItemCount(items.Key)}.");
        }
        Assert.Empty(game.ErrorLines);

        void Do(int what, Position cell, Position other)
        {
            MergeItem? item = Board.GetMergeItem(cell), target = Board.GetMergeItem(other);
            // Removing works on the selected cell, so the selection has to be set before the
            // switch.
            Board.SetSelectPos(cell, hideFrame: false);
            switch (what)
            {
                // On a cell in use 0 falls through to the next case, so 0 to 3 all mean a double
                // click there. On an empty cell 1 to 8 do nothing.
                case 0 when item == null:
                    int kind = kinds[dice.Next(kinds.Length)];
                    TestBoard.Put(cell.x, cell.y, kind);
                    break;
                case <= 3 when item != null:
                    Board.DoDoubleClickLogic(cell, item);
                    break;
                case <= 6 when item != null && cell != other:
                    // An empty target is simply moved to. Otherwise the special effect is tried
                    // first, then the game may forbid the exchange, and only if neither happens do
                    // the two change places.
                    if (target == null || !Board.TranslateItem(item, target, cell, other) && !Board.NoExchange(item, target, cell, other, checkTask: false))
                        Board.ExchangeMergeItem(cell, other);
                    break;
                case 7 when item != null && Board.CanRemove(item):
                    Board.RemoveSelectItem();
                    // Half of the removals are taken back, which has to restore the count as well.
                    if (dice.Next(2) == 0)
                        Board.GetRemovedItemBack();
                    break;
                // The pattern also turns away empty cells and bubbles, which have no group, and a
                // free place in the bag is needed.
                case 8 when item is { groupId: > 0 and not 54 } && ItemBagManager.Instance!.GetEmptyGrid() is { } grid:
                    Board.PushToBag(cell, grid);
                    break;
                case 9 when ItemBagManager.Instance!.GetGrids().Find(static grid => grid.item != null) is { } full:
                    Board.PushToArea(full);
                    break;
                // Comes up in 1 of 120 steps, about 25 times in a run.
                case 10 when dice.Next(10) == 0:
                    TestBoard.Reload();
                    break;
                case 11:
                    // Shifts the clock by -50 to 49 hours, in 1 of 20 such steps.
                    if (dice.Next(20) == 0)
                        game.Platform.Clock.UtcNow += TimeSpan.FromHours(dice.Next(-50, 50));
                    // Mostly half a minute, at times over five and a half hours, so that short and
                    // long work both get finished.
                    Wait(game, dice.Next(4) == 0 ? 20000 : 30);
                    // Without new energy the double clicks that cost some would soon stop having
                    // any effect.
                    HeartManager.AddHeart(20, "", refresh: false);
                    break;
            }
        }
    });
}
