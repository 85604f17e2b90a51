/*
 * Draws the daily gifts from the shop settings and DailyRewardManager, and keeps at most one
 * content panel open. The board hands itself and an index to each item in Refresh, which must
 * therefore run before an item can take a tap. Taps on the info button and the panel go back to
 * the board's ShowContent, which owns the open item and its start time, and Update closes that
 * item when its time is up.
 */
namespace Pebblewick;

partial class UIShop
{
    /// <summary>Small gifts, once a day.</summary>
    sealed class DailyDealBoard : UIPart<UIShop>
    {
        /// <summary>Seconds after which the content of a gift hides again.</summary>
        const float m_interval = 3;

        [Child("m_textTime")] Label m_textTime = null!;
        [Child("RewardItem_{1..2}")] UIRewardItem[] m_rewardItems = null!;
        UIRewardItem? m_open;
        double m_startTime;

        public void Refresh()
        {
            SetActive(DailyRewardManager.IsActive());
            // Comes before the items are drawn, because they ask the manager what is claimed.
            DailyRewardManager.Instance!.CheckRewardState();
            for (int i = 0; i < m_rewardItems.Length; i++)
                m_rewardItems[i].Refresh(this, i);
        }

        public void Update()
        {
            m_textTime.Text = StringHelper.GetTimeCountDownString(GameApp.DayLeft);
            if (m_open != null && Time.Real - m_startTime >= m_interval)
                ShowContent(null);
        }

        /// <param name="item">Null closes the one that is open.</param>
        public void ShowContent(UIRewardItem? item)
        {
            // The old panel closes before the new one opens, so choosing the same item again
            // leaves it open and starts its time anew.
            m_open?.ShowContent(false);
            (m_open, m_startTime) = (item, Time.Real);
            m_open?.ShowContent(true);
        }
    }

    sealed class UIRewardItem : UIPart<UIShop>
    {
        [Child] Image m_imageIcon = null!;
        [Child] Label m_textCount = null!;
        [Child] SceneObject m_buttonInfo = null!;
        [Child] SceneObject m_textCollect = null!;
        [Child] SceneObject m_buttonFree = null!;
        [Child] SceneObject m_panelInfo = null!;
        [Child("Product{1..8}")] Image[] m_products = null!;
        DailyDealBoard m_board = null!;
        int m_index;

        static List<MergeReward> Rewards => ShopSettingData.Instance.dailyReward.rewards;

        public void Refresh(DailyDealBoard board, int index)
        {
            (m_board, m_index) = (board, index);
            // A place without a reward is hidden and left at that, since the index would lie
            // outside the list.
            SetActive(index < Rewards.Count);
            if (index >= Rewards.Count)
                return;
            MergeReward reward = Rewards[index];
            bool isClaimed = DailyRewardManager.Instance!.IsClaimed(index);
            m_imageIcon.SetSprite(reward.GetRewardIcon());
            m_textCount.Text = reward.GetCountStr();
            m_textCollect.SetActive(isClaimed);
            m_buttonFree.SetActive(!isClaimed);
            // Only a merge item can have content; an empty list hides the info button and all the
            // product pictures.
            List<int> content = reward.type == MergeReward.RewardType.MergeItem ? ContentOf(reward.mergeId) : [];
            m_buttonInfo.SetActive(content.Count > 0);
            for (int i = 0; i < m_products.Length; i++)
            {
                // Three products light the first three pictures and hide the rest. Products beyond
                // the number of pictures aren't shown.
                m_products[i].SetActive(i < content.Count);
                if (i < content.Count)
                    m_products[i].SetSprite(MergeDataManager.Instance!.GetItemIcon(content[i]));
            }
        }

        public void ShowContent(bool on) => m_panelInfo.SetActive(on);

        [Click("m_buttonInfo")]
        void OpenContent() => m_board.ShowContent(this);

        [Click("m_panelInfo")]
        void CloseContent() => m_board.ShowContent(null);

        [Click("m_buttonFree")]
        void Claim()
        {
            // If the manager refuses, nothing is played and the item stays as it is.
            if (!DailyRewardManager.Instance!.SendReward(m_index))
                return;
            GameAudioManager.PlaySound("sound_buy");
            // The icon itself stays for the redraw below; its copy is what rises.
            SceneObject taken = m_imageIcon.Object.Copy();
            taken.Transform.SetParent(Object.Transform);   // the button on which it lay goes
            Rise(taken, null);
            // Asks IsClaimed again, which swaps the free button for the collected text.
            Refresh(m_board, m_index);
        }

        static List<int> ContentOf(int mergeId)
        {
            MergeDataManager.ParseMergeId(mergeId, out int group, out int level);
            // A gift without a configuration gives an empty list, and a product listed twice
            // appears once: 5, 5, 7 becomes 5, 7.
            return [.. (MergeDataManager.Instance!.GetGiftConfig(group, level)?.products ?? []).Select(static product => product.mergeId).Distinct()];
        }
    }
}
