namespace Pebblewick.TestHost;

/// <summary>Plays on the board of the little game that was entered.</summary>
public static class LittleGamePlayer
{
    static LittleMergeLogic Board => LittleMergeLogic.Instance!;
    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    /// <summary>Merges what can be merged, and makes new things when nothing can.</summary>
    /// <returns>False when there is nothing to do but to wait.</returns>
    public static bool Act()
    {
        foreach (Position from in BoardGrid.Cells)
        {
            if (Board.GetMergeItem(from) is not { IsFree: true } item || item.mergeLevel >= Catalogue.GetGroupMaxLevel(item.groupId))
                continue;
            foreach (Position to in BoardGrid.Cells)
            {
                if (to == from || Board.GetMergeItem(to) is not { } other || other.Id != item.Id || other.GetLockType() > UserMergeData.LockType.WeakLock)
                    continue;
                Board.MergeItem(from, to);
                return true;
            }
        }
        foreach (Position cell in BoardGrid.Cells)
        {
            if (Board.GetMergeItem(cell) is { IsFree: true } item
                && (Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) != null ? Board.CollectItem(cell) : Board.ContainerProduce(cell)))
                return true;
        }
        return Board.GameCtrl is LittleGameCtrl_Ball { GoalStep: 0 } ball && ball.OpenBubble();
    }
}
