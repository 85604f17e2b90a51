/*
 * Shows the player's level, experience and rewards, either for a look or to celebrate a level that
 * was just filled. Open hands over the mode and a callback; OnPreShow draws by that mode and then
 * drops it, and OnHideOver runs the callback. The touch listener that hides the tip is added in
 * OnPreShow and removed in OnLeave, so the two must stay a pair.
 */
namespace Pebblewick;

/// <summary>The player's level, how far the next one is, and what it brings.</summary>
public sealed class UIMergeLevel : UIWindow
{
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

    /// <param name="isFull">Shows the last level with a full ring, as right after it was left.</param>
    public static void Open(bool isFull = false, Action? onCollectEnd = null) =>
        Windows.PopSub<UIMergeLevel>(window => (window.m_showLevelUp, window.m_onCollectEnd) = (isFull, onCollectEnd));

    protected override void OnPreShow()
    {
        expTipBoard.SetActive(false);
        TouchEventManager.OnTouchBegin += HideTip;
        title.Text = LocalizationManager.GetLocalizationStr(m_showLevelUp ? "UIMergeLevel_LevelUp" : "UIMergeLevel_Title");
        RefreshLevelBtn();
        // Only after the title and RefreshLevelBtn have read it; if the window is shown again
        // without Open, it has its plain look.
        m_showLevelUp = false;
    }

    protected override void OnLeave() => TouchEventManager.OnTouchBegin -= HideTip;

    void RefreshLevelBtn()
    {
        (int level, int exp) = (LocalUser.Current.MergeLevel, LocalUser.Current.MergeExp);
        int need = MergeLevelManager.Instance!.GetLevelExp(level);
        textExp.Text = $"{exp}/{need}";
        // The stored level has already gone up when a full one is celebrated: at level 6 this
        // shows 5, while the experience and the rewards are those of 6.
        textLevel.Text = $"{(m_showLevelUp ? level - 1 : level)}";
        // The cast keeps the fraction: 30 of 120 gives .25, where whole numbers would give 0.
        imageExpProgress.Value = (float)exp / need;
        imageExp.FillAmount = m_showLevelUp ? 1 : imageExpProgress.Value;
        UIRewardItemModule.ShowRewards(rewardItems, MergeLevelManager.Instance.GetLevelReward(level, onlyConfig: false));
        // -1 stands for no group, also when there is no manager, and hides the extra reward.
        // Otherwise its picture is the highest level of the group.
        int retired = ContainerStoreManager.Instance?.GetDisusedGroup() ?? -1;
        m_containerStoreItem.SetActive(retired != -1);
        if (retired != -1)
            m_containerStoreIcon.SetSprite(MergeDataManager.Instance!.GetItemIcon(retired, MergeDataManager.Instance.GetGroupMaxLevel(retired)));
    }

    /// <summary>Tells where experience comes from.</summary>
    [Click("ButtonLevel")]
    void ShowTip() => expTipBoard.SetActive(true);

    void HideTip(Finger finger) => expTipBoard.SetActive(false);

    [Click("ButtonMask"), Click("ButtonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    protected override void OnHideOver() => SafeCall.Call(ref m_onCollectEnd);
}
