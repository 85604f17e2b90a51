/*
 * Draws one booster button from its item, its usable flag and the number owned, and handles taps
 * on it. A tap on an unusable booster shows the explanation; otherwise one is used, bought first
 * if none is owned. Init has to come before SetUsable or Refresh, since price and count are looked
 * up by the item.
 */
namespace Pebblewick;

partial class UIGameTop
{
    /// <summary>A button that helps. Its badge says how many the player has, or the price of one.</summary>
    sealed class BoosterObj : UIPart<UIGameTop>
    {
        const float FadeSeconds = .2f, ReadSeconds = .5f;

        [Child("Count")] readonly Label m_count = null!;
        [Child("Cost")] readonly Label m_cost = null!;
        [Child("Dot")] readonly SceneObject m_normalDot = null!;
        [Child("BuyMode")] readonly SceneObject m_buy = null!;
        [Child("Text_unable")] readonly CanvasGroup? m_explain = null;
        [Child(".")] readonly GreyImageGroup m_look = null!;

        GameItem m_item;
        bool m_isUsable = true;

        /// <summary>
        /// 0 for a booster that has no row in the config.
        /// </summary>
        int Price => TileMatchConfig.Instance.GetBoosterPrice(m_item);
        int Owned => GameUserItemManager.Instance!.GetItemCount(m_item);

        public void Init(GameItem item)
        {
            m_item = item;
            if (m_explain != null)
                m_explain.Alpha = 0;
        }

        public void SetUsable(bool isUsable)
        {
            m_isUsable = isUsable;
            if (isUsable)
                m_look.ChangeToWhite();
            else
                m_look.ChangeToGrey();
            Refresh();
        }

        public void Refresh()
        {
            int owned = Owned;
            // An unusable booster shows neither badge; a usable one shows the count, or at 0 the
            // price.
            m_normalDot.SetActive(m_isUsable && owned > 0);
            m_buy.SetActive(m_isUsable && owned == 0);
            m_count.Text = $"{owned}";
            m_cost.Text = $"{Price}";
        }

        [Click(".")]
        void OnClick()
        {
            if (!IsPlaying)
                return;
            if (!m_isUsable)
                Explain();
            else if (Owned > 0 || Buy())
                Use();
        }

        bool Buy()
        {
            if (!LocalUser.Current.UseDiamond(Price, $"{m_item}"))
            {
                Windows.Pop<UIShop>();
                return false;
            }
            GameUserItemManager.Instance!.AddItem(m_item, 1);
            return true;
        }

        void Use()
        {
            // The item is taken only if the stage accepts it, so one just bought stays with the
            // player after a refusal.
            if (Logic!.OnUseBoosters(m_item))
                GameUserItemManager.Instance!.UseItem(m_item, 1);
            Refresh();
        }

        void Explain()
        {
            if (m_explain == null)
                return;
            Tween.Fade(m_explain, 1, FadeSeconds).Play();
            // Waits 0.2 + 0.5 = 0.7 seconds, so the text stands fully visible for 0.5 and is gone
            // after 0.9.
            Tween.Fade(m_explain, 0, FadeSeconds).Delay(FadeSeconds + ReadSeconds).Play();
        }
    }
}
