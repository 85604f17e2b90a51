namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>Tells which gifts an order could have brought, until the next touch.</summary>
    sealed class DailyRewardTip : UIPart<UIMergeTop>
    {
        /// <summary>How far it stands above the gift that was tapped, or below it where the window ends.</summary>
        const float Height = 128;

        [Child("Item_{1..4}")] UIRewardItemModule[] m_rewardItems = null!;

        public void Show(Transform gift, List<MergeReward> rewards)
        {
            UIRewardItemModule.ShowRewards(m_rewardItems, rewards);
            RectTransform tip = Object.Rect;
            tip.Position = gift.Position;
            float room = Math.Max(0, (((RectTransform)Window.transform).Width - tip.Width) / 2);
            float y = tip.AnchoredPosition.Y, top = y + Height + tip.Height / 2;
            tip.AnchoredPosition = new(Math.Clamp(tip.AnchoredPosition.X, -room, room), top > 0 ? y - Height : y + Height);
            SetActive(true);
            TouchEventManager.OnTouchBegin += OnTouchBegin;
        }

        public void Hide()
        {
            TouchEventManager.OnTouchBegin -= OnTouchBegin;
            if (Object.Alive())
                SetActive(false);
        }

        void OnTouchBegin(Finger finger) => Hide();
    }
}
