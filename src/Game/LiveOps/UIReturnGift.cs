namespace Pebblewick;

/// <summary>Welcomes a player who comes back. Whichever way he closes it, the gift is his.</summary>
public sealed class UIReturnGift : UIWindow
{
    [Child("Item_{1..5}")] UIRewardItemModule[] m_rewardItems = null!;

    protected override void OnPreShow() => UIRewardItemModule.ShowRewards(m_rewardItems, ReturnGiftManager.GetGiftRewards());

    [Click("ButtonMask"), Click("ButtonClose"), Click("ButtonClaim")]
    protected override void OnBackKey() => Windows.ClosePop();

    protected override void OnGone() => ReturnGiftManager.ClaimGift();
}
