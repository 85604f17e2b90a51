namespace Pebblewick;

/// <summary>Diamonds fly from a served order into the piggy bank. They are in it already.</summary>
partial class UIMergeTop
{
    const int Savings = 3;
    const float SavingPause = .06f;

    void PlaySavings(Transform card)
    {
        if (FindInSight(PiggyEntry) == null || FindCard<UIPiggyBankItem>(PiggyEntry) is not { } pig)
            return;
        string icon = new MergeReward { type = MergeReward.RewardType.Diamond }.GetRewardIcon();
        for (int i = 0; i < Savings; i++)
        {
            AgileManager.BaseMode flight = AgileManager.Mode1("ItemFly").Image(icon).MoveFromTo(card.Position, pig.Object.Transform.Position).Delay(i * SavingPause);
            if (i == 0)
                FlyToButton(flight.OpenEndTrigger().SetTriggers("ItemFly_Icon", pig.Object, isMain: false), pig.RefreshWithAnim);
            else
                flight.Play();
        }
    }
}
