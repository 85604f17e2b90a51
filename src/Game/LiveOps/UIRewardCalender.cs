/*
 * Draws the days, the chests and the bar from RewardCalenderManager, and starts the claims.
 * Refresh redraws everything and resets the flags of a claim, so it must not run in the middle of
 * one. A claim sets m_claimed, which holds back midnight, the ads and the back key until Finish
 * either refreshes or closes the window. m_opening is shared by both halves of the class: it lists
 * the chests that are won but not yet revealed, which RefreshChests keeps visible and OnLeave
 * settles.
 */
namespace Pebblewick;

/// <summary>The calendar on the wall: the gifts of seven days, and the chests of the month.</summary>
public sealed partial class UIRewardCalender : UIWindow
{
    [Child("RewardItem_{0..6}")] SevenRewardItem[] m_days = null!;
    [Child("Image_{0..3}")] MonthRewardItem[] m_chests = null!;
    [Child("Process")] Slider m_process = null!;
    [Child("Buttons")] SceneObject m_buttons = null!;
    [Child("ClaimBtn")] SceneObject m_claim = null!;
    [Child("ClaimDoubleAdsBtn")] SceneObject m_claimDouble = null!;
    [Child("ClaimAdsBtn")] SceneObject m_claimAds = null!;
    [Child("TextClaimTip")] SceneObject m_textClaimTip = null!;
    [Child("ChestTip")] SceneObject m_chestTip = null!;
    [Child("ChestTip/Item{1..3}")] UIRewardItemModule[] m_chestRewards = null!;

    /// <summary>The chest over which the tip stands.</summary>
    int m_toldChest;

    /// <summary>The day that is shown; see <see cref="GameApp.Today"/>.</summary>
    int m_day;

    static RewardCalenderManager Manager => RewardCalenderManager.Instance!;
    static RewardCalenderSettingData Config => RewardCalenderSettingData.Instance;

    /// <summary>How far the bar has come.</summary>
    static float MonthProgress => Manager.CurrentData.m_totalSignDays / (float)RewardCalenderManager.MonthDays;

    protected override void OnPreShow() => Refresh();

    /// <summary>Midnight brings another gift.</summary>
    protected override void OnUpdate()
    {
        // During a claim the new day has to wait, because Refresh would clear m_claimed and bring
        // the buttons back while the animations still run.
        if (m_day != GameApp.Today && !m_claimed)
            Refresh();
    }

    protected override void OnLeave()
    {
        // Chests that were not revealed before the window left go to Skip. OpenChest removes a
        // chest from the list before it shows the reveal, so one already on show isn't skipped as
        // well.
        m_opening.ForEach(static chest => GameRewardManager.Instance!.Skip(chest.Gift));
        m_opening.Clear();
    }

    void Refresh()
    {
        m_day = GameApp.Today;
        // Comes before the reads below, so that they draw the state the manager has after its
        // check.
        Manager.CheckData();
        m_claimed = m_clickClose = m_hasOpened = false;
        bool isClaimed = Manager.IsClaimToday(), canWatch = Manager.CanWatch();
        // Today counts as taken only when it is claimed and no ad is left. Claimed with an ad
        // still to watch, it keeps its gifts and its larger size.
        for (int i = 0; i < m_days.Length; i++)
            m_days[i].Refresh(i, Manager.CurrentDay, isTaken: isClaimed && !canWatch);
        RefreshChests();
        m_chestTip.SetActive(false);
        m_spark.SetActive(false);
        // The bar jumps here; only FillBar lets it run, from the value it still has to the new
        // one.
        m_process.Value = MonthProgress;
        m_buttons.SetActive(true);
        // Unclaimed shows the claim button, with the double one beside it if an ad can be watched.
        // Claimed shows the ad button if one can be watched, otherwise the tip.
        m_claim.SetActive(!isClaimed);
        m_claimDouble.SetActive(!isClaimed && canWatch);
        m_claimAds.SetActive(isClaimed && canWatch);
        m_textClaimTip.SetActive(isClaimed && !canWatch);
        if (canWatch)
            GameApp.Ads!.TrackLogicPoint(RewardCalenderManager.AdPoint);
    }

