/*
 * Credits the price of a sale in diamonds, shown flying from the selected cell, and charges it
 * again when the sale is undone.
 */
namespace Pebblewick;

/// <summary>What is sold here brings diamonds.</summary>
partial class LittleMergeLogic
{
    protected override void PayFor(int price)
    {
        LocalUser.Current.AddDiamond(price, "SellItem");
        mergeView.PlayCollectResEffect(SelectPos, MergeReward.RewardType.Diamond, price, null, null);
    }

    protected override bool TakeBack(int price) => SpendDiamonds(price, Undo);
}
