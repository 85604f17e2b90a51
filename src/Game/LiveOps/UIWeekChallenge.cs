/*
 * Shows the state of WeekChallengeManager: the steps of the day, the box, and the gifts of the
 * week along a bar. The window finishes no steps and gives nothing; it reads the manager again
 * about once a second, so countdowns, progress and a new day appear without any message. Refresh
 * draws the head, then ShowSteps and ShowWeek fill rows and gifts, which are copied from templates
 * when first needed and then reused.
 */
using static Pebblewick.WeekChallengeSettingData;

namespace Pebblewick;

/// <summary>What the day and the week ask for, how far the player is, and what it brings.</summary>
public sealed class UIWeekChallenge : UIWindow
{
    const float TipSeconds = 3;

    [Child("TimeText")] Label dayTimeText = null!;
    [Child("WeekTimeText")] Label weekTimeText = null!;
    [Child("DayProgressText")] Label dayProgressText = null!;
    [Child("DayProgress")] Slider dayProgress = null!;
    [Child("WeekProgress")] Slider weekProgress = null!;
    [Child("ScoreText")] Label scoreText = null!;
    [Child("DayBox")] Image dayBox = null!;
    [Child("BoxGlow")] SceneObject m_boxGlow = null!;
    [Child("BoxTip")] SceneObject boxTip = null!;
    [Child("BoxTip/Item{1..3}")] UIRewardItemModule[] boxRewardItem = null!;

    /// <summary>What all rows and gifts are copied from.</summary>
    [Child("TaskItem")] UIChallengeItem taskItem = null!;

    [Child("WeekItem")] WeekReward weekItem = null!;
    readonly List<UIChallengeItem> taskItemList = [];
    readonly List<WeekReward> weekRewards = [];
    /// <summary>
    /// Times at which the next Refresh is due and at which the box's tip hides.
    /// </summary>
    float m_time, m_boxTime;

    static WeekChallengeManager Manager => WeekChallengeManager.Instance!;

    protected override void OnPreShow()
    {
        // Stops NeedPopWindow from asking for this window again.
        WeekChallengeManager.PopedTipWindow = true;
        boxTip.SetActive(false);
        Refresh();
    }

    protected override void OnUpdate()
    {
        if (Time.Now >= m_time)
            Refresh();   // midnight brings another list
        if (Time.Now >= m_boxTime)
            boxTip.SetActive(false);
    }

    [Click("BtnClose"), Click("Mask")]
    protected override void OnBackKey() => Windows.ClosePop();

    /// <summary>Tells what is in the box of the day, which is taken on the board. The same tap once more hides it.</summary>
    [Click("DayBox")]
    void OnClickBox()
    {
        // Once the box is taken there is nothing left to announce, so the tap does nothing.
        if (Manager.dayData.collecedReward)
            return;
        boxTip.SetActive(!boxTip.ActiveSelf);
        m_boxTime = Time.Now + TipSeconds;
        UIRewardItemModule.ShowRewards(boxRewardItem, WeekChallengeManager.Today.dailyReward.mergeRewards);
    }

    void Refresh()
    {
        m_time = Time.Now + 1;
        dayTimeText.Text = WeekChallengeManager.GetDayTimeStr();
        weekTimeText.Text = Manager.GetWeekTimeStr();
        List<ChallengeItem> open = Manager.GetPlayingTask(), done = Manager.GetFinishedTask();
        // The bar covers the first ladder only, but the done list goes on to hold steps of the
        // second. With 5 steps on the first and 2 done on the second the list has 7, and the cap
        // keeps the text at 5/5. An empty ladder gives 0 instead of a division by zero.
        int all = WeekChallengeManager.Today.ladder1.Count, finished = Math.Min(done.Count, all);
        (dayProgressText.Text, dayProgress.Value) = ($"{finished}/{all}", all == 0 ? 0 : finished / (float)all);
        dayBox.SetSprite(Manager.dayData.collecedReward ? "c_gift_4_open3" : "c_gift_4_close");
        // Glows only between the end of the first ladder and the taking of the box.
        m_boxGlow.SetActive(Manager.CanGetDayBox());
        ShowSteps(open, done);
        ShowWeek();
    }

    /// <summary>
    /// Fills rows from the top: open steps, one row on what follows, then done steps. With 5 steps
    /// on the first ladder and 2 done, that is 3 open rows, a lock row that says 3, and 2 done
    /// rows. On the second ladder the manager gives at most one open step and there is no lock row;
    /// when none is open, SetNext takes its place.
    /// </summary>
    void ShowSteps(List<ChallengeItem> open, List<ChallengeItem> done)
    {
        int row = 0;
        foreach (ChallengeItem step in open)
            Row(row++).SetCurrent(step);
        if (open.Count == 0)
            Row(row++).SetNext();
        else if (Manager.dayData.isFirstLadder)
            Row(row++).SetLock(open.Count);
        foreach (ChallengeItem step in done)
            Row(row++).SetFinish(step);
        // Rows left from a longer list are hidden and kept for later.
        for (; row < taskItemList.Count; row++)
            taskItemList[row].SetActive(false);
    }

    /// <summary>
    /// Makes at most one new row per call, so rows must be asked for in order without gaps; an
    /// index beyond the count would throw.
    /// </summary>
    UIChallengeItem Row(int index)
    {
        if (index == taskItemList.Count)
            taskItemList.Add(MakePart<UIChallengeItem>(taskItem.Object.Copy(taskItem.Object.Transform.Parent!)));
        taskItemList[index].SetActive(true);
        return taskItemList[index];
    }

