namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>The gift that an order brings besides, for as long as such gifts are given.</summary>
    sealed class TaskDailyReward : UIPart<UIMergeTop>
    {
        [Child(".")] readonly ClipPlayer m_anim = null!;
        [Child("m_imageIcon")] readonly Image m_imageIcon = null!;
        [Child("m_textTime")] readonly Label m_textTime = null!;
        MergeTask.TaskItem? m_order;

        static TaskDailyRewardManager Manager => TaskDailyRewardManager.Instance!;

        /// <summary>Where the gift is seen.</summary>
        public Transform Icon => m_imageIcon.Transform;

        /// <param name="order">Null for one that brings nothing besides.</param>
        public void Show(MergeTask.TaskItem? order)
        {
            bool isNew = order != null && m_order == null;
            m_order = order;
            SetActive(order != null);
            if (order == null)
                return;
            m_imageIcon.SetSprite(Manager.GetRewardIcon(order));
            Update();
            if (isNew)
                m_anim.Play("Ani_TaskDailyReward");
        }

        public void Update()
        {
            if (m_order != null)
                m_textTime.Text = Manager.GetCountdownStr();
        }

        [Click("m_imageIcon")]
        void OnClickIcon() => Window.m_dailyRewardTip.Show(Icon, Manager.GetPoolRewards(m_order!));
    }
}
