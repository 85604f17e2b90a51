using static Pebblewick.WeekChallengeSettingData;

namespace Pebblewick;

/// <summary>Steps are done as soon as the counts of the day reach them, and pay at once.</summary>
partial class WeekChallengeManager
{
    List<ChallengeItem> Ladder => dayData.isFirstLadder ? Today.ladder1 : Today.ladder2;

    /// <summary>The steps that are open.</summary>
    public List<ChallengeItem> GetPlayingTask()
    {
        IEnumerable<ChallengeItem> open = Ladder.Where((_, index) => !dayData.finishIndex.Contains(index));
        return [.. dayData.isFirstLadder ? open : open.Take(1)];
    }

    /// <summary>The steps of today that are done.</summary>
    public List<ChallengeItem> GetFinishedTask()
    {
        IEnumerable<ChallengeItem> done = dayData.finishIndex.Where(index => index < Ladder.Count).Select(index => Ladder[index]);
        return [.. dayData.isFirstLadder ? done : Today.ladder1.Concat(done)];
    }

    /// <summary>From 0 to 1: how much of the first ladder is done, and then of the open step of the second.</summary>
    public float GetDayProgress()
    {
        if (dayData.isFirstLadder)
            return dayData.finishIndex.Count / (float)Math.Max(1, Ladder.Count);
        return CanGetDayBox() || GetPlayingTask() is not [var step] ? 1 : Math.Min(1, GetTodayTypeProgress(step.type) / (float)NeedOf(step));
    }

    /// <summary>Whether the box of the day waits for the player.</summary>
    public bool CanGetDayBox() => dayData is { isFirstLadder: false, collecedReward: false };

    /// <summary>One step may open the next, and that may be reached already. At the board it comes when the player has seen the last one.</summary>
    public void CheckAllTask()
    {
        if (m_isChecking)
            return;   // the reward of a step counts as well
        m_isChecking = true;
        try
        {
            while (!IsShowing && GetPlayingTask().Find(step => GetTodayTypeProgress(step.type) >= NeedOf(step)) is { } reached)
                FinishTask(reached);
        }
        finally
        {
            m_isChecking = false;
        }
    }

    void FinishTask(ChallengeItem step)
    {
        int index = Ladder.IndexOf(step);
        AnalyticsManager.LogEvent<AnalyticsGA>($"WeekChallenge:Day{(dayData.isFirstLadder ? "First" : "Second")}Finish:{index}");
        dayData.finishIndex.Add(index);
        if (dayData.isFirstLadder && dayData.finishIndex.Count >= Ladder.Count)
        {
            dayData.isFirstLadder = false;
            dayData.finishIndex.Clear();
        }
        int need = NeedOf(step);
        Give(step.rewards, "ChallengeDayTask");
        WeekSpan? week = GetWeekCoins(step.weekCoinCount);
        GameApp.Instance?.SaveSoon();
        if (MergeLogic.Instance is { IsPlaying: true } && UIMergeTop.Current is { } board)
        {
            IsShowing = true;
            board.OnFinishDayChallenge(new(step, need, week), () =>
            {
                IsShowing = false;
                CheckAllTask();
            });
        }
        else if (Windows.CanOpen)
            Windows.Get<UIResPanel>().RefreshAll();
    }

    /// <returns>Null when no gift of the week is left.</returns>
    WeekSpan? GetWeekCoins(int count)
    {
        if (CollectedAllWeekGift())
            return null;
        int before = weekData.weekCoin;
        weekData.weekCoin += count;
        WeekItem? last = null;
        while (GetNextWeekChallenge() is { } gift && weekData.weekCoin >= gift.needCount)
        {
            weekData.collectedReward.Add(gift.id);
            AnalyticsManager.LogEvent<AnalyticsGA>($"WeekChallenge:WeekFinish:{WeekRewards.IndexOf(gift)}");
            Give(gift.rewards, "ChallengeWeekTask");
            last = gift;
        }
        WeekItem shown = last ?? GetNextWeekChallenge()!;
        int start = WeekRewards.IndexOf(shown) is > 0 and var index ? WeekRewards[index - 1].needCount : 0, length = shown.needCount - start;
        return new(shown, Math.Max(0, before - start), Math.Min(length, weekData.weekCoin - start), length, last != null);
    }

    /// <summary>Gives rewards, which join no others that wait to be shown.</summary>
    static void Give(MergeRewards rewards, string source)
    {
        foreach (MergeReward reward in rewards.mergeRewards)
            GameRewardManager.Credit(reward, source);
    }

    public bool CollectedAllWeekGift() => GetNextWeekChallenge() == null;

    /// <summary>The next gift of the week; null when all have come.</summary>
    public WeekItem? GetNextWeekChallenge() => WeekRewards.Find(gift => !weekData.collectedReward.Contains(gift.id));

    /// <summary>The gift so many places before the next one; null before the first, and when all have come.</summary>
    public WeekItem? GetLastWeekChallenge(int last) => WeekRewards.ElementAtOrDefault(WeekRewards.FindIndex(gift => !weekData.collectedReward.Contains(gift.id)) - last);

    /// <summary>Gives the box of the first ladder, once.</summary>
    public void GetDailyChallengeRewrad()
    {
        if (!CanGetDayBox())
            return;
        dayData.collecedReward = true;
        Today.dailyReward.Accept("ChallengeDayGift");
        GameApp.Instance?.SaveSoon();
        GameRewardManager.Instance!.BoxId(DayBox).BoxType(0).Show(UIWindowManager.WindowMode.Pop);
    }
}