    void ShowWeek()
    {
        List<WeekItem> gifts = WeekChallengeSettingData.Instance.weekConfig.weekRewards;
        // The bar ends at the last gift, so the list must not be empty and its last gift should
        // need the most. With needs of 50, 100 and 200 the gifts stand at 0.25, 0.5 and 1, and 50
        // coins fill a quarter. As a float it also keeps the divisions below from dropping
        // fractions.
        float all = gifts[^1].needCount;
        weekProgress.Value = Manager.weekData.weekCoin / all;
        scoreText.Text = $"{Manager.weekData.weekCoin}";
        for (int i = 0; i < gifts.Count; i++)
        {
            if (i == weekRewards.Count)
                weekRewards.Add(MakePart<WeekReward>(weekItem.Object.Copy(weekItem.Object.Transform.Parent!)));
            weekRewards[i].Refresh(gifts[i], gifts[i].needCount / all);
        }
    }

    /// <summary>What a step asks for, in words.</summary>
    public static string TextOf(ChallengeItem step, int need) => string.Format(LocalizationManager.GetLocalizationStr(step.type switch
    {
        ChallengeType.UseDiamond => "UIWeekChallenge_SpendTip",
        ChallengeType.GetStar => "UIWeekChallenge_StarTip",
        ChallengeType.DoMerge => "UIWeekChallenge_MergeTip",
        _ => "UIWeekChallenge_TaskTip",
    }), need);

    /// <summary>
    /// Other types fall back to orders, here and in TextOf, while the manager's CountOf falls back
    /// to merges. A new type therefore needs a case in all three.
    /// </summary>
    static string IconOf(ChallengeType type) => type switch
    {
        ChallengeType.UseDiamond => "challenge-diamonds",
        ChallengeType.GetStar => "challenge-stars",
        ChallengeType.DoMerge => "challenge-merge",
        _ => "challenge-orders",
    };

    /// <summary>A row that is open, not open yet, or done.</summary>
    sealed class UIChallengeItem : UIPart
    {
        [Child("Current")] readonly SceneObject m_current = null!;
        [Child("Lock")] readonly SceneObject m_lock = null!;
        [Child("Finished")] readonly SceneObject m_finished = null!;
        [Child("KindIcon")] readonly Image m_icon = null!;
        [Child("CurrentText")] readonly Label m_currentText = null!;
        [Child("LockText")] readonly Label m_lockText = null!;
        [Child("FinishedText")] readonly Label m_finishedText = null!;
        [Child("TaskProgress")] readonly Slider m_progress = null!;
        [Child("TaskProgressText")] readonly Label m_progressText = null!;
        [Child("RewardIcon")] readonly UIRewardItemModule m_reward = null!;
        [Child("ScoreIcon")] readonly SceneObject m_scoreIcon = null!;
        [Child("ScoreCount")] readonly Label m_scoreCount = null!;

        public void SetCurrent(ChallengeItem step)
        {
            Show(m_current);
            // The count is that of the whole day, not since the step opened: after 30 merges, a
            // step that asks for 40 opens at 30/40.
            int count = Manager.GetTodayTypeProgress(step.type), need = Manager.NeedOf(step);
            m_icon.SetSprite(IconOf(step.type));
            m_currentText.Text = TextOf(step, need);
            (m_progress.Value, m_progressText.Text) = (count / (float)need, $"{count}/{need}");
            // The row has room for one reward, so each step needs at least one in its list.
            m_reward.Refresh(step.rewards.mergeRewards[0]);
            // Once all gifts of the week have come, steps add no more coins, so the icon goes.
            m_scoreIcon.SetActive(!Manager.CollectedAllWeekGift());
            m_scoreCount.Text = $"+{step.weekCoinCount}";
        }

        /// <summary>
        /// Takes the number of first-ladder steps that are still to do before the second ladder
        /// opens.
        /// </summary>
        public void SetLock(int count)
        {
            Show(m_lock);
            m_lockText.Text = string.Format(LocalizationManager.GetLocalizationStr("UIWeekChallenge_LockTip"), count);
        }

        /// <summary>
        /// Shares the lock panel with SetLock and changes only its words.
        /// </summary>
        public void SetNext()
        {
            Show(m_lock);
            m_lockText.Text = LocalizationManager.GetLocalizationStr("UIWeekChallenge_Next");
        }

        public void SetFinish(ChallengeItem step)
        {
            Show(m_finished);
            // Gives the number that was asked for, as the factor on stars is set when the day
            // begins and doesn't follow the player's level.
            m_finishedText.Text = TextOf(step, Manager.NeedOf(step));
        }

        /// <summary>
        /// Leaves exactly one panel on. Rows are reused for other states, so every setter calls
        /// this first to clear what the row showed before.
        /// </summary>
        void Show(SceneObject panel)
        {
            m_current.SetActive(panel == m_current);
            m_lock.SetActive(panel == m_lock);
            m_finished.SetActive(panel == m_finished);
        }
    }

    /// <summary>
    /// One gift on the week's bar, placed where the bar will be when its coins are reached.
    /// </summary>
    sealed class WeekReward : UIPart
    {
        [Child("RewardIcon")] readonly UIRewardItemModule m_reward = null!;
        [Child("NeedScore")] readonly Label m_need = null!;

        /// <param name="place">From 0 to 1 on the bar.</param>
        public void Refresh(WeekItem gift, float place)
        {
            SetActive(true);
            // Place times the parent's width: 0.25 on a parent 800 wide gives 200. It is worked
            // out at every refresh, so it follows a change of width; the height stays as in the
            // template.
            Object.Rect.AnchoredPosition = new(place * ((RectTransform)Object.Transform.Parent!).Width, Object.Rect.AnchoredPosition.Y);
            m_reward.Refresh(gift.rewards.mergeRewards[0]);
            m_need.Text = $"{gift.needCount}";
        }
    }
}
