using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>Items that work in ways of their own, with the tables of the content: as players meet them.</summary>
public class WorkingItemTests
{
    const int Hive = 6603, Bottle = 6802, Page = 4100, Pot = 4103, Easel = 7002, Tulip = 1003, Painting = 805, PumpkinSeed = 6900, Pumpkin = 6904, LobsterPot = 7903;

    static readonly Position s_cell = new(3, 4);

    static MergeLogic Board => MergeLogic.Instance!;

    /// <summary>What lies on the board besides the one in the middle.</summary>
    static List<int> Others => [.. BoardGrid.Cells.Where(static cell => cell != s_cell).Select(Board.GetMergeItem).OfType<MergeItem>().Select(static item => item.Id)];

    /// <summary>Starts the game with an empty board, and puts an item into its middle.</summary>
    static MergeItem Start(TestGame game, int mergeId)
    {
        _ = new StoryPlayer(game, PlayerKind.All[0], seed: 1);
        Clear();
        return TestBoard.Put(s_cell.x, s_cell.y, mergeId);
    }

    static void Clear()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (cell != s_cell || Others.Count == 0)
                Board.RemoveMergeItem(cell);
        }
    }

    static void Fill()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (Board.GetMergeItem(cell) == null)
                TestBoard.Put(cell.x, cell.y, 409);
        }
    }

    static void Wait(TestGame game, double seconds)
    {
        game.Platform.Clock.Advance(seconds - 1);
        game.Seconds(1);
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
        Wait(game, config.autoCd / 2);
        Assert.Equal(config.autoTimes, Others.Count);
        Fill();
        Wait(game, config.autoCd);
        Assert.Equal((config.autoTimes, 0), (hive.autoContainerTimes, Board.GetEmptyAreaCount()));   // it waits for room
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_bottle_leaves_a_page_when_it_is_empty() => Fresh.Game(static game =>
    {
        MergeItem bottle = Start(game, Bottle);
        int stock = bottle.products.Count;
        for (int i = 0; i < stock; i++)
            Assert.True(Board.ContainerProduce(s_cell));
        Assert.Equal((Page, stock), (Board.GetMergeItem(s_cell)!.Id, Others.Count));
    });

    [Fact]
    public void A_pot_cooks_on_while_the_game_is_closed() => Fresh.Game(static game =>
    {
        Start(game, Pot);
        int seconds = MergeDataManager.Instance!.GetFactoryConfig(41, 3)!.delay;
        Wait(game, seconds - 60);
        Assert.False(Board.FactoryProduce(s_cell));
        Assert.Empty(Others);
        TestBoard.Reload();
        Fill();
        Wait(game, 120);
        Wait(game, 2);
        Assert.Equal(8, Board.GetMergeItem(s_cell)!.products.Count);   // no room yet
        Clear();
        Wait(game, 2);
        Assert.Equal((8, 2401), (Others.Count, Board.GetMergeItem(s_cell)!.Id));
    });

    [Fact]
    public void An_easel_turns_flowers_into_colours_and_becomes_a_painting() => Fresh.Game(static game =>
    {
        MergeItem easel = Start(game, Easel);
        for (int flowers = easel.translateTimes; flowers > 0; flowers--)
        {
            Assert.Equal(Easel, Board.GetMergeItem(s_cell)!.Id);
            MergeItem tulip = TestBoard.Put(0, 0, Tulip);
            Assert.True(Board.TranslateItem(tulip, easel, new(0, 0), s_cell));
            Assert.Equal([71, 71, 71], Others.Select(static paint => paint / 100));
            Clear();
        }
        Assert.Equal(Painting, Board.GetMergeItem(s_cell)!.Id);
    });

    [Fact]
    public void A_pumpkin_grows_for_energy_and_bursts_even_on_a_full_board() => Fresh.Game(static game =>
    {
        Start(game, PumpkinSeed);
        int energy = HeartManager.heartCount;
        while (Board.DoubleClickGrow(s_cell, Board.GetMergeItem(s_cell))) { }
        Assert.Equal((Pumpkin, energy - 33), (Board.GetMergeItem(s_cell)!.Id, HeartManager.heartCount));
        Fill();
        Assert.True(Board.ContainerProduce(s_cell));
        Assert.Null(Board.GetMergeItem(s_cell));
        Assert.Equal(MergeDataManager.Instance!.GetContainerConfig(69, 4)!.products.Sum(static product => product.value), Board.GetRewardItemCount());
    });

    [Fact]
    public void A_lobster_pot_has_to_fill_up_first() => Fresh.Game(static game =>
    {
        MergeItem pot = Start(game, LobsterPot);
        MergeData.ContainerItem config = MergeDataManager.Instance!.GetContainerConfig(79, 3)!;
        Assert.False(Board.ContainerProduce(s_cell));
        Wait(game, config.OnePartCD + 1);
        Assert.Equal(config.times, pot.products.Count);
        Assert.True(Board.ContainerProduce(s_cell));
        Wait(game, 2 * config.cd);
        Assert.Equal(config.times, pot.products.Count);
    });
}