    void RefreshChests()
    {
        // A chest on record as taken stays visible while it waits in m_opening. Once OpenChest has
        // removed it there, the next call hides it.
        for (int i = 0; i < m_chests.Length; i++)
            m_chests[i].Refresh(i, isTaken: Manager.CurrentData.m_getRewardReocrd.Contains(i) && !m_opening.Exists(chest => chest.Place == i));
    }

    [Click("ClaimBtn")]
    void OnClickClaim() => Claim(forAd: false);

    [Click("ClaimDoubleAdsBtn"), Click("ClaimAdsBtn")]
    void OnClickAds()
    {
        // Claim tests m_claimed again, since it runs later, from the callback of the ad.
        if (!m_claimed)
            AdsAdapter.Watch(RewardCalenderManager.AdPoint, () => Claim(forAd: true));
    }

    /// <summary>Tells what is in a chest. The same tap once more hides it.</summary>
    void TellChest(int index, RectTransform chest)
    {
        // Must read m_toldChest before the next line replaces it. With the tip open over chest 2,
        // a tap on 2 hides it, while a tap on 3 leaves it on and moves it.
        m_chestTip.SetActive(m_toldChest != index || !m_chestTip.ActiveSelf);
        m_toldChest = index;
        m_chestTip.Transform.Position = m_chestTip.Transform.Position with { X = chest.Position.X };
        // Half of the room that the tip leaves free in its parent: widths of 700 and 300 give 200,
        // so X stays within -200 and 200. The tip must not be wider than its parent, or Math.Clamp
        // throws because its minimum exceeds its maximum.
        float side = (((RectTransform)m_chestTip.Transform.Parent!).Width - m_chestTip.Rect.Width) / 2;
        m_chestTip.Rect.AnchoredPosition = m_chestTip.Rect.AnchoredPosition with { X = Math.Clamp(m_chestTip.Rect.AnchoredPosition.X, -side, side) };
        UIRewardItemModule.ShowRewards(m_chestRewards, Config.monthSignRewards[index].mergeRewards);
    }

    [Click("ChestTip")]
    void OnClickTip() => m_chestTip.SetActive(false);

    /// <summary>Closes the calendar, but nobody goes without the gift of the day.</summary>
    [Click("m_buttonClose"), Click("UnderBtn")]
    protected override void OnBackKey()
    {
        // A claim that is running ends by itself in Finish, so the key does nothing meanwhile.
        if (m_claimed)
            return;
        if (Manager.IsClaimToday())
        {
            Windows.ClosePop();
            return;
        }
        OnClickClaim();
        // Finish reads this once the animations are over and closes the window even if more could
        // be taken, unless a chest was opened.
        m_clickClose = true;
    }

    /// <summary>
    /// One day of the week, redrawn as a whole by Refresh. During a claim the order is ShowEmpty,
    /// then Refresh with the day taken, then PlayStamp.
    /// </summary>
    sealed class SevenRewardItem : UIPart
    {
        /// <summary>So much larger is the day whose gift is there to take.</summary>
        const float Today = 1.1f;

        /// <summary>When the stamp meets the page, in its clip.</summary>
        const float StampSeconds = .12f;

        [Child(".")] readonly ClipPlayer m_clips = null!;
        [Child("TimeTitle")] readonly Label m_title = null!;
        [Child("AdsTitle")] readonly SceneObject m_adsTitle = null!;
        [Child("Bg")] readonly Image m_bg = null!;
        [Child("Head")] readonly Image m_head = null!;
        [Child("Rays")] readonly Image m_rays = null!;
        [Child("Effect")] readonly SceneObject m_effect = null!;
        [Child("HasGetReward")] readonly SceneObject m_print = null!;
        [Child("Rewards")] readonly SceneObject m_gifts = null!;
        [Child("Reward{1..3}")] readonly UIRewardItemModule[] m_rewards = null!;

