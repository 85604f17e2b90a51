using static Pebblewick.LocalRankingSettingData;
using static Pebblewick.LocalRankingUserData;

namespace Pebblewick;

/// <summary>The levels of a ranking, the player's points on them, and what they bring.</summary>
partial class LocalRankingManager
{
    /// <summary>Stands in for the points of a level that the table lacks.</summary>
    const int FallbackScore = 200;

    public List<RankingUser> Users => CurrentData.rankingUsers;
    public int GetCurrentLevel() => CurrentData.currentLevel;
    public int GetMaxLevel() => Skin?.rankingType.levelCount ?? 0;

    LevelConfig? Level => Skin?.rankingType.levelConfigs.ElementAtOrDefault(CurrentData.currentLevel);

    /// <summary>The points that finish the level.</summary>
    public int GetCurrentLevelMaxScore() => Level?.score ?? FallbackScore;

    public float GetScoreProgress(int score) => score / (float)GetCurrentLevelMaxScore();

    /// <summary>Places of the level that bring something.</summary>
    public int GetCurrentRewardUserCount() => Level?.rewardList.Count ?? 0;

    /// <summary>Null while nothing runs.</summary>
    public RankingUser? GetSelf() => Users.Find(static user => user.isSelf);

    /// <summary>The player's place, from 1 on.</summary>
    public int Place => Math.Max(1, GetSelf()?.ranking ?? 1);

    /// <summary>All have begun, and the result isn't collected yet.</summary>
    public bool HasConfirmStart => !HasRounds || CurrentData.finishRoundTicks > 0;

    /// <summary>Whether the player can win points now.</summary>
    public bool CanAddScore => IsPlayed && (!HasRounds || CurrentData.finishRoundTicks > Now);

    bool IsPlayed => IsActive && !IsUserWinAll() && HasConfirmStart;

    public bool IsUserWinAll() => CurrentData.currentLevel >= GetMaxLevel();

    /// <summary>The player has all points of the level.</summary>
    public bool IsUserWin() => !HasRounds && !IsUserWinAll() && GetSelf()?.score >= GetCurrentLevelMaxScore();

    /// <summary>Others have taken all places that bring something.</summary>
    public bool IsRobotWin() => !HasRounds && GetCurrentRewardUserCount() is > 0 and var places && GetFinishUserCount() >= places && !IsUserWin();

    /// <param name="rank">From 0 on.</param>
    /// <returns>Null for a place that brings nothing.</returns>
    public MergeRewards? GetRewards(int level, int rank) => Skin?.rankingType.levelConfigs.ElementAtOrDefault(level)?.rewardList.ElementAtOrDefault(rank);

    public MergeRewards? GetRewards(int rank) => GetRewards(CurrentData.currentLevel, rank);

    /// <summary>What the player's place brings.</summary>
    public MergeRewards? GetRewards() => GetRewards(Place - 1);

    /// <summary>The player has won points. Nobody gets more than the level has, unless the time decides.</summary>
    public void AddScore(int points)
    {
        if (!CanAddScore || GetSelf() is not { } self)
            return;
        self.score += points;
        if (!HasRounds && self.score >= GetCurrentLevelMaxScore())
        {
            self.score = GetCurrentLevelMaxScore();
            if (!self.hasFinished)
                UI.DoAutoPopUI();
            UpdateFinishUserRank(self);
        }
        UpdateRobot();
        GameApp.Instance?.SaveSoon();
    }

    /// <summary>Gives what the player's place brings, and goes on to the next level.</summary>
    /// <returns>Whether there is something to be shown.</returns>
    public bool TakeReward()
    {
        if (!IsActive || !IsUserWin() && !IsRoundTimeout)
            return false;
        MergeRewards? rewards = GetRewards();
        rewards?.Accept("LocalRanking" + SkinId);
        DoUserWin();
        GameApp.Instance?.SaveSoon();
        return rewards != null;
    }

    void DoUserWin()
    {
        CurrentData.currentLevel++;
        (CurrentData.finishRoundTicks, IsRoundTimeout) = (0, false);
        if (!IsUserWinAll())
            CreatRankingLevel();
        HudManager.Instance?.RefreshData();
        MessageCenter.SendMessage(MessageName.ON_LOCALRANKING_CHANGE);
        ShuShuSDK.Track_hd_progress(SkinId, CurrentData.currentLevel);
    }

    /// <summary>The others were faster: the level begins anew, with others.</summary>
    public void DoRobotWin()
    {
        CreatRankingLevel();
        MessageCenter.SendMessage(MessageName.ON_LOCALRANKING_CHANGE);
    }

    /// <summary>A round begins, and the others with it. It ends with its ranking at the latest, so that its result isn't lost.</summary>
    public void DoConfirmStart()
    {
        if (!IsActive || IsUserWinAll())
            return;
        CurrentData.hasPopUpStart = true;
        if (HasRounds)
            CurrentData.finishRoundTicks = Math.Min(GameApp.WaitTime.AddMinutes(Level!.durationMin).Ticks, CurrentData.finishTicks);
        foreach (RankingUser user in Users)
        {
            if (!user.isSelf)
                RefreshRobotNextUpdateTime(user, isFirst: true);
        }
        GameApp.Instance?.SaveSoon();
    }

    void CreatRankingLevel()
    {
        CurrentData.hasShowHeadAnim = false;
        CurrentData.rankingUsers = CreateAllUser();
        GameDebug.Log(Tag, $"重新开启 -- 等级：{CurrentData.currentLevel}");
        UpdateAllUserRank();
    }
}
