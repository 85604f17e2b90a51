namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>
    /// A step on the blackboard is ticked off, and its reward flies home. Its coins fly to the board of the week above, whose bar grows until a
    /// gift is reached. All of it leaves the merge board free.
    /// </summary>
    sealed class UIWeekBoards : UIPart<UIMergeTop>
    {
        /// <summary>Seconds after the start of it all.</summary>
        const float TickAt = .5f, RewardAt = .9f;

        const float TickSeconds = .28f, FlashSeconds = .3f, CountSeconds = .8f, GrowSeconds = 1;

        /// <summary>Seconds before each board goes when it has nothing more to tell.</summary>
        const float TaskStays = .75f, WeekStays = .5f;

        /// <summary>The room between the entry and the boards, and between them and the edge.</summary>
        const float Gap = 6;

        [Child("FinishTaskBoard")] readonly RectTransform m_task = null!;
        [Child("FinishTaskBoard")] readonly CanvasGroup m_taskGroup = null!;
        [Child("FinishTaskBoard/Done")] readonly Image m_done = null!;
        [Child("FinishTaskBoard/Flash")] readonly Image m_flash = null!;
        [Child("FinishTaskBoard/Tick")] readonly Image m_tick = null!;
        [Child("FinishTaskTip_0")] readonly Label tip = null!;
        [Child("FinishProgressText")] readonly Label f_progress = null!;
        [Child("FinishTaskBoard/Reward")] readonly SceneObject m_reward = null!;
        [Child("FinishTaskBoard/RewardIcon")] readonly Image rewardIcon = null!;
        [Child("FinishTaskBoard/RewardCount")] readonly Label f_rewardCount = null!;
        [Child("FinishTaskBoard/WeekPlace")] readonly SceneObject m_weekPlace = null!;
        [Child("FinishTaskBoard/WeekIcon")] readonly SceneObject m_coin = null!;
        [Child("FinishTaskBoard/ScoreCount")] readonly Label f_scoreCount = null!;

        [Child("WeekTaskBoard")] readonly RectTransform m_week = null!;
        [Child("WeekTaskBoard")] readonly ClipPlayer anim = null!;
        [Child("WeekTaskBoard/WeekProgress")] readonly Slider weekProgress = null!;
        [Child("WeekTaskBoard/Light")] readonly SceneObject m_light = null!;
        [Child("WeekProgressTextFront")] readonly Label weekProgressTextFront = null!;
        [Child("WeekProgressTextBack")] readonly Label weekProgressTextBack = null!;
        [Child("WeekTaskBoard/Icon")] readonly SceneObject scoreIcon = null!;
        [Child("WeekTaskBoard/Landing")] readonly SceneObject m_landing = null!;
        [Child("WeekTaskBoard/Reached")] readonly SceneObject m_reached = null!;
        [Child("WeekTaskBoard/Taken")] readonly SceneObject m_taken = null!;
        [Child("WeekTaskBoard/RewardIcon")] readonly Image m_giftIcon = null!;
        [Child("WeekTaskBoard/RewardCount")] readonly Label m_giftCount = null!;

        WeekChallengeManager.DoneStep m_step = null!;

        /// <summary>Where the lower board stands; its motions leave it elsewhere.</summary>
        float m_taskHeight;

        /// <summary>Counts the plays: what an earlier one still asks for is not done any more.</summary>
        int m_run;

        /// <summary>Boards that are still there.</summary>
        int m_open;

        Action? m_onAllComplete;

        protected override void OnCreate() => m_taskHeight = m_task.AnchoredPosition.Y;

        /// <param name="onAllComplete">Called once, when there is nothing more to see or the boards must go.</param>
        public void Show(WeekChallengeManager.DoneStep step, SceneObject entry, Action onAllComplete)
        {
            (m_step, m_onAllComplete) = (step, onAllComplete);
            m_run++;
            m_open = step.Week == null ? 1 : 2;
            float x = Object.Transform.ToLocal(entry.Transform.Position).X + entry.Rect.Width / 2 + Gap + m_task.Width / 2;
            x = Math.Min(x, (((RectTransform)Window.transform).Width - m_task.Width) / 2 - Gap);   // it may stand far to the right
            m_task.AnchoredPosition = new(x, m_taskHeight);
            m_week.AnchoredPosition = m_week.AnchoredPosition with { X = x };
            ShowTask(entry);
            if (step.Week is { } week)
                ShowWeek(week);
        }

        /// <summary>Ends at once, without a word.</summary>
        public void Stop()
        {
            m_run++;
            m_open = 0;
            m_task.Object.SetActive(false);
            m_week.Object.SetActive(false);
            Complete();
        }

        void Complete()
        {
            Action? done = m_onAllComplete;
            m_onAllComplete = null;
            done?.Invoke();
        }

        void After(float seconds, Action action)
        {
            int run = m_run;
            Timer.AddDelayFunc(seconds, () =>
            {
                if (run == m_run && Object.Alive())
                    action();
            });
        }

        void ShowTask(SceneObject entry)
        {
            tip.Text = UIWeekChallenge.TextOf(m_step.Step, m_step.Need);
            f_progress.Text = $"{m_step.Need}/{m_step.Need}";
            rewardIcon.SetSprite(m_step.Step.rewards.GetIconStr());
            f_rewardCount.Text = m_step.Step.rewards.GetCountStr();
            f_scoreCount.Text = $"+{m_step.Step.weekCoinCount}";
            m_reward.SetActive(true);
            m_weekPlace.SetActive(m_step.Week != null);
            m_coin.SetActive(true);
            (m_taskGroup.Alpha, m_tick.FillAmount) = (1, 0);
            m_done.SetActive(false);
            m_flash.SetActive(false);
            (m_task.LocalScale, m_task.LocalAngles) = (Vector3.One, default);
            AgileManager.Mode2("FinishTaskBoard_Open", m_task.Object).MoveFromTo(entry.Transform.Position, m_task.Position).BanOriginal()
                .Sound("sound_card_fly").OnAllComplete(Guard(HideTask)).Play();
            After(TickAt, () =>
            {
                GameAudioManager.PlaySound("sound_collect_finished");
                Tween.To(m_tick, static tick => tick.FillAmount, static (tick, part) => tick.FillAmount = part, 1, TickSeconds).Play();
            });
            After(RewardAt, LetGo);
        }

        /// <summary>The slate turns green, and what was on it flies off.</summary>
        void LetGo()
        {
            m_done.SetActive(true);
            m_flash.SetActive(true);
            m_flash.Color = Color.White;
            Tween.Fade(m_flash, 0, FlashSeconds).Play();
            m_reward.SetActive(false);
            Window.FlyOff(m_step.Step.rewards, rewardIcon);
            if (m_step.Week is not { } week)
                return;
            m_coin.SetActive(false);
            AgileManager.Mode1("CoinFlyEffect").Image("a_weekchallenge_score").MoveFromTo(m_coin.Transform.Position, scoreIcon.Transform.Position)
                .OpenEndTrigger().SetTriggers("ItemFly_Icon", scoreIcon, isMain: false).OnAllComplete(Guard(() => Grow(week))).Play();
        }

        void HideTask()
        {
            After(TaskStays, () => AgileManager.Mode2("FinishTaskBoard_Hide", m_task.Object).BanOriginal().OnAllComplete(Guard(() => Close(m_task))).Play());
            if (m_step.Week == null)
                Complete();
        }

        void ShowWeek(WeekChallengeManager.WeekSpan week)
        {
            m_week.Object.SetActive(true);
            m_giftIcon.SetSprite(week.Gift.rewards.GetIconStr());
            m_giftCount.Text = week.Gift.rewards.GetCountStr();
            m_giftIcon.SetActive(true);
            m_giftCount.SetActive(true);
            m_reached.SetActive(false);
            m_taken.SetActive(false);
            m_light.SetActive(false);
            m_landing.SetActive(false);
            weekProgressTextFront.DONumber(week.Before, 0);
            weekProgressTextBack.Text = $"{week.Length}";
            weekProgress.SetValue(week.Before / (float)week.Length);
            anim.CustomPlay("Ani_UIChallengeTask_Open").Start();
        }

        /// <summary>The coins have landed.</summary>
        void Grow(WeekChallengeManager.WeekSpan week)
        {
            GameAudioManager.PlaySound("sound_battlepass_progress");
            m_landing.SetActive(true);   // it plays by itself
            weekProgressTextFront.DONumber(week.After, CountSeconds);
            m_light.SetActive(true);
            Tween.To(weekProgress, static bar => bar.Value, static (bar, value) => bar.SetValue(value), week.After / (float)week.Length, GrowSeconds).OnComplete(Guard(() =>
            {
                m_light.SetActive(false);
                if (week.IsReached)
                    Reach(week);
                HideWeek();
            })).Play();
        }

        void Reach(WeekChallengeManager.WeekSpan week)
        {
            m_reached.SetActive(true);
            AgileManager.Mode2("ItemFly_Icon", m_giftIcon.Object).AutoOriginal().Play();
            GameAudioManager.PlaySound("sound_show_reward");
            Window.FlyOff(week.Gift.rewards, m_giftIcon);
            m_giftIcon.SetActive(false);
            m_giftCount.SetActive(false);
            m_taken.SetActive(true);
        }

        void HideWeek() => After(WeekStays, () => anim.CustomPlay("Ani_UIChallengeTask_Hide").OnComplete(Guard(() => Close(m_week))).Start());

        void Close(RectTransform board)
        {
            board.Object.SetActive(false);
            if (--m_open == 0)
                Complete();
        }

        /// <summary>What is to be done at the end of a motion, but only as long as the board is there: the end also comes when it goes on the way.</summary>
        Action Guard(Action action)
        {
            int run = m_run;
            return () =>
            {
                if (run == m_run && Object.Alive())
                    action();
            };
        }
    }

    /// <summary>Flies rewards home that the player has already. Items and several rewards leave as the picture that shows them.</summary>
    void FlyOff(MergeRewards rewards, Image picture)
    {
        UIResPanel counters = Windows.Get<UIResPanel>();
        if (rewards.mergeRewards is [{ type: not MergeReward.RewardType.MergeItem } reward])
        {
            counters.FlyHome(reward, picture.Transform);
            return;
        }
        SceneObject copy = picture.Object.Copy(picture.Transform.Parent!);
        AgileManager.Mode2("UIBattlePass_ClaimReward", copy).OnAllComplete(() =>
        {
            if (copy.Alive())
                copy.Destroy();
            counters.RefreshAll();
            if (transform.Alive())
                RefreshGiftBtn(hideImg: false);
        }).Play();
    }
}
