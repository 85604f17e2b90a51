namespace Pebblewick;

/// <summary>What the player could do next.</summary>
partial class MergeLogic
{
    // Cells to tap.

    public Queue<Position> GetContainerHelpPos(bool onlyTask) => throw new NotImplementedException();
    public Queue<Position> GetGiftHelpPos() => throw new NotImplementedException();
    public Queue<Position> GetMaxLevelResourcePos() => throw new NotImplementedException();

    // Cells to drag from and to.

    public Queue<(Position From, Position To)> GetMergeItemPos(bool onlyContainer) => throw new NotImplementedException();
    public Queue<(Position From, Position To)> GetOpenBubbleTipPos() => throw new NotImplementedException();
    public Queue<(Position From, Position To)> GetMergeBubbleTipPos() => throw new NotImplementedException();

    /// <summary>Where to go on to get an item.</summary>
    public List<Position> GetTipPosition(int mergeId) => throw new NotImplementedException();

    /// <summary>The producer of an item; -1 when there is none.</summary>
    public int GetFromContainer(int mergeId) => throw new NotImplementedException();

    /// <summary>Producers of a group that can produce now.</summary>
    public List<Position> GetCanProductPos(int groupId) => throw new NotImplementedException();

    /// <summary>Items that would become a producer if they were merged.</summary>
    public List<Position> GetLockContainerPos(int groupId) => throw new NotImplementedException();

    /// <summary>The first producer with so much in stock.</summary>
    public Position GetPressContainerPos(int productCount) => throw new NotImplementedException();
}
