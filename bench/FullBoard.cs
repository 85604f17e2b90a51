namespace Pebblewick.Bench;

/// <summary>The game itself at its fullest: an item in each cell, three orders, and both bars.</summary>
static class FullBoard
{
    const int Orders = 3, Level = 20;

    /// <summary>Seconds until all that came with the board stands still.</summary>
    const float Calm = 5;

    /// <param name="run">Lets so many seconds of the game pass.</param>
    public static void Open(Action<float> run)
    {
        if (GameMapLogic.Instance == null)
            Village.Open(run);
        MergeLogic.Instance!.ShowMergeArea();
        run(1);
        LocalUser.Current.MergeLevel = Level;
        Fill(MergeLogic.Instance!);
        Order(MergeTaskManager.Instance!);
        Village.CloseWindows(run);
        run(Calm);
    }

    public static void Fill(MergeLogic board)
    {
        int[] groups = [.. MergeDataManager.Instance!.mergeData.groupConfig.Keys];
        foreach (Position cell in BoardGrid.Cells)
        {
            int group = groups[(cell.x * BoardGrid.BlockCountY + cell.y) % groups.Length];
            board.SetMergeItem(cell, group, Math.Min(3, MergeDataManager.Instance.GetGroupMaxLevel(group)));
        }
        board.RefreshArea();
    }

    static void Order(MergeTaskManager orders)
    {
        for (int id = 1; orders.currentTasks.Count < Orders; id++)
        {
            orders.AddCurrentTask(new()
            {
                id = id,
                collects = [new() { mergeId = 400 + id, count = 1 }, new() { mergeId = 500 + id, count = 1 }],
                rewards = [new() { type = MergeReward.RewardType.Star, count = 9 }, new() { type = MergeReward.RewardType.Exp, count = 5 }],
            });
        }
        UIMergeTop.Current!.RefreshNewTaskItem();
    }
}
