using System.Diagnostics;
using Pebblewick.TestHost;

namespace Pebblewick.Bench;

/// <summary>Lets players made of code play many games, several at a time.</summary>
static class Player
{
    const int BoardSteps = 10_000, GameSteps = 1000, Days = 21;

    /// <summary>The board alone, with an account of every item.</summary>
    public static void PlayBoard(int seed) => Fresh.Game(seed, static (game, seed) => BoardPlayer.Play(game, seed, BoardSteps));

    /// <summary>The whole game with its windows.</summary>
    public static void PlayGame(int seed) => GamePlayer.Play(seed, GameSteps);

    /// <summary>The same in a process of its own, so that one that goes down doesn't take the others along.</summary>
    public static void PlayApart(int seed)
    {
        using Process game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["windows", "1", $"{seed}"]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        Task<string> errors = game.StandardError.ReadToEndAsync();
        string told = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        if (game.ExitCode != 0)
            throw new InvalidOperationException(told + errors.Result);
    }

    /// <summary>The first hour of somebody who knows nothing.</summary>
    public static void Learn(int seed)
    {
        List<string> met = [];
        Fresh.Game((seed, met), static (game, play) => Newcomer.Learn(game, play.seed, play.met));
        Console.WriteLine($"Newcomer {seed} meets lesson {string.Join(", ", met)} min.");
    }

    /// <summary>Tells the games that went wrong; each seed gives the same game again.</summary>
    /// <returns>How many they were.</returns>
    public static int Run(Action<int> play, int firstSeed, int count)
    {
        int failed = 0;
        Parallel.For(firstSeed, firstSeed + count, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, seed =>
        {
            try
            {
                play(seed);
            }
            catch (Exception error)
            {
                Interlocked.Increment(ref failed);
                Console.WriteLine($"Game {seed}: {(error is InvalidOperationException ? error.Message : error)}\n");
            }
        });
        Console.WriteLine($"{count} games, {failed} went wrong.");
        return failed;
    }

    /// <summary>For whoever changes orders, levels and producers: two weeks of each kind of player.</summary>
    public static void TellStory(int seed)
    {
        string[] stories = new string[PlayerKind.All.Length];
        Parallel.For(0, stories.Length, kind => stories[kind] = Play(kind, seed));
        foreach (string story in stories)
            Console.WriteLine(story);
    }

    static string Play(int kind, int seed)
    {
        string file = Path.GetTempFileName();
        Fresh.Game((kind, seed, file), static (game, values) =>
        {
            (int kind, int seed, string file) = values;
            var player = new StoryPlayer(game, PlayerKind.All[kind], seed);
            using var story = new StreamWriter(file);
            story.WriteLine($"One who {PlayerKind.All[kind].Name}\n{PlayedDay.Header}");
            for (int day = 1; day <= Days; day++)
            {
                story.WriteLine(player.PlayDay());
                if (day == 1)
                    story.WriteLine(string.Join(", ", player.Firsts.Select(static first => $"{first.Seconds / 60:0.0} {first.What}")));
            }
            story.WriteLine(string.Join('\n', game.ErrorLines.Distinct()));
        });
        string told = File.ReadAllText(file);
        File.Delete(file);
        return told;
    }
}
