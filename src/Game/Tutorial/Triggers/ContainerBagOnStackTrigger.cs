namespace Pebblewick;

/// <summary>The next reward in the box is a basket of producers.</summary>
public sealed class ContainerBagOnStackTrigger : FtueTrigger
{
    public override bool Validate() => Board?.HasEmptyPos() == true && UIMergeTop.Current is { rewardBtnShowed: true, ShowsCar: false } && NextReward?.mergeId == Items.Handcart;
}
