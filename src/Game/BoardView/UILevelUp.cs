using static Pebblewick.MergeReward;
using static Pebblewick.PerformanceManager;

namespace Pebblewick;

/// <summary>Celebrates a new level. What the player got for the last one stands there, and flies home when the window goes.</summary>
public sealed class UILevelUp : UIWindow
{
    /// <summary>Silence for the fanfare.</summary>
    const float FanfareSeconds = 3.1f;

    [Child("LevelText")] Label levelText = null!;
    [Child("ItemObj_{0..2}")] UIRewardItemModule[] giftItems = null!;
    [Child("UIEffect_NewItem_Idle{1..3}")] SceneObject[] effects = null!;
    [Child("UIEffect_NewItem_Idle_ContainerStore")] SceneObject m_effect_containerStore = null!;
    [Child("ClaimText")] SceneObject text = null!;
    [Child("ItemObj_ContainerStore")] SceneObject m_containerStoreItem = null!;
    [Child("ItemObj_ContainerStore/Icon")] Image m_containerStoreIcon = null!;
    List<MergeReward> m_rewards = [];

    /// <summary>A producer that has retired, and has a place in the bag from now on.</summary>
    bool m_hasContainerStoreItem;

    /// <summary>Called once, when the last reward has landed.</summary>
    Action? onHideOver;

    /// <summary>
    /// Shows it when its turn comes, in place of whatever is open. Only rewards that are shown are taken first. One that waits already will
    /// tell of this level, too.
    /// </summary>
    public static void ShowLevelUp(Action? onHideOver)
    {
        if (HasPerformance(PerformanceType.UILevelUp))
            return;
        PerformanceItem performance = AddPerformance(PerformanceType.UILevelUp);
        performance.SetCondition(static () => GameRewardManager.Instance is not { Flow: GameRewardManager.RewardFlow.PlayAnimation }).SetAction(() => Windows.Pop<UILevelUp>(window => window.onHideOver = onHideOver + performance.Finish));
    }

    public override string ShowSound => "sound_levelup";

    protected override void OnPreShow()
    {
        int level = LocalUser.Current.MergeLevel;
        levelText.Text = $"{level}";
        m_rewards = level > 1 ? MergeLevelManager.Instance?.GetLevelReward(level - 1, onlyConfig: false) ?? [] : [];
        for (int i = 0; i < giftItems.Length; i++)
        {
            giftItems[i].SetActive(i < m_rewards.Count);
            if (i < m_rewards.Count)
                giftItems[i].Refresh(m_rewards[i]);
            giftItems[i].Transform.LocalScale = default;   // it has its place, and comes later
        }
        text.Transform.LocalScale = m_containerStoreItem.Transform.LocalScale = default;
        ShowRetired(ContainerStoreManager.Instance?.GetUnlockGroup() ?? -1);
        ShowIdleEffects(true);
        GameAudioManager.StopMusic(0);
        Timer.AddDelayFunc(FanfareSeconds, GameAudioManager.AutoPlayMusic);
    }

    /// <param name="groupId">-1 when there is none.</param>
    void ShowRetired(int groupId)
    {
        m_hasContainerStoreItem = groupId >= 0 && ModuleSwitch.Instance.ContainerStore.IsActive();
        m_containerStoreItem.SetActive(m_hasContainerStoreItem);
        if (m_hasContainerStoreItem)
            m_containerStoreIcon.SetSprite(MergeDataManager.Instance!.GetItemIcon(groupId, MergeDataManager.Instance.GetGroupMaxLevel(groupId)));
    }

    protected override void OnShowOver()
    {
        IEnumerable<SceneObject> shown = giftItems.Take(m_rewards.Count).Select(static item => item.Object);
        if (m_hasContainerStoreItem)
            shown = shown.Append(m_containerStoreItem);
        LockEvent();   // or quick taps on a basket would close it before one has read it
        AgileManager.Mode2s("UI_Btn_Show", [.. shown, text]).OnComplete(one =>
        {
            if (one.IsOmega)
                UnLockEvent();
        }).Play();
    }

    /// <summary>Sparks over what waits to be taken.</summary>
    void ShowIdleEffects(bool on)
    {
        foreach (SceneObject effect in effects)
            effect.SetActive(on);
        m_effect_containerStore.SetActive(on && m_hasContainerStoreItem);
    }

    [Click("Board")]
    protected override void OnBackKey()
    {
        Windows.ClosePop();
        MapPopManager.CheckPopWindow();
        ExemptAdsManager.TryShowInsert(ExemptAdsConfig.InsertAdsPoint.LevelUp);
    }

    protected override void OnPreHide()
    {
        ShowIdleEffects(false);
        PLayRewardsEffect();
        ContainerStoreManager.Instance?.TryAddNewGrid();
        // What lands tells its counter. Several levels at once may have brought more than that.
        if (!m_rewards.Exists(static reward => reward.type == RewardType.MergeItem))
            UIMergeTop.Current?.RefreshGiftBtn(hideImg: false);
        if (!m_rewards.Exists(static reward => reward.type == RewardType.Heart))
            HeartManager.RefreshHeart();
    }

    void PLayRewardsEffect()
    {
        int last = Math.Min(m_rewards.Count, giftItems.Length) - 1;
        while (last >= 0 && m_rewards[last].count < 1)
            last--;   // it would never land
        for (int i = 0; i <= last; i++)
            Windows.Get<UIResPanel>().FlyHome(m_rewards[i], giftItems[i].imageIcon!.Transform, i == last ? OnLanded : null);
        if (last < 0)
            OnLanded();
        if (m_hasContainerStoreItem && UIMergeBottom.Current is { Activite: true } bar)
            bar.OnRetired(m_containerStoreIcon);
    }

    void OnLanded() => SafeCall.Call(ref onHideOver);
}
