namespace Pebblewick;

/// <summary>A player of the first levels has no energy, and can pay for a refill.</summary>
public sealed class BuyEnergyTrigger : FtueTrigger
{
    const int MostRefills = 1;

    public override bool Validate() =>
        LocalUser.Current.MergeLevel is 4 or 5 && Board != null && HeartManager.heartCount < 1 && HeartManager.BuyTimes <= MostRefills
        && HeartManager.GetBuyPrice() is not 0 and var price && LocalUser.Current.Diamond >= price;
}
