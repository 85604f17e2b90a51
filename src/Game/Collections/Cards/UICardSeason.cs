/*
 * Shows the progress, rewards, stars and groups of the season, read anew from CardSeasonManager at
 * each opening. OnUpdate renews the countdown once a second. A tap on a group opens UICardGroup at
 * the same index. Every way to close goes through OnBackKey, which puts the question about a new
 * season first as long as the manager wants one.
 */
namespace Pebblewick;

/// <summary>The album of the season: its groups, how far they are, and what all cards bring.</summary>
public sealed class UICardSeason : UIWindow
{
    [Child("m_textTitle")] Label m_textTitle = null!;
    [Child("GroupListView")] UIList<UIGroupItem> m_groupListView = null!;
    [Child("RewardItem_{1..4}")] UIRewardItemModule[] m_rewardItems = null!;
    [Child("Timer")] SceneObject m_timer = null!;
    [Child("m_textTime")] Label m_textTime = null!;
    [Child("SeasonProgressBG")] Slider m_imageProgress = null!;
    [Child("SeasonProgressBG/m_textProcess")] Label m_textProcess = null!;
    [Child("m_panelReward")] SceneObject m_panelReward = null!;
    [Child("m_panelFinish")] SceneObject m_panelFinish = null!;
    [Child("m_textStar")] Label m_textStar = null!;
    float m_nextTime;

    static CardSeasonManager Manager => CardSeasonManager.Instance!;

    protected override void OnPreShow()
    {
        Manager.LoadPictures();
        Manager.SetPopOpen();
        // Lets the first OnUpdate write the countdown at once instead of leaving an old text for
        // up to a second.
        m_nextTime = 0;
        m_textTitle.Text = Manager.GetSeasonName();
        m_textStar.Text = $"{Manager.GetStarCount()}";
        (int owned, int all) = Manager.GetSeasonProgress();
        (m_imageProgress.Value, m_textProcess.Text) = (all == 0 ? 0 : owned / (float)all, $"{owned}/{all}");
        // A season without cards has 0 of 0, which would pass for complete. The same case is
        // caught for the slider above, where 0 / 0 is not a number.
        bool isComplete = all > 0 && owned == all;
        m_panelFinish.SetActive(isComplete);
        m_panelReward.SetActive(!isComplete);
        // Without season rewards an empty list is passed.
        UIRewardItemModule.ShowRewards(m_rewardItems, Manager.GetSeasonRewards()?.mergeRewards ?? []);
        m_groupListView.View.Fill(Manager.GetCardGroups().Count);
    }

    protected override void OnUpdate()
    {
        if (Time.Now < m_nextTime)
            return;
        m_nextTime = Time.Now + 1;
        m_textTime.Text = Manager.GetSeasonCountdownStr();
        // Checked with each renewal, so the timer also vanishes when the season ends while the
        // album is open.
        m_timer.SetActive(!Manager.IsOver);
    }

    [Click("m_buttonHelp")]
    static void OnClickHelp() => Windows.PopSub<UICardHelp>();

    [Click("m_buttonBox")]
    static void OnClickBox() => Windows.PopSub<UICardStar>();

    /// <summary>Closes the album. Who has all cards is asked first whether he wants to begin anew, and it stays open until he does.</summary>
    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey()
    {
        if (Manager.NeedRestartSeason)
            AskRestart();
        else
            Windows.ClosePop();
    }

    /// <summary>
    /// Only the centre button begins a new season: it closes the window first and restarts after
    /// that, so the album isn't left open on the old groups. The close button gets no action here,
    /// so using it leaves the season as it is.
    /// </summary>
    static void AskRestart() => Windows.Get<UIMessageBox>().SetTitle("").SetTips(LocalizationManager.GetLocalizationStr("UI_CardSeason_Restart_Tip"))
        .SetCloseButton(true).SetCenterButton(static () =>
        {
            Windows.ClosePop();
            Manager.RestartSeason();
        }).ShowMessage();

    /// <summary>A group with its picture, its progress and how many of its cards are new.</summary>
    sealed class UIGroupItem : UIPart, IListCell
    {
        [Child("Picture")] readonly Image m_picture = null!;
        [Child("m_textName")] readonly Label m_textName = null!;
        [Child("Progress")] readonly Slider m_imageProgress = null!;
        [Child("m_textProcess")] readonly Label m_textProcess = null!;
        [Child("m_imageGroupDot")] readonly SceneObject m_imageGroupDot = null!;
        [Child("m_textGroupDot")] readonly Label m_textGroupDot = null!;
        [Child("Complete")] readonly SceneObject m_complete = null!;
        /// <summary>
        /// Set by each Refresh, so a tap opens the group that the cell shows now, also after the
        /// list has given it another index.
        /// </summary>
        int m_index;

        public void Refresh(int index)
        {
            m_index = index;
            CardSeasonConfig.CardGroup group = Manager.GetCardGroups()[index];
            Object.Name = $"GroupItem_{group.groupId}";
            m_picture.SetSprite(CardSeasonManager.GetCardGroupIcon(group.groupName));
            m_textName.Text = CardSeasonManager.GetGroupName(group.groupName);
            // Owned counts against all cards of the group, while fresh only feeds the dot. The
            // cast below keeps the fraction: 3 of 9 is about 0.33, not 0.
            int owned = Manager.GetCardCount(group.groupId), all = group.cards.Count, fresh = Manager.GetRemindCount(group.groupId);
            (m_imageProgress.Value, m_textProcess.Text) = (owned / (float)all, $"{owned}/{all}");
            m_complete.SetActive(owned == all);
            // With no new cards the dot is hidden, so the "0" written below isn't meant to be
            // seen.
            m_imageGroupDot.SetActive(fresh > 0);
            m_textGroupDot.Text = $"{fresh}";
        }

        /// <summary>
        /// Both windows go by the order of GetCardGroups, so the index of this cell is also the
        /// page of its group.
        /// </summary>
        [Click("m_button")]
        void OnClick() => Windows.PopSub<UICardGroup>(window => window.SetIndex(m_index));
    }
}
