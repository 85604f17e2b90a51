namespace Pebblewick;

/// <summary>The next reward in the box is a basket of producers.</summary>
public sealed class ContainerBagOnStackTrigger : FtueTrigger
{
    const int Basket = 5400;

    public override bool Validate() => Board?.HasEmptyPos() == true && UIMergeTop.Current is { rewardBtnShowed: true, ShowsCar: false } && NextReward?.mergeId == Basket;
}
