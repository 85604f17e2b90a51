namespace Pebblewick;

/// <summary>Diamonds fly from a served order into the piggy bank. They are in it already.</summary>
partial class UIMergeTop
{
    /// <summary>The name of its button.</summary>
    public const string PiggyEntry = "PiggyEntry";

    void PlaySavings(Transform card)
    {
        if (FindInSight(PiggyEntry) is { } button)
            FlyToButton(AgileManager.Mode1("ItemFly").Image(new MergeReward { type = MergeReward.RewardType.Diamond }.GetRewardIcon())
                .MoveFromTo(card.Position, button.Transform.Position).Sound("sound_piggycollect")
                .OpenEndTrigger().SetTriggers("ItemFly_Icon", button, isMain: false), m_entries.Refresh);
    }
}
