/*
 * Claims the reward of a complete group, shows the group and sends its rewards flying at a tap.
 * RefreshView takes the group from the manager and plays the first clip; the tap after it leads to
 * PlaySendRewards, and the end of the second clip calls OnBackKey once more, which then reaches
 * GoOn. There the manager decides whether this window shows another group. m_isOpen says which of
 * the two steps is next, and m_isPlaying blocks taps during the clips.
 */
namespace Pebblewick;

/// <summary>Celebrates a complete group. Its reward is the player's already, and flies to him with the next tap.</summary>
public sealed class UICardGroupFinish : UICardReveal
{
    const string ShowClip = "UI_CardGroupFinish_Show", HideClip = "UI_CardGroupFinish_Hide";

    [Child("m_imageIcon")] Image m_imageIcon = null!;
    [Child("m_textName")] Label m_textName = null!;
    [Child("RewardItem_{1..4}")] UIRewardItemModule[] m_rewardItems = null!;

    /// <summary>The rewards have not flown yet.</summary>
    bool m_isOpen;

    protected override void RefreshView()
    {
        if (Manager.TryClaimGroupReward() is not { } group)
        {
            // Without a group there is nothing to play or to send. Both flags are cleared, so the
            // next tap goes straight to GoOn and the window can't get stuck.
            GameDebug.Log(nameof(UICardGroupFinish), "逻辑错误，没有卡组奖励");
            (m_isOpen, m_isPlaying) = (false, false);
            return;
        }
        m_imageIcon.SetSprite(CardSeasonManager.GetCardGroupIcon(group.groupName));
        m_textName.Text = CardSeasonManager.GetGroupName(group.groupName);
        UIRewardItemModule.ShowRewards(m_rewardItems, group.rewards.mergeRewards);
        (m_isOpen, m_isPlaying) = (true, true);
        GameAudioManager.PlaySound("sound_collect_finished");
        m_animation.Play(ShowClip, () => m_isPlaying = false);
    }

    [Click("m_buttonMask")]
    protected override void OnBackKey()
    {
        if (m_isPlaying)
            return;
        if (m_isOpen)
            PlaySendRewards();
        else
            GoOn();
    }

    void PlaySendRewards()
    {
        (m_isOpen, m_isPlaying) = (false, true);
        foreach (UIRewardItemModule cell in m_rewardItems)
        {
            // A cell's flight starts from its place, so it is launched before the cell is switched
            // off. Hidden cells and those without a reward send nothing.
            if (cell.Object.ActiveSelf && cell.GetReward() is { } reward)
                Windows.Get<UIResPanel>().FlyHome(reward, cell.Transform, static () => GameAudioManager.PlaySound("sound_collect"), UINewItem.MiddleRow);
            cell.SetActive(false);
        }
        m_animation.Play(HideClip, () =>
        {
            // Must be cleared before OnBackKey, which would return at once otherwise. As m_isOpen
            // is false by now, the call goes on without another tap.
            m_isPlaying = false;
            OnBackKey();
        });
    }
}
