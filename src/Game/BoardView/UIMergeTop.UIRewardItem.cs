namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>Something that an order brings.</summary>
    internal sealed class UIRewardItem : UIPart
    {
        /// <summary>When the icons leave for their counter, as a part of the way up.</summary>
        const float Leaving = .85f;

        /// <summary>Seconds between two stars that fly to a race.</summary>
        const float StarPause = .1f;

        [Child("ImageIcon")] Image imageIcon = null!;
        [Child("TextCount")] Label textCount = null!;
        MergeReward? m_reward;

        /// <summary>Whether it brings stars.</summary>
        public bool HasStars => IsShown && m_reward is { type: MergeReward.RewardType.Star };

        public bool IsShown => Object is { Destroyed: false, ActiveSelf: true };

        /// <param name="reward">Null leaves the place empty.</param>
        public void Show(MergeReward? reward)
        {
            m_reward = reward;
            SetActive(reward != null);
            if (reward == null)
                return;
            imageIcon.SetSprite(reward.GetRewardIcon());
            textCount.Text = $"+{reward.count}";
        }

        /// <summary>Lets it rise from the card and fly home. An item is in the reward box by then.</summary>
        /// <param name="giver">Who gave the order.</param>
        /// <param name="onComplete">It has risen.</param>
        public void PlayReward(float delay, Transform giver, Action? onComplete)
        {
            MergeReward reward = m_reward!;
            AgileManager.BaseMode rise = AgileManager.Mode1("UI_RewardFly").SetStartPos(Object.Transform.Position).Object(Object.Copy());
            rise.TimeAction(rise.GetDuration() * Leaving, picture =>
            {
                if (reward.type == MergeReward.RewardType.MergeItem)
                    Current?.RefreshGiftBtn(hideImg: false);
                else
                    Windows.Get<UIResPanel>().FlyHome(reward, picture.Transform, giver: giver);
            }).OnStart(_ => Object.Transform.LocalScale = default).OnAllComplete(() => onComplete?.Invoke()).Delay(delay).Play();
        }

        /// <summary>Lets its stars fly one by one, for a race that counts them.</summary>
        public void PlayRaceScore(Vector3 toPos, Action onComplete)
        {
            for (int i = 1; i <= m_reward!.count; i++)
            {
                AgileManager.BaseMode flight = AgileManager.Mode1("ItemFly").Image(m_reward.GetRewardIcon()).MoveFromTo(imageIcon.Transform.Position, toPos).Delay(i * StarPause);
                if (i == m_reward.count)
                    flight.OnAllComplete(onComplete);
                flight.Play();
            }
        }
    }
}
