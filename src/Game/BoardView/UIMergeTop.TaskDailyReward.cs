namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>A gift that an order brings besides, for as long as it is given.</summary>
    sealed class TaskDailyReward : UIPart<UIMergeTop>
    {
        /// <summary>Seconds between two looks at the time that is left.</summary>
        const float RefreshSeconds = 1;

        [Child(".")] readonly ClipPlayer m_anim = null!;
        [Child("m_imageIcon")] readonly Image m_imageIcon = null!;
        [Child("m_textTime")] readonly Label m_textTime = null!;
        OrderBonus? m_bonus;
        double m_refreshTime;

        /// <param name="bonus">Null takes the gift away.</param>
        public void Show(OrderBonus? bonus)
        {
            bool isNew = bonus != null && m_bonus == null;
            m_bonus = bonus;
            SetActive(bonus != null);
            if (bonus == null)
                return;
            m_imageIcon.SetSprite(bonus.Icon);
            m_refreshTime = 0;
            Update();
            if (isNew)
                m_anim.Play("Ani_TaskDailyReward");
        }

        public void Update()
        {
            if (m_bonus == null || Time.Real < m_refreshTime)
                return;
            m_refreshTime = Time.Real + RefreshSeconds;
            m_textTime.Text = m_bonus.Text();
        }

        /// <summary>The order was served, and has paid it.</summary>
        public void FlyHome()
        {
            if (m_bonus != null)
                Windows.Get<UIResPanel>().FlyHome(m_bonus.Reward, m_imageIcon.Transform);
            Show(null);
        }

        [Click("m_imageIcon")]
        void OnClickIcon() => Window.m_dailyRewardTip.Show(m_imageIcon.Transform, m_bonus!.Choices);
    }
}
