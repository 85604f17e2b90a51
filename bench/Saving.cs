/*
 * Times how long DB.Save takes for a large save and sets beside it a plain write of the same bytes
 * to the same folder. Measure makes a host on a temporary folder, has Fill put in the data, then
 * takes the median of each kind of write. The limit applies to the save alone; the bare write is
 * only shown as reference.
 */
using System.Diagnostics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Bench;

/// <summary>The save of somebody who has played for years, written to the disk.</summary>
static class Saving
{
    const int Items = 4000, Counters = 500;

    public sealed class Item
    {
        public int id, x, y;
        public long readyTime;
        public List<int> left = [];
    }

    public static Result Measure()
    {
        string folder = Directory.CreateTempSubdirectory("pebblewick").FullName;
        _ = new Host(new TestPlatform { Disk = new FolderFiles(folder) });
        Fill();
        double ours = Median(static () => DB.Save());

        byte[] bytes = DB.LoadRawBytes();
        double bare = Median(() =>
        {
            using FileStream file = File.Create(Path.Combine(folder, "bare"));
            file.Write(bytes);
            // Waits for the disk; otherwise the time could end with the bytes still in the cache
            // of the system.
            file.Flush(flushToDisk: true);
        });
        Directory.Delete(folder, recursive: true);
        return new($"writing a save of {DB.GetString("board").Length / 1000} kB", ours, "ms", 20, bare);
    }

    static void Fill()
    {
        // A fixed seed, so that each run fills in the same kind of data.
        var dice = new Random(1);
        var board = new JsonTemplate<Item>();
        for (int i = 0; i < Items; i++)
            board.values.Add(new() { id = dice.Next(100_000), x = dice.Next(7), y = dice.Next(9), readyTime = dice.NextInt64(DateTime.MaxValue.Ticks), left = [dice.Next(9), dice.Next(9)] });
        ArchiveLoader.Save("board", board);
        for (int i = 0; i < Counters; i++)
            DB.SetInt($"counter {i}", dice.Next());
    }

    /// <summary>
    /// Of 31 times in ascending order, index 15 is the middle one, with 15 on either side, so a few
    /// slow writes don't move the result.
    /// </summary>
    static double Median(Action write) => Enumerable.Range(0, 31).Select(_ =>
    {
        long start = Stopwatch.GetTimestamp();
        write();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }).Order().ElementAt(15);
}
