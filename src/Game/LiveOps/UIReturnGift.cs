namespace Pebblewick;

/// <summary>Welcomes a player who comes back. Whichever way he closes it, the gift is his.</summary>
public sealed class UIReturnGift : UIWindow
{
    [Child("Item_{1..5}")] UIRewardItemModule[] m_rewardItems = null!;

    protected override void OnPreShow()
    {
        MergeReward[] rewards = ReturnGiftManager.GetGiftRewards();
        for (int i = 0; i < m_rewardItems.Length; i++)
        {
            m_rewardItems[i].SetActive(i < rewards.Length);
            if (i < rewards.Length)
                m_rewardItems[i].Refresh(rewards[i]);
        }
    }

    [Click("ButtonMask"), Click("ButtonClose"), Click("ButtonClaim")]
    protected override void OnBackKey()
    {
        Windows.ClosePop();
        ReturnGiftManager.ClaimGift();
    }
}
