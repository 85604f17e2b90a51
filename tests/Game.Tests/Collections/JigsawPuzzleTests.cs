/*
 * Checks the rules of the jigsaws through JigsawPuzzleManager and its archive, without opening the
 * window. Start has to come first in each test: it logs in, puts small pictures into the setting
 * table and makes a manager with no saved archive. TakeUpAgain saves and makes another manager, so
 * what a test sees afterwards has gone through storage. Some tests write straight into the
 * PuzzleArchive to set up a table, and Describe turns the result into one string to compare.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.JigsawPuzzleArchive;
using static Pebblewick.JigsawPuzzleManager;
using static Pebblewick.JigsawPuzzleSettingData;

namespace Pebblewick.Tests.Collections;

public class JigsawPuzzleTests
{
    /// <summary>
    /// Read anew at each use, because TakeUpAgain puts another manager in its place. A
    /// PuzzleArchive taken before that call is out of date and has to be fetched again.
    /// </summary>
    static JigsawPuzzleManager Jigsaws => JigsawPuzzleManager.Instance!;

    /// <summary>Two jigsaws of the village and one of a pet, and a player with some pieces.</summary>
    static void Start(TestGame game)
    {
        game.Login();
        JigsawPuzzleSettingData table = JigsawPuzzleSettingData.Instance;
        table.puzzleConfigs = [Puzzle(1, 4, 5), Puzzle(2, 3, 3)];
        table.petPuzzleConfigs = [Puzzle(101, 4, 4)];
        // The saved archive has to go before the manager is made, or the manager would take up old
        // progress instead of beginning with the pictures set above.
        DB.DeleteKey(nameof(JigsawPuzzleArchive));
        _ = new JigsawPuzzleManager();
    }

    /// <summary>
    /// The diamonds equal the id, so the sum of the finished ids is also the sum of diamonds
    /// earned. Each picture gives 2 pieces besides.
    /// </summary>
    static PuzzleConfig Puzzle(int id, int rows, int columns) =>
        new() { id = id, row = rows, col = columns, rewards = [new() { type = MergeReward.RewardType.Diamond, count = id }, new() { type = MergeReward.RewardType.Puzzle, count = 2 }] };

    /// <summary>As after a restart.</summary>
    static void TakeUpAgain()
    {
        Jigsaws.SaveUserData();
        _ = new JigsawPuzzleManager();
    }

    /// <summary>
    /// Draws, lays, moves and asks for hints by chance until all pictures are complete, with the game closed and opened between any two steps. Each piece
    /// has to be in one place, and each reward comes once.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void No_piece_is_lost_and_no_reward_comes_twice(int seed) => Fresh.Game(seed, static (game, seed) =>
    {
        Start(game);
        Random dice = new(seed);
        Dice.Seed(seed);
        Jigsaws.AddPetPuzzle(101);
        // Two counts run beside the game: given is all pieces the player ever got, used is those
        // drawn. Their difference must be the stock at each step, and used must match the pieces
        // found on the tables.
        int diamonds = LocalUser.Current.Diamond, given = Jigsaws.GetBlockCount(), used = 0;
        for (int step = 0; Jigsaws.GetFinishedCount() < 3; step++)
        {
            Assert.True(step < 20000, "The picture never gets complete.");
            if (Jigsaws.GetBlockCount() == 0)
            {
                Jigsaws.AddBlockCount(5, "Test");
                given += 5;
            }
            if (dice.Next(20) == 0)
                Jigsaws.SetCurrentPuzzleId(dice.Next(2) == 0 ? 101 : Jigsaws.GetPuzzleState(1) == PuzzleState.Finished ? 2 : 1);
            int finished = Jigsaws.GetFinishedCount();
            // The origin is either a slot of the tray or a place of the picture, with -1 for the
            // other. Places go up to 19 even when the current picture has only 9, so moves from
            // nowhere are tried too.
            Origin from = dice.Next(2) == 0 ? new(dice.Next(PuzzleArchive.Slots), -1) : new(-1, dice.Next(20));
            switch (dice.Next(5))
            {
                case 0 or 1: used += Jigsaws.CreateBlock() < 0 ? 0 : 1; break;
                case 2: Jigsaws.MoveToSlot(from, dice.Next(-1, PuzzleArchive.Slots)); break;
                // A piece has the number of the place it belongs to, so BlockAt gives the right
                // target. One move in three goes to a random place instead.
                case 3: Jigsaws.MoveToGrid(from, dice.Next(3) == 0 ? dice.Next(20) : Jigsaws.BlockAt(from), out _); break;
                case 4 when dice.Next(10) == 0: Jigsaws.UseHelp(out _); break;
            }
            // Any of the moves above may complete a picture, and its reward of 2 pieces goes into
            // the stock at once.
            given += 2 * (Jigsaws.GetFinishedCount() - finished);
            if (dice.Next(8) == 0)
                TakeUpAgain();
            if (dice.Next(40) == 0)
                Assert.Equal(diamonds + Stored().finishedPuzzles.Sum(), DB.GetInt("UserDiamond"));
            // Checked after the possible restart, so a loss in saving or loading shows up in the
            // same step.
            Assert.Equal(given - used, Jigsaws.GetBlockCount());
            Assert.Equal(used, Laid());
        }
        Assert.Equal(diamonds + 1 + 2 + 101, LocalUser.Current.Diamond);
        Assert.Equal(20 + 9 + 16, used);
        // The last reward has just put 2 pieces into the stock, so -1 comes here because no
        // picture needs a piece, not because the stock is empty.
        Assert.Equal(-1, Jigsaws.CreateBlock());
    });

    /// <summary>What a player finds again whose game breaks off after this save.</summary>
    static JigsawPuzzleArchive Stored()
    {
        // The save is read back from its raw bytes, not from the objects in memory. In the caller
        // Stored runs before DB.GetInt, as arguments are evaluated from left to right, so the
        // diamonds and the finished pictures belong to the same save.
        GameApp.Instance!.ForceSave();
        DB.AppendRaw(DB.LoadRawBytes());
        return ArchiveLoader.Load<JigsawPuzzleArchive>(nameof(JigsawPuzzleArchive));
    }

    /// <summary>Pieces that were drawn, wherever they are. None may be there twice.</summary>
    static int Laid()
    {
        int count = 0;
        foreach (PuzzleConfig config in JigsawPuzzleSettingData.Instance.puzzleConfigs.Concat(JigsawPuzzleSettingData.Instance.petPuzzleConfigs))
        {
            // A finished picture counts with all its pieces. It must have no table any more, or
            // its pieces would count twice and the total in the caller would be wrong.
            if (Jigsaws.GetPuzzleState(config.id) == PuzzleState.Finished)
                count += config.Count;
            if (Jigsaws.GetPuzzle(config.id) is not { } puzzle)
                continue;
            int[] pieces = [.. puzzle.finishedGrids, .. puzzle.wrongGrids.Select(static wrong => wrong.blockId), .. puzzle.blockIds.Where(static block => block >= 0)];
            Assert.Equal(pieces.Length, pieces.Distinct().Count());
            // Two pieces on one place would pass the check above, so the places are compared as
            // well.
            int[] places = [.. puzzle.finishedGrids, .. puzzle.wrongGrids.Select(static wrong => wrong.id)];
            Assert.Equal(places.Length, places.Distinct().Count());
            count += pieces.Length;
        }
        return count;
    }

    [Fact]
    public void A_new_player_gets_pieces_and_hints_once() => Fresh.Game(static game =>
    {
        Start(game);
        Assert.Equal((20, 3, 1), (Jigsaws.GetBlockCount(), Jigsaws.GetHelpCount(), Jigsaws.Current?.id));
        while (Jigsaws.CreateBlock() >= 0) { }
        // The tray has 14 slots, so 14 of the 20 pieces are drawn and 6 stay. A full tray must not
        // cost a piece.
        Assert.Equal(6, Jigsaws.GetBlockCount());   // the tray is full
        Jigsaws.AddBlockCount(-6, "Test");
        TakeUpAgain();
        // A stock of 0 is a valid state to load; the 20 pieces of the start must not come again.
        Assert.Equal((0, 3), (Jigsaws.GetBlockCount(), Jigsaws.GetHelpCount()));
    });

    /// <summary>Piece 3 is taken from the tray or from place 7, and piece 7 lies on place 3.</summary>
    [Theory]
    [InlineData(0, -1, 3, "finished 3; wrong ; tray 7")]
    [InlineData(-1, 7, 3, "finished 7 3; wrong ; tray ")]
    [InlineData(-1, 9, 3, "finished 3; wrong 9:7; tray ")]
    [InlineData(0, -1, 8, "finished ; wrong 3:7 8:3; tray ")]
    public void A_piece_on_a_wrong_place_makes_room(int slot, int grid, int to, string expected) => Fresh.Game((slot, grid, to, expected), static (game, row) =>
    {
        Start(game);
        PuzzleArchive puzzle = Jigsaws.GetPuzzle(1)!;
        puzzle.wrongGrids.Add(new() { id = 3, blockId = 7 });
        if (row.slot >= 0)
            puzzle.blockIds[row.slot] = 3;
        else
            puzzle.wrongGrids.Add(new() { id = row.grid, blockId = 3 });
        // The piece that lay there goes to where the moved one came from. From place 7 that is its
        // own place, so piece 7 is finished too, and before piece 3; from place 9 it is wrong
        // again, and from the tray it takes the slot.
        Assert.True(Jigsaws.MoveToGrid(new(row.slot, row.grid), row.to, out _));
        Assert.Equal(row.expected, Describe(puzzle));
    });

    static string Describe(PuzzleArchive puzzle) =>
        $"finished {string.Join(' ', puzzle.finishedGrids)}; wrong {string.Join(' ', puzzle.wrongGrids.Select(static wrong => $"{wrong.id}:{wrong.blockId}"))}; tray {string.Join(' ', puzzle.blockIds.Where(static block => block >= 0))}";

    [Fact]
    public void Damaged_and_older_saves_are_mended() => Fresh.Game(static game =>
    {
        Start(game);
        PuzzleArchive puzzle = Jigsaws.GetPuzzle(1)!;
        // Numbers that come twice or lie outside 0 to 19 must vanish, so 2 and 4 remain.
        puzzle.finishedGrids = [2, 2, -1, 99, 4];
        // Only the first entry holds: the others name a taken place, a piece that is already
        // finished, nothing, or no piece.
        puzzle.wrongGrids = [new() { id = 5, blockId = 6 }, new() { id = 5, blockId = 7 }, new() { id = 8, blockId = 2 }, null!, new() { id = 9, blockId = -1 }];
        puzzle.blocks = [.. Enumerable.Range(0, 20).Where(static block => block is not (2 or 4 or 6)), 12];
        TakeUpAgain();
        puzzle = Jigsaws.GetPuzzle(1)!;
        // The list in blocks has 17 different pieces. The first 14 fill the tray, and 17, 18 and
        // 19 go to the first free places 0, 1 and 3, as 2 is finished.
        Assert.Equal("finished 2 4; wrong 5:6 0:17 1:18 3:19; tray 0 1 3 5 7 8 9 10 11 12 13 14 15 16", Describe(puzzle));

        puzzle.finishedGrids = [.. Enumerable.Range(0, 20)];
        TakeUpAgain();
        // A picture saved as complete but never counted as finished gives its last piece back to
        // the tray. Laying it then finishes the picture in the usual way.
        Assert.Equal(19, Jigsaws.GetPuzzle(1)!.finishedGrids.Count);
        Assert.True(Jigsaws.MoveToGrid(new(0, -1), 19, out _));
        Assert.Equal((1, 2), (Jigsaws.GetFinishedCount(), Jigsaws.Current?.id));
    });

    [Fact]
    public void Hints_mend_wrong_places_first_and_get_dearer() => Fresh.Game(static game =>
    {
        Start(game);
        PuzzleArchive puzzle = Jigsaws.GetPuzzle(1)!;
        // Nothing has been drawn, so there is nothing to lay. The refusal must not cost a hint,
        // because three more are used below.
        Assert.False(Jigsaws.UseHelp(out _));
        (puzzle.blockIds[3], puzzle.blockIds[5]) = (9, 10);
        puzzle.wrongGrids.Add(new() { id = 1, blockId = 2 });
        for (int i = 0; i < 3; i++)
            Assert.True(Jigsaws.UseHelp(out _));
        // The wrong piece 2 comes first, then the tray in the order of its slots.
        Assert.Equal(("finished 2 9 10; wrong ; tray ", 0), (Describe(puzzle), Jigsaws.GetHelpCount()));

        List<HelpCost> costs = JigsawPuzzleSettingData.Instance.helpCost = [new() { price = 10, count = 3 }, new() { price = 20, count = 1 }];
        LocalUser.Current.Diamond = 49;
        // The first purchase costs 10 and the second 20, so 49 falls to 19 and the third fails.
        // The hints add up to 3 + 1 = 4, and the last price stays in force until the day changes.
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(static _ => Jigsaws.TryBuyHelp()));
        Assert.Equal((19, 4, costs[1]), (LocalUser.Current.Diamond, Jigsaws.GetHelpCount(), Jigsaws.GetHelpCost()));
        Jigsaws.PerDayLogic();
        Assert.Equal(costs[0], Jigsaws.GetHelpCost());
    });

    /// <summary>A reward that comes again must not begin a jigsaw anew.</summary>
    [Fact]
    public void A_pet_brings_its_jigsaw_once() => Fresh.Game(static game =>
    {
        Start(game);
        Jigsaws.AddPetPuzzle(101);
        Jigsaws.SetCurrentPuzzleId(101);
        Jigsaws.FinishPuzzleByDev();
        Jigsaws.AddPetPuzzle(101);
        // All but piece 15 are laid; a picture begun anew would have none.
        Assert.Equal(15, Jigsaws.GetPuzzle(101)!.finishedGrids.Count);
        // CreateBlock returns the slot it filled, which serves as the origin of the move.
        Assert.True(Jigsaws.MoveToGrid(new(Jigsaws.CreateBlock(), -1), 15, out _));
        Assert.Equal((1, PuzzleState.Finished), (Jigsaws.Current?.id, Jigsaws.GetPuzzleState(101)));
        Jigsaws.AddPetPuzzle(101);
        Assert.Null(Jigsaws.GetPuzzle(101));
    });
}
