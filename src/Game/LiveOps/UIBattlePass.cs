namespace Pebblewick;

/// <summary>The pass with its levels, one below another: at the left what all get, at the right what comes with a ticket.</summary>
public sealed partial class UIBattlePass : UIWindow
{
    /// <summary>The height from one level to the next, and what is seen above the one in work: more when gifts wait there.</summary>
    const float RowHeight = 380, AboveCurrent = 490, AboveGifts = 740;

    /// <summary>Seconds in which the bar fills, and in which the list moves on to a new level.</summary>
    const float CountSeconds = .5f, MoveSeconds = .5f;

    const float ScreenEdge = 16;

    /// <summary>The height of a tip with one line of rewards, and how much more a second one takes.</summary>
    const float TipHeight = 190, TipLineHeight = 150;

    /// <summary>The room between a tip and its cell, and how far its tail reaches into that.</summary>
    const float TipGap = 18, TailReach = 12;

    /// <summary>After so many levels whoever has no ticket is reminded of it.</summary>
    const int OfferLevels = 5;

    [Child("TextTitle")] Label m_title = null!;
    [Child("Lands")] Transform m_lands = null!;
    [Child("Head/Snow")] SceneObject m_snow = null!;
    [Child("Effect_UIBattlePassGlow")] SceneObject m_glow = null!;
    [Child("Effect_Battle_Show")] SceneObject m_opening = null!;
    [Child("Timer")] SceneObject m_timer = null!;
    [Child("TimeText")] Label m_time = null!;
    [Child("LvText")] Label m_level = null!;
    [Child("ExpText")] Label m_exp = null!;
    [Child("LvProgress")] Slider m_progress = null!;
    [Child("ButtonPurchase")] SceneObject m_buttonPurchase = null!;
    [Child("ButtonUpgrade")] SceneObject m_buttonUpgrade = null!;
    [Child("Purchased")] SceneObject m_purchased = null!;
    [Child("ScrollRect")] ScrollView m_scroll = null!;
    [Child("Content")] RectTransform m_content = null!;
    [Child("RewardObj")] SceneObject m_row = null!;
    [Child("Tips")] SceneObject m_tips = null!;
    [Child("TipsTextRoot")] SceneObject m_tipsTextRoot = null!;
    [Child("TipsText")] Label m_tipsText = null!;
    [Child("TipsRoot")] SceneObject m_tipsRoot = null!;
    [Child("TipsTail")] RectTransform m_tipsTail = null!;
    [Child("LineOne")] TipLine m_lineOne = null!;
    [Child("LineTwo")] TipLine m_lineTwo = null!;
    RewardRow[] rewardObjs = null!;

    static BattlePassManager Manager => BattlePassManager.Instance!;
    static BattlePassData Pass => Manager.CurrentData!;

    /// <summary>The level at which the list begins. A new one comes when the player looks on.</summary>
    static int FirstLevel => Manager.waittingPlayLevelUpEffect ? Manager.tmp_level : Pass.level;

    protected override void OnCreate()
    {
        rewardObjs = [.. Enumerable.Range(0, BattlePassSettingData.Levels).Select(_ => MakePart<RewardRow>(m_row.Copy(m_content)))];
        for (int i = 0; i < rewardObjs.Length; i++)
            rewardObjs[i].Init(i);
    }

    protected override void OnPreShow()
    {
        BattlePassManager.PopedTipWindow = true;
        MessageCenter.AddListener(MessageName.ON_BATTLEPASS_TIMEUP, OnBackKey);
        MessageCenter.AddListener(MessageName.ON_CARD_SEASON_ACTIVE, RefreshRows);
        m_tips.SetActive(false);
        m_glow.SetActive(true);
        ShowSeason(BattlePassManager.Season);
        if (Manager.CurrentData == null)
            return;
        ShowHeader(FirstLevel, Manager.waittingPlayLevelUpEffect ? Manager.tmp_exp : Pass.exp);
        RefreshRows();
    }

    void ShowSeason(string season)
    {
        m_title.Text = LocalizationManager.GetLocalizationStr($"UIBattlePass_Title_{season}");
        for (int i = 0; i < m_lands.Count; i++)
            m_lands[i].Object.SetActive(m_lands[i].Object.Name == season);
        m_snow.SetActive(season == "Winter");
    }

    /// <summary>The list has its height only when it is there.</summary>
    protected override Task OnPreShowAsync()
    {
        if (Manager.CurrentData != null)
        {
            m_content.ForceRebuildLayout();
            m_scroll.Stop();
            m_content.AnchoredPosition = new(m_content.AnchoredPosition.X, PlaceOf(FirstLevel));
        }
        return Task.CompletedTask;
    }

