namespace Pebblewick.TestHost;

/// <summary>Plays stages of the tile game without their pictures, as people of different skill do.</summary>
/// <param name="care">From 0 to 1: how often the next tile is thought over; otherwise any that lies open is taken.</param>
/// <param name="hasHelp">Has three completed instead of filling the tray, so that no stage is lost.</param>
public sealed class TilePlayer(Random random, float care, bool hasHelp = false)
{
    /// <summary>How a stage ended.</summary>
    /// <param name="Taken">Tiles, each of which costs a coin.</param>
    /// <param name="Left">Tiles of the part that was lost.</param>
    /// <param name="Helps">How often three were completed.</param>
    public readonly record struct Result(bool IsWon, int Taken, int Left, int Helps);

    /// <param name="stage">As its file has it.</param>
    public Result Play(StageData stage)
    {
        var tray = new TileTray();
        int taken = 0, helps = 0;
        foreach (StagePart part in stage.stageParts)
        {
            var drawn = new StagePart { Seed = random.Next(1, int.MaxValue), BlockSettings = part.BlockSettings, BlindBlockGroup = part.BlindBlockGroup };
            var board = new RunningStage(drawn, part.ColorCount);
            board.GenerateRandomColor();
            while (board.GetBlockCount() > 0)
            {
                TilePosition next = Choose(board, tray);
                int color = board.GetBlockColor(next);
                if (hasHelp && tray.Colors.Count == tray.MaxCollectCount - 1 && tray.Colors.Count(other => other == color) < TileTray.Alike - 1)
                {
                    CompleteThree(board, tray);
                    helps++;
                    continue;
                }
                if (board.HasBlindBlock(next))
                    board.OnClickBlindBlock(next);
                else
                    board.OnClickBlock(next);
                taken++;
                tray.Add(color);
                if (tray.IsFull)
                    return new(false, taken, board.GetBlockCount(), helps);
            }
        }
        return new(true, taken, 0, helps);
    }

    /// <summary>Takes what is missing of the colour that has most in the tray, wherever it lies.</summary>
    static void CompleteThree(RunningStage board, TileTray tray)
    {
        int color = tray.Colors.CountBy(static color => color).MaxBy(static color => color.Value).Key;
        do
        {
            if (board.Places().Where(place => !board.HasBlindBlock(place) && board.GetBlockColor(place) == color).Take(1).ToList() is [var place])
                board.OnClickBlock(place);
            else
            {
                BlindBlockGroup stack = board.blindBlockGroups.Find(group => group.blocks.Contains(color))!;
                board.OnClickBlindBlock(stack.viewPos, stack.blocks.IndexOf(color));
            }
        }
        while (!tray.Add(color));
    }

    TilePosition Choose(RunningStage board, TileTray tray)
    {
        List<TilePosition> open = [.. board.Places().Where(board.IsClickAbleBlock), .. board.blindBlockGroups.Select(static group => group.viewPos)];
        if (random.NextSingle() >= care)
            return open[random.Next(open.Count)];
        ILookup<int, TilePosition> byColor = open.ToLookup(board.GetBlockColor);
        return open.MaxBy(place => Worth(place, board, tray, byColor) + random.NextSingle() * .5f);
    }

    /// <summary>Threes that can be completed at once come first, then what uncovers many tiles.</summary>
    static float Worth(TilePosition place, RunningStage board, TileTray tray, ILookup<int, TilePosition> byColor)
    {
        int color = board.GetBlockColor(place), had = tray.Colors.Count(other => other == color), missing = TileTray.Alike - had;
        bool isThere = byColor[color].Count() >= missing;
        int uncovers = board.GetBlindBlockGroup(place) is { count: > 1 } ? 1 : 0, room = tray.MaxCollectCount - tray.Colors.Count;
        for (int z = 0; z < place.z; z++)
        {
            for (int x = place.x - 1; x <= place.x + 1; x++)
            {
                for (int y = place.y - 1; y <= place.y + 1; y++)
                    uncovers += board.HasBlock(x, y, z) ? 1 : 0;
            }
        }
        return isThere && missing < room + 1 ? 20 + 10 * had + uncovers : 5 * had + uncovers - (room <= 2 && had == 0 ? 20 : 0);
    }
}
