namespace Pebblewick;

/// <summary>Diamonds fly from a served order into the piggy bank. They are in it already.</summary>
partial class UIMergeTop
{
    const int Savings = 3;
    const float SavingPause = .06f;

    /// <summary>
    /// Flies the diamonds of an order. The list stays where the player has it, until the pig is full. That he sees, before its window tells of
    /// it.
    /// </summary>
    public void PlaySavings(MergeTask.TaskItem order)
    {
        if (taskItems.Find(item => item.IsServed && item.taskItem == order) is not { } card || FindCard<UIPiggyBankItem>(PiggyEntry) is not { } pig)
            return;
        Vector3 from = card.transform.Position;
        if (FindInSight(PiggyEntry) != null)
            FlySavings(from, pig, null);
        else if (PiggyBankManager.Instance!.NeedPopFullWindow())
        {
            m_landing++;
            m_delivering++;
            MoveScroll(0, onComplete: () =>
            {
                m_landing--;
                if (transform.Alive())
                    FlySavings(from, pig, () => m_delivering--);
            });
        }
    }

    void FlySavings(Vector3 from, UIPiggyBankItem pig, Action? onLanded)
    {
        string icon = new MergeReward { type = MergeReward.RewardType.Diamond }.GetRewardIcon();
        for (int i = 0; i < Savings; i++)
        {
            AgileManager.BaseMode flight = AgileManager.Mode1("ItemFly").Image(icon).MoveFromTo(from, pig.Object.Transform.Position).Delay(i * SavingPause);
            if (i > 0)
            {
                flight.Play();
                continue;
            }
            FlyToButton(flight.OpenEndTrigger().SetTriggers("ItemFly_Icon", pig.Object, isMain: false), () =>
            {
                pig.RefreshWithAnim();
                onLanded?.Invoke();
            });
        }
    }
}
