/*
 * Fills a help window with the target icon of a mission, a full score and the items of the
 * target's merge group, all taken from the config that the opener hands to SetData.
 */
using System.Globalization;

namespace Pebblewick;

/// <summary>Explains where the items of a mission come from.</summary>
public sealed class UIMissionHelp : UIWindow
{
    [Child("m_imageIconTip_{1..2}")] readonly Image[] m_imageIconTips = null!;
    [Child] readonly Label m_textProgress = null!;

    /// <summary>The first levels of the chain.</summary>
    [Child("m_imageItem_{1..4}")] readonly Image[] m_imageItems = null!;

    public void SetData(MissionConfig_Collect.MissionConfig config)
    {
        foreach (Image icon in m_imageIconTips)
            icon.SetSprite(MissionManager_Collect.GetTargetIcon(config));
        // Both numbers are the goal, so a mission that wants 20 reads 20/20, however far the
        // player is.
        m_textProgress.Text = string.Create(CultureInfo.InvariantCulture, $"{config.targetScore}/{config.targetScore}");
        int group = MergeDataManager.GetMergeGroupId(config.targetItem);
        // Levels count from 0, so the four images show levels 0 to 3.
        for (int level = 0; level < m_imageItems.Length; level++)
            m_imageItems[level].SetSprite(MergeDataManager.Instance!.GetItemIcon(MergeDataManager.GetMergeId(group, level)));
    }

    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
