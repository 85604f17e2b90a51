using static Pebblewick.MergeReward;

namespace Pebblewick;

/// <summary>The rewards go home: what counts to its counter, items of the board to the reward box.</summary>
partial class UINewItem
{
    /// <summary>Cards are shown by a window of their own, which comes next.</summary>
    const float CardSeconds = .3f;

    /// <summary>The row from which rewards fly, as if they came from the middle of the board.</summary>
    public const int MiddleRow = 4;

    void Fly(RewardReveal reveal)
    {
        AgileManager.Mode2("UINewItem_MaskAlpha", m_mask).AutoOriginal().Play();
        for (int i = 0; i < m_items.Count; i++)
        {
            bool isLast = i == m_items.Count - 1;
            m_items[i].trans.Object.SetActive(false);
            Fly(m_items[i], () => Land(reveal, isLast));
        }
    }

    static void Fly(NewItemObj item, Action onLand)
    {
        MergeReward reward = item.reward;
        if (reward.type == RewardType.CardPackage)
            Timer.AddDelayFunc(CardSeconds, onLand);
        else
            Windows.Get<UIResPanel>().FlyHome(reward, item.trans, onLand, MiddleRow);
    }

    static void Land(RewardReveal reveal, bool isLast)
    {
        GameAudioManager.PlaySound("sound_collect");
        if (isLast)
            GameRewardManager.Instance!.End(reveal);
    }
}