    protected override void OnShowOver()
    {
        m_opening.SetActive(true);
        if (!Manager.waittingPlayLevelUpEffect || Manager.CurrentData == null)
            return;
        Manager.waittingPlayLevelUpEffect = false;
        PlayLevelUpEffect();
    }

    protected override void OnUpdate()
    {
        m_time.Text = Manager.GetDeltaTime();
        m_timer.SetActive(m_time.Text.Length > 0);
    }

    protected override void OnLeave()
    {
        MessageCenter.RemoveListener(MessageName.ON_BATTLEPASS_TIMEUP, OnBackKey);
        m_glow.SetActive(false);
        m_opening.SetActive(false);
        MessageCenter.RemoveListener(MessageName.ON_CARD_SEASON_ACTIVE, RefreshRows);
    }

    [Click("ButtonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    [Click("ButtonBPHelp"), Click("LevelBarBg")]
    static void OnClickHelp() => Windows.PopSub<UIBattlePassInfo>();

    [Click("ButtonPurchase"), Click("Premium")]
    static void OnClickPurchase()
    {
        if (!Manager.IsPaidUser)
            Windows.PopSub<UIBattlePassSuperTicket>();
    }

    [Click("ButtonUpgrade")]
    static void OnClickUpgrade() => Windows.PopSub<UIBattlePassUpgrade>();

    void ShowHeader(int level, int exp)
    {
        bool isDone = level >= BattlePassSettingData.Levels;
        int need = BattlePassData.GetNextLevelExp(level);
        m_level.Text = isDone ? LocalizationManager.GetLocalizationStr("UI_Max") : $"{level + 1}";
        m_exp.Text = isDone ? LocalizationManager.GetLocalizationStr("UI_Max") : $"{exp}/{need}";
        m_progress.Value = isDone ? 1 : exp / (float)need;
        m_buttonPurchase.SetActive(!Manager.IsPaidUser);
        m_buttonUpgrade.SetActive(Manager is { IsPaidUser: true, IsSuperVip: false });
        m_purchased.SetActive(Manager.IsSuperVip);
    }

    void RefreshRows()
    {
        foreach (RewardRow row in rewardObjs)
            row.Refresh(FirstLevel, Manager.waittingPlayLevelUpEffect ? Manager.GetTmpProgress() : Manager.GetLevelProgress());
    }

    /// <summary>How far the list is scrolled when it opens.</summary>
    float PlaceOf(int level) => Clamp(level * RowHeight - (!Manager.waittingPlayLevelUpEffect && Manager.WaittingCollectRewardCount() > 0 ? AboveGifts : AboveCurrent));

    /// <summary>Keeps the first and the last level at the edges of the list, which a very high window shows whole.</summary>
    float Clamp(float place) => Math.Clamp(place, 0, Math.Max(0, m_content.Height - m_scroll.Object.Rect.Height));

    /// <summary>Goes from the level that the player saw last to the one that he has now.</summary>
    void PlayLevelUpEffect()
    {
        LockEvent();
        PlayNumEffect(Manager.tmp_level, Manager.tmp_exp);
    }

    /// <summary>Fills the bar of one level after another, the last one up to the points that are left.</summary>
    void PlayNumEffect(int level, int exp)
    {
        bool isFull = level < Pass.level;
        int need = BattlePassData.GetNextLevelExp(level), target = isFull ? need : Pass.exp;
        if (isFull)
            GameAudioManager.PlaySound("sound_battlepass_progress");
        Tween.To(m_progress, _ => exp, (bar, value) => (bar.Value, m_exp.Text) = (value / need, $"{(int)value}/{need}"), target, CountSeconds).OnComplete(() =>
        {
            if (!IsPlaying)
                return;
            if (isFull)
                ShowHeader(level + 1, 0);
            if (isFull && level + 1 < BattlePassSettingData.Levels)
                PlayNumEffect(level + 1, 0);
            else
                PlayRewardEffect();
        }).Play();
    }

    /// <summary>Whether there is still something to show: the pass may be over, or the window has left.</summary>
    bool IsPlaying => Activite && Manager.CurrentData != null;

    /// <summary>The light leaves the level that was in work.</summary>
    void PlayRewardEffect()
    {
        GameAudioManager.PlaySound("sound_progress");
        GameAudioManager.PlaySound("sound_battlepass_newlevel");
        rewardObjs[Manager.tmp_level].HideLine(MoveOn);
    }

    /// <summary>The list moves on, and the light comes to the level that is in work now.</summary>
    void MoveOn()
    {
        if (!IsPlaying)
            return;
        int from = Manager.tmp_level, to = Pass.level;
        float place = Clamp(m_content.AnchoredPosition.Y + (to - from) * RowHeight);
        Tween.Anchored(m_content, new(m_content.AnchoredPosition.X, place), MoveSeconds).OnComplete(() =>
        {
            if (Windows.CurrentPop == this && Manager.CurrentData is { level: var level } && level % OfferLevels == 0)
                OnClickPurchase();
        }).Play();
        if (to == rewardObjs.Length)
        {
            ShowUnlocked();
            return;
        }
        GameAudioManager.PlaySound("sound_battlepass_newlevel");
        rewardObjs[to].ShowLine(ShowUnlocked);

        void ShowUnlocked()
        {
            UnLockEvent();
            if (!IsPlaying)
                return;
            RefreshRows();
            for (int i = from; i < to; i++)
                rewardObjs[i].PlayUnlock();
        }
    }

    /// <summary>Gives the reward, or says what there is and why it doesn't come.</summary>
    void Take(RewardCell cell, int index, bool free)
    {
        if (Manager.CurrentData == null)
            return;
        if (Manager.AcceptReward(index, free) is { } taken)
        {
            RefreshRows();
            GameAudioManager.PlaySound("sound_battlepass_getitem");
            if (taken.iconId > 0)
            {
                GameRewardManager.Instance!.BoxId(taken.iconId).BoxType(0).NeedPlayFlyEffect(false).Show(UIWindowManager.WindowMode.Normal);
                return;
            }
            GameRewardManager.Instance!.Finished();
            cell.ShowTaken(taken, static () => CardSeasonManager.TryPopPackageWindow(UIWindowManager.WindowMode.Normal, null));
            UIMergeTop.Current?.RefreshGiftBtn(hideImg: false);
            return;
        }
        if (!free && index == 0 && !Manager.IsPaidUser)
            OnClickPurchase();
        else
            ShowTip(cell, index, free);
    }

    /// <summary>Tells what is in a gift box, or why the player can't have something now.</summary>
    void ShowTip(RewardCell cell, int index, bool free)
    {
        GameAudioManager.PlaySound("sound_window_show");
        m_scroll.Stop();
        MergeRewards rewards = BattlePassManager.GetRewardByLv(index, free);
        bool isBox = rewards.iconId > 0;
        m_tips.SetActive(true);
        m_tipsRoot.SetActive(isBox);
        m_tipsTextRoot.SetActive(!isBox);
        if (isBox)
            FillTip(rewards.mergeRewards);
        else
            m_tipsText.Text = LocalizationManager.GetLocalizationStr(
                Pass.IsCollectedReward(index, free) ? "UIBattlePass_RewardGot" : free || Manager.IsPaidUser ? "UIBattlePass_RewardLowLevel" : "UIBattlePass_RewardVip");
        PlaceTip((isBox ? m_tipsRoot : m_tipsTextRoot).Rect, cell.Object.Rect);
        if (!free && !Manager.IsPaidUser)
            cell.ShakeLock();
    }

    /// <summary>Up to four things lie side by side, more of them in two lines.</summary>
    void FillTip(List<MergeReward> rewards)
    {
        int first = rewards.Count < 5 ? rewards.Count : 3;
        m_lineOne.Show(rewards[..first]);
        m_lineTwo.Show(rewards[first..]);
        m_lineTwo.SetActive(first < rewards.Count);
        m_tipsRoot.Rect.Height = first < rewards.Count ? TipHeight + TipLineHeight : TipHeight;
    }

    /// <summary>Leaves the cell in sight: a tip stands above one in the lower half of the window, and else below it.</summary>
    void PlaceTip(RectTransform tip, RectTransform cell)
    {
        tip.Position = m_tipsTail.Position = cell.Position;
        Vector2 at = tip.AnchoredPosition;
        int up = at.Y < 0 ? 1 : -1;
        float side = (((RectTransform)transform).Width - tip.Width) / 2 - ScreenEdge, edge = at.Y + up * (cell.Height / 2 + TipGap);
        tip.AnchoredPosition = new(Math.Clamp(at.X, -side, side), edge + up * tip.Height / 2);
        m_tipsTail.AnchoredPosition = new(at.X, edge - up * TailReach);
        m_tipsTail.LocalScale = new(1, up, 1);
    }

    [Click("Tips")]
    void OnClickTips() => m_tips.SetActive(false);
}
