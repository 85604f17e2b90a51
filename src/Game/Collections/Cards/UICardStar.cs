/*
 * Offers up to three boxes for the stars that CardSeasonManager counts. Each showing fills the
 * boxes by index, and a box keeps only that index, asking the manager again for its rewards when
 * its icon is tapped. Purchases go from the box through Buy of the window to the manager.
 */
namespace Pebblewick;

/// <summary>Boxes that stars buy. A tap on the picture of one tells what is in it.</summary>
public sealed class UICardStar : UIWindow
{
    [Child("m_textStar")] Label m_textStar = null!;
    [Child("m_box_{1..3}")] UIBoxItem[] m_uiBoxes = null!;

    static CardSeasonManager Manager => CardSeasonManager.Instance!;

    protected override void OnPreShow()
    {
        // OnLeave takes this off again; a handler left behind would keep the window referenced and
        // run twice after the next showing.
        TouchEventManager.OnTouchBegin += HideRewardTip;
        m_textStar.Text = string.Format(LocalizationManager.GetLocalizationStr("UI_CardStarCount"), Manager.GetStarCount());
        for (int i = 0; i < m_uiBoxes.Length; i++)
            m_uiBoxes[i].Refresh(i);
    }

    protected override void OnLeave() => TouchEventManager.OnTouchBegin -= HideRewardTip;

    /// <summary>
    /// The touch that starts a tap on an icon comes here first, so an open panel is gone before
    /// OnClickIcon shows the next one.
    /// </summary>
    void HideRewardTip(Finger finger)
    {
        foreach (UIBoxItem box in m_uiBoxes)
            box.HideRewardTip();
    }

    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    void Buy(int index)
    {
        if (!Manager.TryBuyBox(index))
        {
            Windows.Tip("UI_CardStarNotEnough");
            return;
        }
        GameAudioManager.PlaySound("sound_buy");
        GameRewardManager.Instance!.Show(UIWindowManager.WindowMode.Pop);
    }

    sealed class UIBoxItem : UIPart<UICardStar>
    {
        const int InRow = 4;

        [Child("m_buttonEnable")] readonly Button m_button = null!;
        [Child("m_buttonEnable")] readonly Image m_face = null!;
        [Child("m_textPrice")] readonly Label m_textPrice = null!;
        [Child("m_buttonIcon")] readonly Image m_icon = null!;
        [Child("m_panelTip")] readonly GridLayout m_panelTip = null!;
        [Child("m_panelTip/Item_{1..8}")] readonly UIRewardItemModule[] m_rewardItems = null!;
        int m_index;

        public void Refresh(int index)
        {
            m_index = index;
            CardSeasonConfig.CardBox? box = Manager.GetCardBox(index);
            HideRewardTip();
            // An index without a box hides its place, which is why OnClickIcon can count on
            // finding one.
            SetActive(box != null);
            if (box == null)
                return;
            bool isEnough = Manager.IsEnoughStar(box.price);
            // Only the look changes here: a box that is too dear still passes its tap to Buy,
            // which answers with a tip.
            m_face.Sprite = isEnough ? m_button.On : m_button.Off;
            m_textPrice.Style = isEnough ? m_button.OnText : m_button.OffText;
            m_textPrice.Text = $"{box.price}";
            m_icon.SetSprite(box.rewards.GetIconStr());
        }

        public void HideRewardTip() => m_panelTip.SetActive(false);

        [Click("m_buttonIcon")]
        void OnClickIcon()
        {
            List<MergeReward> rewards = Manager.GetCardBox(m_index)!.rewards.mergeRewards;
            // Two rewards make two columns; six make four columns, and so a second row.
            m_panelTip.Columns = Math.Min(rewards.Count, InRow);
            UIRewardItemModule.ShowRewards(m_rewardItems, rewards);
            m_panelTip.SetActive(true);
            Object.Transform.SetAsLast();   // it reaches over the box above
        }

        [Click("m_buttonEnable")]
        void OnClickBox() => Window.Buy(m_index);
    }
}
