using static Pebblewick.MergeReward;

namespace Pebblewick;

/// <summary>What the player has already and will see land. Its counter leaves it out until then, whatever else changes meanwhile.</summary>
partial class UIResPanel
{
    readonly Dictionary<RewardType, int> m_coming = [];

    /// <summary>Rewards that will fly in a moment. Two may come of one row of a table.</summary>
    readonly List<MergeReward> m_expected = [];

    /// <summary>
    /// Keeps out of its counter what is credited now and flies later, by
    /// <see cref="FlyHome(MergeReward, Transform, Action?, int, Transform?)"/>.
    /// </summary>
    public void Expect(MergeReward reward)
    {
        m_expected.Add(reward);
        Await(reward.type, reward.count);
    }

    /// <summary>An expected reward will not fly after all, or does now.</summary>
    public void Forget(MergeReward reward)
    {
        if (m_expected.Remove(reward))
            Await(reward.type, -reward.count);
    }

    void Await(RewardType type, int count) => m_coming[type] = m_coming.GetValueOrDefault(type) + count;

    /// <summary>Nothing lands any more: it went with its map.</summary>
    void ForgetAll()
    {
        m_expected.Clear();
        m_coming.Clear();
    }

    /// <summary>How much of something the player has seen come.</summary>
    int Seen(RewardType type, int owned) => owned - (GameRewardManager.Instance?.Unseen(type) ?? 0) - m_coming.GetValueOrDefault(type);

    /// <summary>The icons of one reward on their way. Each brings its part.</summary>
    sealed class Load
    {
        readonly UIResPanel m_bar;
        readonly RewardType m_type;
        readonly int m_count, m_icons;
        readonly Action? m_onComplete;
        int m_landed;

        /// <param name="onComplete">Called when all have landed.</param>
        public Load(UIResPanel bar, RewardType type, int count, int icons, Action? onComplete)
        {
            (m_bar, m_type, m_count, m_icons, m_onComplete) = (bar, type, count, icons, onComplete);
            bar.Await(type, count);
        }

        /// <summary>Whoever waits for all of them goes on, if this was the last one. Icons overtake each other.</summary>
        public void TryComplete()
        {
            if (m_landed == m_icons)
                m_onComplete?.Invoke();
        }

        /// <summary>The next one lands.</summary>
        /// <returns>Whether it is the first.</returns>
        public bool Take()
        {
            int before = m_count * m_landed / m_icons;
            m_bar.Await(m_type, before - m_count * ++m_landed / m_icons);
            m_bar.Count(m_type);
            return m_landed == 1;
        }
    }

    void Count(RewardType type)
    {
        if (type == RewardType.Star)
            starText.DONumber(StarCount, StepSeconds);
        else if (type == RewardType.Diamond)
            diamondText.DONumber(DiamondCount, StepSeconds);
        else if (type == RewardType.Heart)
            RefreshHeart();
    }
}
