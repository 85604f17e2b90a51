namespace Pebblewick;

/// <summary>Where items lie.</summary>
partial class MergeBoard
{
    /// <summary>The cells of all free items of a kind.</summary>
    public List<Position> FindAllItemPos(int mergeId) => Find(item => item.Id == mergeId && item.IsFree);

    /// <summary>The cells in which the item lies, free or in a web.</summary>
    public List<Position> GetMergeItemPos(int mergeId) =>
        Find(item => item.Id == mergeId && item.GetLockType() is UserMergeData.LockType.Normal or UserMergeData.LockType.WeakLock);

    public List<Position> GetMergeItemPos(int groupId, int mergeLevel) => GetMergeItemPos(MergeDataManager.GetMergeId(groupId, mergeLevel));

    /// <summary>The free ones that would merge with the item of a cell.</summary>
    public List<Position> GetSameMergeItemPos(Position position) => GetMergeItem(position) is { } item && item.GetLockType() <= UserMergeData.LockType.WeakLock && !IsHighest(item.Id)
        ? FindAllItemPos(item.Id).FindAll(cell => cell != position)
        : [];

    // Whatever their locks.

    public List<Position> GetMergeBlock(List<int> mergeIds) => [.. mergeIds.SelectMany(mergeId => Find(item => item.Id == mergeId))];
    public List<Position> GetItemPosByGroup(int groupId) => Find(item => item.groupId == groupId);
    public List<BlockView> GetMergeBlockView(List<int> mergeIds) => [.. GetMergeBlock(mergeIds).Select(mergeView.GetMergeTransform).OfType<BlockView>()];
    public List<BlockView> GetMergeBlockView(int mergeId) => GetMergeBlockView([mergeId]);
    public BlockView? GetMergeBlockView(Position cell) => mergeView.GetMergeTransform(cell);
    public BlockView? GetMergeBlockView(int x, int y) => GetMergeBlockView(new Position(x, y));

    /// <summary>How many free ones of a group there are, and how many of them have the highest level among them; -1 when there is none.</summary>
    public (int Count, int OfHighest, int Highest) GetContainerInfo(int groupId)
    {
        List<int> levels = Find(item => item.groupId == groupId && item.IsFree).ConvertAll(cell => GetMergeItem(cell)!.mergeLevel);
        int highest = levels.DefaultIfEmpty(-1).Max();
        return (levels.Count, levels.Count(level => level == highest), highest);
    }

    /// <summary>The first cell with a free item.</summary>
    public Position GetAvalibleBlockPos() => Find(static item => item.IsFree) is [var first, ..] ? first : Position.UnAvailablePos;

    /// <summary>0 for an empty cell, 3 for one that waits for the player's level, else how far it is locked.</summary>
    public int GetGridLockLevel(Position position) => GetMergeItem(position) switch
    {
        null => 0,
        { openLevel: > 0 } => 3,
        var item => item.lockLevel,
    };

    public int GetGridLockLevel(int x, int y) => GetGridLockLevel(new Position(x, y));

    /// <summary>Whether its higher items produce. A producer that is used up on its first level is no such group.</summary>
    public static bool IsContainerGroup(int groupId)
    {
        for (int level = Catalogue.GetGroupMaxLevel(groupId); level > 0; level--)
        {
            if (Catalogue.GetContainerConfig(groupId, level) != null)
                return true;
        }
        return false;
    }

    protected static bool IsHighest(int mergeId) => MergeDataManager.GetMergeLevel(mergeId) >= Catalogue.GetGroupMaxLevel(MergeDataManager.GetMergeGroupId(mergeId));

    protected List<Position> Find(Predicate<MergeItem> isWanted)
    {
        List<Position> found = [];
        foreach (Position cell in BoardGrid.Cells)
        {
            if (GetMergeItem(cell) is { } item && isWanted(item))
                found.Add(cell);
        }
        return found;
    }
}
