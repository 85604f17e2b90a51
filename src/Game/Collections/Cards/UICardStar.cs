namespace Pebblewick;

/// <summary>Boxes that stars buy, with what is in them.</summary>
public sealed class UICardStar : UIWindow
{
    [Child("m_textStar")] Label m_textStar = null!;
    [Child("m_box_{1..3}")] UIBoxItem[] m_uiBoxes = null!;

    static CardSeasonManager Manager => CardSeasonManager.Instance!;

    protected override void OnPreShow() => Refresh();

    void Refresh()
    {
        m_textStar.Text = $"{Manager.GetStarCount()}";
        for (int i = 0; i < m_uiBoxes.Length; i++)
            m_uiBoxes[i].Refresh(i);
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
        GameRewardManager.Instance!.Show(UIWindowManager.WindowMode.PopSub);
    }

    sealed class UIBoxItem : UIPart<UICardStar>
    {
        [Child("m_buttonEnable")] readonly Button m_button = null!;
        [Child("m_buttonEnable")] readonly Image m_face = null!;
        [Child("m_textPrice")] readonly Label m_textPrice = null!;
        [Child("Icon")] readonly Image m_icon = null!;
        [Child("Item_{1..4}")] readonly UIRewardItemModule[] m_rewardItems = null!;
        int m_index;

        public void Refresh(int index)
        {
            m_index = index;
            CardSeasonConfig.CardBox? box = Manager.GetCardBox(index);
            SetActive(box != null);
            if (box == null)
                return;
            bool isEnough = Manager.IsEnoughStar(box.price);
            m_face.Sprite = isEnough ? m_button.On : m_button.Off;
            m_textPrice.Style = isEnough ? m_button.OnText : m_button.OffText;
            m_textPrice.Text = $"{box.price}";
            m_icon.SetSprite(box.rewards.GetIconStr());
            UIRewardItemModule.ShowRewards(m_rewardItems, box.rewards.mergeRewards);
        }

        [Click("m_buttonEnable")]
        void OnClickBox() => Window.Buy(m_index);
    }
}
