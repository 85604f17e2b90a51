/*
 * Searches the board for items and answers with lists of their cells or views. The list searches
 * come down to Find, which walks BoardGrid.Cells and puts a predicate to the item of each filled
 * cell. They differ in which locks they accept: free items only, free or webbed ones, or whatever
 * the lock.
 */
namespace Pebblewick;

/// <summary>Where items lie.</summary>
partial class MergeLogic
{
    /// <summary>All free ones.</summary>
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
    /// <summary>
    /// Cells without a BlockView drop out, so this list can be shorter than that of GetMergeBlock,
    /// and their indexes needn't match.
    /// </summary>
    public List<BlockView> GetMergeBlockView(List<int> mergeIds) => [.. GetMergeBlock(mergeIds).Select(mergeView.GetMergeTransform).OfType<BlockView>()];
    public List<BlockView> GetMergeBlockView(int mergeId) => GetMergeBlockView([mergeId]);
    public BlockView? GetMergeBlockView(Position cell) => mergeView.GetMergeTransform(cell);

    List<Position> Find(Predicate<MergeItem> isWanted)
    {
        List<Position> found = [];
        foreach (Position cell in BoardGrid.Cells)
        {
            // Empty cells are skipped here, so a predicate can use its item without a null check.
            if (userMergeData[cell] is { } item && isWanted(item))
                found.Add(cell);
        }
        return found;
    }
}
