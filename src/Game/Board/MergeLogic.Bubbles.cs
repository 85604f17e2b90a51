namespace Pebblewick;

/// <summary>Bubbles, which hold an item for a price or a time.</summary>
partial class MergeLogic
{
    /// <summary>Remembers the selected bubble for <see cref="BuyBubble"/>.</summary>
    public void KeepBubbleData(int itemId) => throw new NotImplementedException();

    /// <param name="cost">0: for nothing, or after an ad.</param>
    public void BuyBubble(int cost) => throw new NotImplementedException();

    public int GetBuyBubblePrice(int groupId, int mergeLevel) => throw new NotImplementedException();

    /// <summary>Up to this price an ad can open it.</summary>
    public int GetCanWatchBubbleAdsCost() => BubbleSettingData.Instance.config.canWatchBubbleCost;

    /// <summary>Its time is over: a coin stays.</summary>
    public void BreakBubble(Position position) => throw new NotImplementedException();
}
