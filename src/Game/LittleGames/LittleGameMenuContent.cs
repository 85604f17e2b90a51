namespace Pebblewick;

/// <summary>What the menus of all little games have.</summary>
public abstract class LittleGameMenuContent : UIPart
{
    [Child] readonly Label m_textCountdown = null!;
    [Child] readonly SceneObject m_buttonEnergyGift = null!;
    [Child("m_buttonReward")] readonly Image m_rewardBox = null!;
    [Child] readonly SceneObject m_panelBoxTip = null!;
    [Child("m_panelBoxTip/Item_{1..6}")] readonly UIRewardItemModule[] m_rewardItems = null!;

    protected override void OnCreate() => m_panelBoxTip.SetActive(false);

    public void ShowTime(string text) => m_textCountdown.Text = text;

    public virtual void Refresh(LittleGameCtrl game) => m_buttonEnergyGift.SetActive(game.EnergyGift.HasMore);

    /// <param name="isOpen">There is nothing more in it.</param>
    protected void ShowBox(int boxId, bool isOpen) => m_rewardBox.SetSprite($"c_gift_{boxId}_{(isOpen ? "open3" : "close")}");

    /// <summary>What the box still holds; it is told for a tap.</summary>
    protected abstract IReadOnlyList<MergeReward> GetRewards();

    [Click("m_buttonReward")]
    void OnClickReward()
    {
        IReadOnlyList<MergeReward> rewards = GetRewards();
        if (m_panelBoxTip.ActiveSelf || rewards.Count == 0)
        {
            HideTip();
            return;
        }
        m_panelBoxTip.SetActive(true);
        UIRewardItemModule.ShowRewards(m_rewardItems, rewards);
        TouchEventManager.OnTouchBegin += OnTouchBegin;
    }

    /// <summary>Any touch hides the tip. One on the box does so by its tap, which would open it again.</summary>
    void OnTouchBegin(Finger finger)
    {
        if (!m_rewardBox.Alive() || m_rewardBox.Object.Rect is var box && !box.Rect.Contains(box.FromScreen(finger.ScreenPosition)))
            HideTip();
    }

    void HideTip()
    {
        TouchEventManager.OnTouchBegin -= OnTouchBegin;
        if (m_panelBoxTip.Alive())
            m_panelBoxTip.SetActive(false);
    }

    [Click("m_buttonHelp")]
    static void OnClickHelp() => Windows.Pop<UILittleGameHelp>();

    [Click("m_buttonEnergyGift")]
    static void OnClickEnergyGift() => Windows.Pop<UILittleGameEnergyGift>();

    [Click("m_buttonBack")]
    static void OnClickBack() => LittleGameCtrl.ExitGame();
}
