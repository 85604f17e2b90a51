namespace Pebblewick;

/// <summary>Two items become one.</summary>
partial class MergeLogic
{
    /// <summary>Does what follows when an item is dropped on another one; false when they shall only change places.</summary>
    /// <param name="checkTask">Asks before something that an order needs is merged away.</param>
    public bool NoExchange(MergeItem item, MergeItem targetItem, Position beginPos, Position targetPos, bool checkTask) => throw new NotImplementedException();

    public bool CanMergeItem(MergeItem item, Position targetPosition) => throw new NotImplementedException();

    /// <param name="needReduceCount">Whether the two items still count.</param>
    public void MergeItem(Position selectPosition, Position targetPosition, bool needReduceCount) => throw new NotImplementedException();

    /// <summary>Drops what a merge brings besides.</summary>
    public void GenMergedRewards(Position position) => throw new NotImplementedException();
}
