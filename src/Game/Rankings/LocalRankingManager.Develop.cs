namespace Pebblewick;

/// <summary>What the panel for developers does to a ranking.</summary>
partial class LocalRankingManager
{
    public void SetFinishTime(int seconds)
    {
        CurrentData.finishTicks = GameApp.WaitTime.AddSeconds(seconds).Ticks;
        SetFinishOneRoundTime(seconds);
    }

    public void SetFinishOneRoundTime(int seconds)
    {
        if (CurrentData.finishRoundTicks > 0)
            CurrentData.finishRoundTicks = GameApp.WaitTime.AddSeconds(seconds).Ticks;
    }

    /// <summary>The first of the others gets all points of the level.</summary>
    public void DebugRobotWin()
    {
        if (!CanAddScore || Users.Find(static user => !user.isSelf && !user.hasFinished) is not { } robot)
            return;
        robot.score = GetCurrentLevelMaxScore();
        FinishWithAllPoints(robot);
        UpdateAllUserRank();
    }

    /// <summary>Ends the ranking, and opens the one that may open now, if only once more.</summary>
    public void DebugDetectActive()
    {
        CurrentData.startDay = 0;
        if (IsActive)
            Finish();
        DetectActive();
    }
}
