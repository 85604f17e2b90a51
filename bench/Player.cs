using Pebblewick.TestHost;

namespace Pebblewick.Bench;

/// <summary>Lets <see cref="BoardPlayer"/> play many games, several at a time.</summary>
static class Player
{
    const int Steps = 10_000;

    /// <summary>Tells the games that went wrong; each seed gives the same game again.</summary>
    /// <returns>How many they were.</returns>
    public static int Run(int firstSeed, int count)
    {
        int failed = 0;
        Parallel.For(firstSeed, firstSeed + count, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, seed =>
        {
            try
            {
                Fresh.Game(seed, static (game, seed) => BoardPlayer.Play(game, seed, Steps));
            }
            catch (Exception error)
            {
                Interlocked.Increment(ref failed);
                Console.WriteLine($"Game {seed}: {error.Message}\n");
            }
        });
        Console.WriteLine($"{count} games of {Steps} steps, {failed} went wrong.");
        return failed;
    }

    /// <summary>For whoever changes orders, levels and producers.</summary>
    public static void TellStory() => Fresh.Game(static game =>
    {
        var player = new StoryPlayer(game);
        for (int day = 1; day <= 7; day++)
        {
            player.PlayDay();
            Console.WriteLine($"Day {day}: {player}");
        }
    });
}
