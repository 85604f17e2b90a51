/*
 * Shows the old and the new producer side by side as icons. Open hands the group and level of both
 * to SetIcon, which only stores them; OnPreShow turns them into sprites, so they must be set
 * before it runs.
 */
namespace Pebblewick;

/// <summary>Tells that a producer has given way to another one.</summary>
public sealed class UINewChain : UIWindow
{
    [Child("ItemImg")] Image m_image = null!;
    [Child("OldContainer")] Image m_oldImg = null!;
    int oldGroupId, oldMergeLevel, newGroupId, newMergeLevel;

    public static void Open(int oldGroup, int oldLevel, int newGroup, int newLevel) =>
        Windows.Pop<UINewChain>(window => window.SetIcon(oldGroup, oldLevel, newGroup, newLevel));

    public void SetIcon(int oldGroup, int oldLevel, int newGroup, int newLevel) =>
        (oldGroupId, oldMergeLevel, newGroupId, newMergeLevel) = (oldGroup, oldLevel, newGroup, newLevel);

    protected override void OnPreShow()
    {
        m_image.SetSprite(MergeDataManager.Instance!.GetItemIcon(newGroupId, newMergeLevel));
        m_oldImg.SetSprite(MergeDataManager.Instance.GetItemIcon(oldGroupId, oldMergeLevel));
    }

    [Click("ButtonClose"), Click("UnderBtn"), Click("ClaimBtn")]
    protected override void OnBackKey()
    {
        // Pending rewards take over from here: their window is popped and ClosePop isn't called on
        // this path, only when there are none.
        if (GameRewardManager.Instance is { HasReward: true } rewards)
            rewards.Show(UIWindowManager.WindowMode.Pop);
        else
            Windows.ClosePop();
    }
}
