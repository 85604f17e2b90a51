namespace Pebblewick.TestHost;

/// <summary>Takes part in the rankings: opens them when he comes, and when they open by themselves.</summary>
partial class StoryPlayer
{
    /// <summary>What became of a level of a ranking.</summary>
    /// <param name="Place">0 for one that others have won.</param>
    public readonly record struct RankingResult(AllLocalRankingManager.EActivityType Format, int Place, bool Wins, bool IsLast);

    public List<RankingResult> Rankings { get; } = [];

    /// <summary>Rankings that have begun, by their format.</summary>
    public static int StartsOf(AllLocalRankingManager.EActivityType format) => AllLocalRankingManager.Instance!.GetLocalRankingManager(format).CurrentData.activeTimes;

    /// <summary>From now on, and not in the accounts of the story, which take what everybody gets.</summary>
    public static void JoinRankings() => _ = new AllLocalRankingManager();

    /// <summary>Whether it brings points, so that it comes first.</summary>
    static bool IsMarked(MergeTask.TaskItem order) => AllLocalRankingManager.Instance?.GetRankingScoreFinishTask()?.TaskItem == order;

    /// <summary>At the beginning of a session, and whenever he has all points of a level.</summary>
    void LookAtRankings(bool comes)
    {
        foreach (LocalRankingManager ranking in AllLocalRankingManager.Instance?.Managers ?? [])
        {
            if (!ranking.IsActive || ranking.IsUserWinAll())
                continue;
            if (comes)
                ranking.UpdateRobot();
            if (ranking.IsUserWin() || ranking.IsRoundTimeout)
            {
                int place = ranking.Place;
                bool wins = ranking.TakeReward();
                Rankings.Add(new(ranking.ActivityType, place, wins, ranking.IsUserWinAll()));
                GameRewardManager.Instance!.Finished();
                ranking.DoConfirmStart();
            }
            else if (comes && ranking.IsRobotWin())
            {
                Rankings.Add(new(ranking.ActivityType, 0, false, false));
                ranking.DoRobotWin();
            }
            else if (comes && !ranking.HasConfirmStart)
                ranking.DoConfirmStart();
        }
    }
}
