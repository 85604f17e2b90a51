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
        List<double> frames = [];
        for (int i = 0; i < 600; i++)
        {
            long start = Stopwatch.GetTimestamp();
            host.Frame(1 / 60f);
            frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        frames.RemoveRange(0, 300);   // until the compiler is done
        frames.Sort();
        yield return new($"its {host.Renderer.Screen.Vertices.Length / 4} quads without the GPU", frames[frames.Count / 2], "ms", 2);
    }
}
