namespace Pebblewick;

/// <summary>What complete groups and a complete album bring.</summary>
partial class CardSeasonManager
{
    /// <summary>Complete groups whose reward waits, in the order in which they were completed.</summary>
    readonly List<int> m_needClaimGroups = [];

    public bool HasGroupRewards => IsActive && m_needClaimGroups.Count > 0;

    public bool HasSeasonRewards => IsActive && !m_archive.claimed && m_archive.CardCount == m_config.CardCount;

    void CheckGroupRewards()
    {
        m_needClaimGroups.RemoveAll(group => m_archive!.GetGroup(group) is not { claimed: false });
        foreach (CardSeasonArchive.CardGroup group in m_archive!.cardGroups)
        {
            if (!group.claimed && !m_needClaimGroups.Contains(group.groupId) && m_config!.GetGroup(group.groupId)?.cards.TrueForAll(card => group.GetCard(card.cardId) != null) == true)
                m_needClaimGroups.Add(group.groupId);
        }
    }

    /// <summary>Gives the reward of the next complete group; the caller shows it. Null when none waits.</summary>
    public CardSeasonConfig.CardGroup? TryClaimGroupReward()
    {
        if (!HasGroupRewards)
            return null;
        int groupId = m_needClaimGroups[0];
        m_needClaimGroups.RemoveAt(0);
        m_archive!.GetGroup(groupId)!.claimed = true;
        CardSeasonConfig.CardGroup group = m_config!.GetGroup(groupId)!;
        foreach (MergeReward reward in group.rewards.mergeRewards)
            GameRewardManager.Credit(reward, "CardGroup");
        ShuShuSDK.Track_CardGroupFinish(groupId);
        GameApp.Instance?.SaveSoon();
        return group;
    }

    /// <summary>Gives the reward for all cards, which the caller then shows. The player may then begin the season anew.</summary>
    public bool TryClaimSeasonRewards()
    {
        if (!HasSeasonRewards)
            return false;
        m_archive!.claimed = true;
        m_config!.rewards.Accept("CardSeason");
        ShuShuSDK.Track_CardSeasonFinish();
        DetectActive();
        GameApp.Instance?.SaveSoon();
        return true;
    }
}