        /// <param name="isTaken">Today has nothing more, not even for an ad.</param>
        public void Refresh(int index, int today, bool isTaken)
        {
            // With today at 2 and not taken, 0 and 1 are done, 2 is today and the later ones are
            // neither; once taken, 2 is done as well. The settings need an entry for each day
            // item, since the index is used on them below.
            bool isToday = index == today && !isTaken, isDone = index < today || index == today && isTaken, isLast = index == Config.sevenSignRewards.Count - 1;
            m_title.Text = string.Format(LocalizationManager.GetLocalizationStr("UIRewardCalender_Day"), index + 1);
            m_adsTitle.SetActive(isToday && Manager.IsClaimToday());
            // Reads what the line above has just set, so exactly one of the two titles shows.
            m_title.SetActive(!m_adsTitle.ActiveSelf);
            // Today wins over last: the seventh day gets today's page when its turn comes, though
            // its rays stay those of the last.
            m_bg.SetSprite(isToday ? "calendar-day-today" : isLast && !isDone ? "calendar-day-last" : "calendar-day");
            m_head.SetSprite(isToday ? "calendar-head-today" : isDone ? "calendar-head-done" : isLast ? "calendar-head-last" : "calendar-head");
            m_rays.SetSprite(isLast ? "calendar-rays-last" : "calendar-rays-today");
            m_rays.SetActive(isToday || isLast && !isDone);
            m_effect.SetActive(isToday);
            Object.Transform.LocalScale = new(isToday ? Today : 1);
            m_print.SetActive(isDone);
            m_gifts.SetActive(!isDone);
            UIRewardItemModule.ShowRewards(m_rewards, Config.sevenSignRewards[index].mergeRewards);
        }

        /// <summary>Its gift has left, and the place is empty.</summary>
        public void ShowEmpty()
        {
            m_effect.SetActive(false);
            m_gifts.SetActive(false);
            m_print.SetActive(false);
            Object.Transform.LocalScale = Vector3.One;
        }

        /// <summary>The stamp comes down, and leaves its print.</summary>
        public void PlayStamp(Action onComplete)
        {
            m_clips.Play("Ani_GetSevenReward", onComplete);
            Timer.AddDelayFunc(StampSeconds, () =>
            {
                // If the clip was cut short before the stamp met the page, there is neither sound
                // nor vibration.
                if (!m_clips.IsPlaying())
                    return;
                GameAudioManager.PlaySound("sound_stamp");
                Vibration.Play(Haptic.Light);
            });
        }
    }

    /// <summary>
    /// A chest of the month with its target of signed days; a tap on it reports the index from the
    /// last Refresh to the window.
    /// </summary>
    sealed class MonthRewardItem : UIPart<UIRewardCalender>
    {
        [Child("TargetText")] readonly Label m_target = null!;
        [Child("Box")] readonly Image m_box = null!;
        [Child(".")] readonly ClipPlayer m_clips = null!;
        int m_index;

        public void Refresh(int index, bool isTaken)
        {
            m_index = index;
            SetActive(!isTaken);
            int target = Config.monthSignTargetDays[index];
            // Capped at the target: 9 signed days with a target of 7 show 7/7.
            m_target.Text = $"{Math.Min(Manager.CurrentData.m_totalSignDays, target)}/{target}";
            m_box.SetSprite(Config.monthSignRewards[index].GetIconStr() + "_close");
        }

        /// <summary>The lock springs open.</summary>
        /// <returns>The picture of the chest, which leaves its place.</returns>
        public SceneObject Unlock()
        {
            // The copy hangs beside this item, not in it, so it stays visible when Refresh hides
            // the item. The caller has to destroy it.
            SceneObject box = m_box.Object.Copy(Object.Transform.Parent);
            box.Transform.Position = m_box.Transform.Position;
            m_clips.Play("Ani_GetSeven_Boxunlock");
            return box;
        }

        [Click(".")]
        void OnClick() => Window.TellChest(m_index, Object.Rect);
    }
}
