/*
 * Lets three kinds of players live through some weeks and prints, for each format of ranking, how
 * often they began, won and came first. Tell plays the games in parallel and each puts its text
 * into its own slot. Play writes one line of six whole numbers per format to a temporary file, and
 * Tell splits these lines and sums them by column. The order of the numbers in Play and the column
 * indexes in Tell therefore have to change together.
 */
using System.Globalization;
using Pebblewick.TestHost;
using static Pebblewick.AllLocalRankingManager;

namespace Pebblewick.Bench;

/// <summary>How often players of three kinds win the rankings, over some weeks of the whole game.</summary>
static class Rankings
{
    const int Weeks = 2, Games = 6;

    static readonly PlayerKind[] s_kinds =
    [
        new("lazy", Sessions: 1, HoursBetween: 12, Minutes: 15, Pace: 2, Slips: 5, Buys: false),
        new("middling", Sessions: 2, HoursBetween: 10, Minutes: 20, Pace: 1.6f, Slips: 3, Buys: false),
        new("keen", Sessions: 5, HoursBetween: 3, Minutes: 30, Pace: 1.6f, Slips: 3, Buys: true),
    ];

    /// <summary>Begins with the fourth week, when the player has all rankings.</summary>
    public static void Tell()
    {
        string[] results = new string[s_kinds.Length * Games];
        // The index gives both kind and seed: with three kinds, game 7 is of kind 1, middling,
        // with seed 7. So no two games share a seed, and Tell finds the kind again by the same
        // remainder.
        Parallel.For(0, results.Length, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, game => results[game] = Play(game % s_kinds.Length, game));
        Console.WriteLine($"Of {Games} games of {Weeks} weeks each: rankings that began, levels for each of them, levels that were won, first places, rankings that were won to the end");
        for (int kind = 0; kind < s_kinds.Length; kind++)
        {
            Console.WriteLine($"\n{s_kinds[kind].Name}");
            int[][] rows = [.. results.Where((_, game) => game % s_kinds.Length == kind).SelectMany(static text => text.Split('\n', StringSplitOptions.RemoveEmptyEntries)).Select(static row => row.Split(' ').Select(static number => int.Parse(number, CultureInfo.InvariantCulture)).ToArray())];
            foreach (EActivityType format in Enum.GetValues<EActivityType>())
            {
                // Column 0 holds the format; 1 to 5 are starts, results, wins, first places and
                // last ones, which become sums[0] to sums[4].
                int[] sums = [.. Enumerable.Range(1, 5).Select(column => rows.Where(row => row[0] == (int)format).Sum(row => row[column]))];
                // Wins and first places are parts of the levels, last ones parts of the rankings
                // begun.
                Console.WriteLine(FormattableString.Invariant($"  {format}{sums[0],5}{sums[1] / (float)Math.Max(1, sums[0]),7:0.0}{Part(sums[2], sums[1])}{Part(sums[3], sums[1])}{Part(sums[4], sums[0])}"));
            }
        }

        // Whole-number division cuts off: 2 of 3 gives 66. With nothing to divide by, the divisor
        // becomes 1, so 0 of 0 gives 0.
        static string Part(int count, int all) => $"{count * 100 / Math.Max(1, all),6} %";
    }

    static string Play(int kind, int seed)
    {
        string file = Path.GetTempFileName();
        Fresh.Game((kind, seed, file), static (game, values) =>
        {
            (int kind, int seed, string file) = values;
            var player = new StoryPlayer(game, s_kinds[kind], seed);
            StoryPlayer.JoinRankings();
            // Three weeks that don't count: their results are cleared below, and their starts are
            // subtracted by way of before.
            for (int day = 0; day < 21; day++)
                player.PlayDay();
            player.Rankings.Clear();
            EActivityType[] formats = Enum.GetValues<EActivityType>();
            // In the order of formats, since the loop below pairs both by index.
            int[] before = [.. formats.Select(StoryPlayer.StartsOf)];
            for (int day = 0; day < Weeks * 7; day++)
                player.PlayDay();
            using var told = new StreamWriter(file);
            for (int i = 0; i < formats.Length; i++)
            {
                StoryPlayer.RankingResult[] results = [.. player.Rankings.Where(result => result.Format == formats[i])];
                // Ends with \n on each system, as Tell splits at just that.
                told.Write($"{(int)formats[i]} {StoryPlayer.StartsOf(formats[i]) - before[i]} {results.Length} {results.Count(static result => result.Wins)} {results.Count(static result => result.Place == 1)} {results.Count(static result => result.IsLast)}\n");
            }
        });
        string told = File.ReadAllText(file);
        File.Delete(file);
        return told;
    }
}
