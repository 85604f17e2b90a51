using Pebblewick.TestHost;

namespace Pebblewick.Bench;

/// <summary>How players of different care fare with each stage of the tile game: to see which are too easy or too hard.</summary>
static class Tiles
{
    const int Games = 40;

    /// <summary>A stage that was lost with no more tiles than this was lost by a hair.</summary>
    const int Hair = 9;

    static readonly (string Name, float Care)[] s_players = [("careless", .6f), ("middling", .85f), ("careful", 1)];

    public static void Tell() => Fresh.Game(static game =>
    {
        game.Login(hasOffers: true);
        LocalUser.Current.MergeLevel = PetConfig.Instance.openLevel;   // near enough for the bundle with the stages
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_tilematch"), 30);
        int loop = TileMatchConfig.Instance.startLoopLevel;
        List<StageData> stages = [.. Enumerable.Range(1, loop - 1 + (LoopStageManager.Instance!.LoopInterval * 3)).Select(static number => StageData.LoadStage(number)!).DistinctBy(static stage => stage.RealStageNum).OrderBy(static stage => stage.RealStageNum)];

        Console.WriteLine($"Of {Games} games each: stages won, lost with at most {Hair} tiles left, coins until one is won, and how often who never loses has three completed");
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
        List<TilePlayer.Result> alone = Play(hasHelp: false), helped = Play(hasHelp: true);
        int won = alone.Count(static game => game.IsWon);
        return [won * 100f / Games, alone.Count(static game => !game.IsWon && game.Left <= Hair) * 100f / Games, alone.Sum(static game => game.Taken) / (float)Math.Max(1, won), (float)helped.Average(static game => game.Helps)];

        List<TilePlayer.Result> Play(bool hasHelp) => [.. Enumerable.Range(1, Games).Select(seed => new TilePlayer(new Random(seed), care, hasHelp).Play(stage))];
    }

    static string Text(float[] row) => string.Concat(row.Chunk(4).Select(static player => FormattableString.Invariant($"  {player[0],4:0} %{player[1],4:0} %{player[2],6:0}{player[3],6:0.0}")));
}
