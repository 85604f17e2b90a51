/*
 * Adds a banner and a tip to the common offer window. The base fills in price and rewards, then
 * OnPreShow sets the banner and the icons of the tip. Both signs share one panel, which ShowTip
 * moves to the place of the tapped sign. It also subscribes HideTip to the touch event, and
 * HideTip takes itself off again, so a subscription lasts for one touch.
 */
namespace Pebblewick;

/// <summary>The gift of a game with levels. A tap on the signs tells what its halves help with.</summary>
public sealed class UILittleGameGift : UILittleGameOffer
{
    [Child] readonly Image m_imageBg = null!;
    [Child] readonly SceneObject m_panelTip = null!;
    [Child("m_tipPos_{1..2}")] readonly Transform[] m_tipPos = null!;
    [Child("m_panelTip/ImageIcon_{1..2}")] readonly Image[] m_tipIcons = null!;

    protected override LittleGameOffer? Offer => Levels?.Gift;

    static LittleGameCtrl_Levels? Levels => Game as LittleGameCtrl_Levels;

    protected override void OnPreShow()
    {
        base.OnPreShow();
        m_panelTip.SetActive(false);
        if (Levels is not { } levels)
            return;
        m_imageBg.SetSprite(levels.Theme.GetBanner());
        IReadOnlyList<int> hints = levels.GetGiftHints();
        // Icons without a hint are hidden: with one hint just the first shows.
        for (int i = 0; i < m_tipIcons.Length; i++)
        {
            m_tipIcons[i].SetActive(i < hints.Count);
            if (i < hints.Count)
                m_tipIcons[i].SetSprite(MergeDataManager.Instance!.GetItemIcon(hints[i]));
        }
    }

    [Click("m_buttonTip_1")]
    void OnClickTip1() => ShowTip(m_tipPos[0]);

    [Click("m_buttonTip_2")]
    void OnClickTip2() => ShowTip(m_tipPos[1]);

    void ShowTip(Transform place)
    {
        m_panelTip.Transform.Position = place.Position;
        m_panelTip.SetActive(true);
        TouchEventManager.OnTouchBegin += HideTip;
    }

    /// <summary>Hides the tip with the next touch, wherever it is.</summary>
    void HideTip(Finger finger)
    {
        // Comes first and without a condition, since the event outlives the window and the panel
        // may be gone by the next touch.
        TouchEventManager.OnTouchBegin -= HideTip;
        if (m_panelTip.Alive())
            m_panelTip.SetActive(false);
    }
}
