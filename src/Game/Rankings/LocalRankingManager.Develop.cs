using static Pebblewick.LocalRankingUserData;

namespace Pebblewick;

/// <summary>What the panel for developers does to a ranking.</summary>
partial class LocalRankingManager
{
    /// <summary>Dresses the windows as another ranking of this format, until the game ends.</summary>
    public string? ForcedSkin { get; set; }

    /// <summary>How somebody plays, and when he gets his next points.</summary>
    public string Describe(RankingUser user)
    {
        if (user.isSelf)
            return "自己";
        string next = user.hasFinished ? "已完成" : LeftUntil(user.nextUpdateTicks).GetCountdownStr();
        return $"{user.robotLevelId}: {GetRobotConfig(user.robotLevelId).name}\n{next}";
    }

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
