namespace Pebblewick;

/// <summary>The player's level, how far the next one is, and what it brings.</summary>
public sealed class UIMergeLevel : UIWindow
{
    const float FillSeconds = .6f, Pause = .06f;

    [Child("ImageExp")] Image imageExp = null!;
    [Child("Progress")] Slider imageExpProgress = null!;
    [Child("TextExp")] Label textExp = null!;
    [Child("TextLevel")] Label textLevel = null!;
    [Child("TextTitle")] Label title = null!;
    [Child("ExpTipBoard")] SceneObject expTipBoard = null!;
    [Child("Reward{1..3}")] UIRewardItemModule[] rewardItems = null!;
    [Child("Reward_ContainerStore")] SceneObject m_containerStoreItem = null!;
    [Child("Reward_ContainerStore/ImageIcon")] Image m_containerStoreIcon = null!;

    /// <summary>The window opens to celebrate a level that is full.</summary>
    bool m_showLevelUp;

    /// <summary>Called once, when it has gone.</summary>
    Action? m_onCollectEnd;

    Tween? m_filling;

    /// <param name="isFull">Shows the last level with a full ring, as right after it was left.</param>
    public static void Open(bool isFull = false, Action? onCollectEnd = null) =>
        Windows.PopSub<UIMergeLevel>(window => (window.m_showLevelUp, window.m_onCollectEnd) = (isFull, onCollectEnd));

    protected override void OnPreShow()
    {
        expTipBoard.SetActive(false);
        TouchEventManager.OnTouchBegin += HideTip;
        title.Text = LocalizationManager.GetLocalizationStr(m_showLevelUp ? "UIMergeLevel_LevelUp" : "UIMergeLevel_Title");
        RefreshLevelBtn();
        m_showLevelUp = false;
        foreach (SceneObject cell in ShownCells())
            cell.Transform.LocalScale = default;   // it has its place, and comes later
    }

    protected override void OnLeave()
    {
        TouchEventManager.OnTouchBegin -= HideTip;
        m_filling?.Kill();
    }

    void RefreshLevelBtn()
    {
        (int level, int exp) = (LocalUser.Current.MergeLevel, LocalUser.Current.MergeExp);
        int need = MergeLevelManager.Instance!.GetLevelExp(level);
        textExp.Text = $"{exp}/{need}";
        textLevel.Text = $"{(m_showLevelUp ? level - 1 : level)}";
        Fill((float)exp / need, m_showLevelUp);
        UIRewardItemModule.ShowRewards(rewardItems, MergeLevelManager.Instance.GetLevelReward(level, onlyConfig: false));
        int retired = ContainerStoreManager.Instance?.GetDisusedGroup() ?? -1;
        m_containerStoreItem.SetActive(retired != -1);
        if (retired != -1)
            m_containerStoreIcon.SetSprite(MergeDataManager.Instance!.GetItemIcon(retired, MergeDataManager.Instance.GetGroupMaxLevel(retired)));
    }

    /// <summary>Ring and bar run to where they stand.</summary>
    void Fill(float share, bool isRingFull)
    {
        m_filling?.Kill();
        m_filling = Tween.Value(0, 1, FillSeconds, done => (imageExp.FillAmount, imageExpProgress.Value) = (done * (isRingFull ? 1 : share), done * share))
            .Ease(Ease.OutCubic).Play();
    }

    protected override void OnShowOver() => AgileManager.Mode2s("UI_Btn_Show", ShownCells()).DelySapce(Pause).Play();

    SceneObject[] ShownCells() =>
        [.. rewardItems.Select(static item => item.Object).Append(m_containerStoreItem).Where(static cell => cell.ActiveSelf)];

    /// <summary>Tells where experience comes from.</summary>
    [Click("ButtonLevel")]
    void ShowTip() => expTipBoard.SetActive(true);

    void HideTip(Finger finger) => expTipBoard.SetActive(false);

    [Click("ButtonMask"), Click("ButtonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    protected override void OnHideOver() => SafeCall.Call(ref m_onCollectEnd);
}
