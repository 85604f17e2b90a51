namespace Pebblewick;

/// <summary>Special items, and what shortens a wait.</summary>
partial class MergeLogic
{
    // What it costs to end a wait now.

    public int GetContainerTimePrice(long end) => throw new NotImplementedException();
    public int GetGiftTimePrice(long end) => throw new NotImplementedException();

    // All for the selected item. The last two follow an ad.

    public void SkipCd(int normalCost) => throw new NotImplementedException();
    public void ReduceCd(int minute) => throw new NotImplementedException();
    public void ReduceGiftTime(int minute) => throw new NotImplementedException();

    // False when it can't be used there.

    public bool ProcessRefill(Position item, Position target, int level) => throw new NotImplementedException();
    public bool ProcessScissor(Position item, Position target) => throw new NotImplementedException();
    public bool ProcessCopyCam(Position item, Position target, int level) => throw new NotImplementedException();
    public bool ProcessInfiniteHeart(Position item) => throw new NotImplementedException();
    public bool ProcessUniversalCard(Position item, Position target) => throw new NotImplementedException();

    /// <summary>Hats give something for energy that is spent.</summary>
    public void ProcessMagicHat(int cost, int groupId, int mergeLevel) => throw new NotImplementedException();

    /// <summary>Clears away the items of a battle pass that is over.</summary>
    public void ClearBattlePassItem() => throw new NotImplementedException();
}
