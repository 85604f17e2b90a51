namespace Pebblewick;

/// <summary>Diamonds fly from a served order into the piggy bank. They are in it already.</summary>
partial class UIMergeTop
{
    /// <summary>The name of its button.</summary>
    public const string PiggyEntry = "PiggyEntry";

    void PlaySavings(Transform card)
    {
        if (FindInSight(PiggyEntry) is { } button)
            AgileManager.Mode1("ItemFly").Image("c_diamond_1").MoveFromTo(card.Position, button.Transform.Position).Sound("sound_piggycollect")
                .OpenEndTrigger().SetTriggers("ItemFly_Icon", button, isMain: false).OnAllComplete(m_entries.Refresh).Play();
    }
}
