/*
 * Times Host.Frame on a test platform, first with the moving crowd, then with the full board in a
 * fresh game. The public Measure is an iterator, so a scene is built and timed only when its
 * result is asked for. Both go through the same loop of 600 frames and the same Median.
 */
using System.Diagnostics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Bench;

/// <summary>What a frame takes before the GPU gets it: moving everything, collecting and sorting it.</summary>
static class Frames
{
    public static IEnumerable<Result> Measure()
    {
        var host = new Host(new TestPlatform());
        Crowd.Build(moving: true);
        List<double> crowd = [], board = [];
        Measure(host, crowd);
        yield return new($"the {host.Renderer.Screen.Vertices.Length / 4} quads of the crowd without the GPU", Median(crowd), "ms", 2);
        Fresh.Game(board, static (game, board) =>
        {
            FullBoard.Open(game.Seconds);
            Measure(game.Host, board);
        });
        yield return new("the full board without the GPU", Median(board), "ms", 2);
    }

    static void Measure(Host host, List<double> frames)
    {
        for (int i = 0; i < 600; i++)
        {
            long start = Stopwatch.GetTimestamp();
            host.Frame(1 / 60f);
            frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }

    static double Median(List<double> frames)
    {
        // Works only while the frames are in order of time, so before sorting. It shortens the
        // caller's list: 300 of 600 stay, and index 150 is the median.
        frames.RemoveRange(0, frames.Count / 2);   // until the compiler is done
        frames.Sort();
        return frames[frames.Count / 2];
    }
}
