namespace Pebblewick;

/// <summary>The pass with its levels, one below another: at the left what all get, at the right what comes with a ticket.</summary>
public sealed partial class UIBattlePass : UIWindow
{
    /// <summary>The height from one level to the next, and what is seen above the one in work.</summary>
    const float RowHeight = 380, AboveCurrent = 500;

    /// <summary>Seconds in which the list moves on to a new level.</summary>
    const float MoveSeconds = .5f;

    const float TipSeconds = 2.5f, ScreenEdge = 16;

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
    [Child("TipsText")] Label m_tipsText = null!;
    [Child("TipsItem{1..4}")] UIRewardItemModule[] m_tipsItems = null!;
    RewardRow[] rewardObjs = null!;
    float m_tipEnd;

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
        PlayLevelUpEffect(Manager.tmp_level);
    }

    protected override void OnUpdate()
    {
        m_time.Text = Manager.GetDeltaTime();
        m_timer.SetActive(m_time.Text.Length > 0);
        if (m_tips.ActiveSelf && Time.Now > m_tipEnd)
            m_tips.SetActive(false);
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
        m_level.Text = $"{BattlePassData.InWork(level)}";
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

    /// <summary>How far the list is scrolled when a level stands where one looks first. What waits above it comes first.</summary>
    static float PlaceOf(int level)
    {
        int first = Pass.Waiting(free: true).Concat(Pass.Waiting(free: false)).DefaultIfEmpty(level).Min();
        return Math.Max(0, Math.Min(first, level) * RowHeight - (first < level ? 0 : AboveCurrent));
    }

    /// <summary>The bar fills for one level after another.</summary>
    void PlayLevelUpEffect(int level)
    {
        LockEvent();
        GameAudioManager.PlaySound("sound_progress");
        int need = BattlePassData.GetNextLevelExp(level);
        Tween.To(m_progress, static bar => bar.Value, (bar, value) => (bar.Value, m_exp.Text) = (value, $"{(int)(value * need)}/{need}"), 1, .5f).OnComplete(() =>
        {
            UnLockEvent();
            if (Manager.CurrentData == null || !m_progress.Alive())
                return;   // the pass is over, or the map has gone meanwhile
            if (level + 1 >= Pass.level)
            {
                ShowNewLevel();
                return;
            }
            ShowHeader(level + 1, 0);
            PlayLevelUpEffect(level + 1);
        }).Play();
    }

    /// <summary>Moves the list on to the new level.</summary>
    void ShowNewLevel()
    {
        GameAudioManager.PlaySound("sound_battlepass_newlevel");
        ShowHeader(Pass.level, Pass.exp);
        RefreshRows();
        rewardObjs[Manager.tmp_level].HideLine();
        if (Pass.level < rewardObjs.Length)
            rewardObjs[Pass.level].ShowLine(MoveSeconds);
        for (int i = Manager.tmp_level; i < Pass.level; i++)
            rewardObjs[i].PlayUnlock();
        Tween.Anchored(m_content, new(m_content.AnchoredPosition.X, PlaceOf(Pass.level)), MoveSeconds).OnComplete(() =>
        {
            if (Windows.CurrentPop == this && Manager.CurrentData is { level: var level } && level % OfferLevels == 0)
                OnClickPurchase();
        }).Play();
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
                GameRewardManager.Instance!.BoxId(taken.iconId).BoxType(0).Show(UIWindowManager.WindowMode.Normal);
            else
            {
                GameRewardManager.Instance!.Finished();
                cell.Fly(taken);
            }
            return;
        }
        if (!free && index == 0 && !Manager.IsPaidUser)
            OnClickPurchase();
        else
            ShowTip(cell, index, free);
    }

    void ShowTip(RewardCell cell, int index, bool free)
    {
        GameAudioManager.PlaySound("sound_window_show");
        m_tips.SetActive(true);
        m_tips.Transform.Position = cell.Object.Transform.Position;
        float side = (((RectTransform)transform).Width - m_tips.Rect.Width) / 2 - ScreenEdge;
        m_tips.Rect.AnchoredPosition = m_tips.Rect.AnchoredPosition with { X = Math.Clamp(m_tips.Rect.AnchoredPosition.X, -side, side) };
        m_tipEnd = Time.Now + TipSeconds;
        m_tipsText.Text = LocalizationManager.GetLocalizationStr(
            Pass.IsCollectedReward(index, free) ? "UIBattlePass_RewardGot" : free || Manager.IsPaidUser ? "UIBattlePass_RewardLowLevel" : "UIBattlePass_RewardVip");
        UIRewardItemModule.ShowRewards(m_tipsItems, free || index > 0 ? BattlePassManager.GetRewardByLv(index, free).mergeRewards : BattlePassManager.GetTicketRewards(Pass));
        if (!free && !Manager.IsPaidUser)
            cell.ShakeLock();
    }

    [Click("Tips")]
    void OnClickTips() => m_tips.SetActive(false);
}
