/*
 * Times three pieces of board logic in one test game: a drag that merges, the timers and the save.
 * The public Measure turns three medians into results by index, so the private one has to add them
 * in just that order. Median runs the preparation outside the stopwatch and only the act itself
 * inside it.
 */
using System.Diagnostics;
using Pebblewick.TestHost;

namespace Pebblewick.Bench;

/// <summary>What the rules of the board take when it is full, without its picture.</summary>
static class Board
{
    const int Rounds = 300;

    public static List<Result> Measure()
    {
        List<double> times = [];
        Fresh.Game(times, Measure);
        return
        [
            new("a merge on a full board, from touch to release", times[0], "ms", 1),
            new("its timers, once a second", times[1], "ms", 2),
            new("saving it", times[2], "ms", 5),
        ];
    }

    static void Measure(TestGame game, List<double> times)
    {
        MergeLogic board = TestBoard.Start();
        _ = new MergeTaskManager();
        for (int level = 0; level < 8; level++)
            MergeTaskManager.Instance!.AddCurrentTask(new() { collects = [new() { mergeId = 400 + level, count = 1 }, new() { mergeId = 500 + level, count = 1 }] });
        var hand = new BoardHand(game) { TimePasses = false };
        times.Add(Median(Fill, () => hand.Drag(0, 0, 0, 1)));
        // Fill leaves a 400 in this cell, so a 401 proves that the last drag merged. Otherwise the
        // time would be that of a drag without effect.
        if (board.GetMergeItem(0, 1)?.Id != 401)
            throw new InvalidOperationException("Nothing was merged.");
        times.Add(Median(() => game.Host.Frame(1), board.Update));
        times.Add(Median(static () => { }, board.SaveUserData));
    }

    static void Fill()
    {
        TestBoard.View.Calls.Clear();
        // The two cells of the drag get equal items. Elsewhere row and column decide: cell (1, 2)
        // gets 401 + 2 + 100 = 503, one of the items that the orders ask for.
        foreach (Position cell in BoardGrid.Cells)
            TestBoard.Put(cell.x, cell.y, cell switch { { x: 0, y: < 2 } => 400, { x: > 4 } => 303, _ => 401 + cell.y % 3 + cell.x % 2 * 100 });
    }

    static double Median(Action prepare, Action act)
    {
        List<double> times = [];
        for (int i = 0; i < Rounds; i++)
        {
            prepare();
            long start = Stopwatch.GetTimestamp();
            act();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        // Has to come before sorting, while the list is still in order of time. Of 300 rounds the
        // last 150 stay, and index 75 of them is the median.
        times.RemoveRange(0, Rounds / 2);   // until the compiler is done
        times.Sort();
        return times[times.Count / 2];
    }
}
