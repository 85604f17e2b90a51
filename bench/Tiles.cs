/*
 * Plays each chosen stage of the tile game many times with three degrees of care, and prints a row
 * for each and an average of all. Tell logs in and waits for the bundle before it loads stages,
 * then has Measure play them. Measure returns four numbers for each player, Tell strings them
 * together to twelve, and Text cuts them into fours again. Whoever adds a number has to change the
 * header, Measure and Text alike.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Bench;

/// <summary>How players of different care fare with each stage of the tile game: to see which are too easy or too hard.</summary>
static class Tiles
{
    const int Games = 100;

    static readonly (string Name, float Care)[] s_players = [("careless", .6f), ("middling", .85f), ("careful", 1)];

    /// <param name="numbers">Of the stages; none for all.</param>
    public static void Tell(int[] numbers) => Fresh.Game(numbers, static (game, numbers) =>
    {
        game.Login(hasOffers: true);
        LocalUser.Current.MergeLevel = PetConfig.Instance.openLevel;   // near enough for the bundle with the stages
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_tilematch"), 30);
        int loop = TileMatchConfig.Instance.startLoopLevel;
        // Goes through the numbers before the loop and three intervals of it: a loop from 51 with
        // an interval of 10 gives 1 to 80. Numbers that lead to the same RealStageNum count once,
        // and the filter compares with RealStageNum, too.
        List<StageData> stages = [.. Enumerable.Range(1, loop - 1 + (LoopStageManager.Instance!.LoopInterval * 3)).Select(static number => StageData.LoadStage(number)!).DistinctBy(static stage => stage.RealStageNum).Where(stage => numbers.Length == 0 || numbers.Contains(stage.RealStageNum)).OrderBy(static stage => stage.RealStageNum)];

        Console.WriteLine($"Of {Games} games each: stages won, lost by a hair, which is where completing three once would have won them, coins until one is won, and how often who never loses has three completed");
        Console.WriteLine($"Stage  Tiles{string.Concat(s_players.Select(static player => $"  {player.Name,24}"))}");
        List<float[]> all = [];
        foreach (StageData stage in stages)
        {
            float[] row = [.. s_players.SelectMany(player => Measure(stage, player.Care))];
            all.Add(row);
            Console.WriteLine($"{stage.RealStageNum,5}{stage.stageParts.Sum(static part => new RunningStage(part, part.ColorCount).GetBlockCount()),7}{Text(row)}");
        }
        Console.WriteLine($"  all       {Text([.. Enumerable.Range(0, all[0].Length).Select(column => all.Average(row => row[column]))])}");
    });

    static float[] Measure(StageData stage, float care)
    {
        List<TilePlayer.Result> alone = Play(hasHelp: false), helped = Play(hasHelp: true);   // the same games, until a tray is full
        // Both lists run through the same seeds, so Zip pairs each game with its twin. Close are
        // those lost alone whose twin needed help exactly once.
        int won = alone.Count(static game => game.IsWon), close = alone.Zip(helped).Count(static games => !games.First.IsWon && games.Second.Helps == 1);
        // Coins of lost games count as well: 2000 taken in all with 40 won makes 50 for each win.
        // With none won, the whole sum is shown.
        return [won * 100f / Games, close * 100f / Games, alone.Sum(static game => game.Taken) / (float)Math.Max(1, won), (float)helped.Average(static game => game.Helps)];

        // AsOrdered keeps the order of the seeds, without which Zip would pair different games.
        List<TilePlayer.Result> Play(bool hasHelp) => [.. Enumerable.Range(1, Games).AsParallel().AsOrdered().Select(seed => new TilePlayer(new Random(seed), care, hasHelp).Play(stage))];
    }

    static string Text(float[] row) => string.Concat(row.Chunk(4).Select(static player => FormattableString.Invariant($"  {player[0],4:0} %{player[1],4:0} %{player[2],6:0}{player[3],6:0.0}")));
}
