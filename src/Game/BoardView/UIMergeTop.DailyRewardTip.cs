namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>Tells which gifts an order could have brought, until the next touch.</summary>
    sealed class DailyRewardTip : UIPart<UIMergeTop>
    {
        /// <summary>The height above the gift that was tapped.</summary>
        const float Height = 128;

        [Child("Item_{1..4}")] UIRewardItemModule[] m_rewardItems = null!;

        public void Show(Transform gift, List<MergeReward> rewards)
        {
            UIRewardItemModule.ShowRewards(m_rewardItems, rewards);
            RectTransform tip = Object.Rect;
            tip.Position = gift.Position;
            float room = Math.Max(0, (((RectTransform)Window.transform).Width - tip.Width) / 2);
            tip.AnchoredPosition = new(Math.Clamp(tip.AnchoredPosition.X, -room, room), tip.AnchoredPosition.Y + Height);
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
