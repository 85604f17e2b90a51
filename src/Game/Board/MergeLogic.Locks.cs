namespace Pebblewick;

/// <summary>What locks cells.</summary>
partial class MergeLogic
{
    /// <summary>Locks a cell or opens it, and notes how far the player knows its item.</summary>
    /// <returns>False when there is nothing to see: the cell is empty, or still waits for the player's level.</returns>
    public bool SetGridLockLevel(Position position, int lockLevel)
    {
        if (GetMergeItem(position) is not { } item)
            return false;
        item.lockLevel = lockLevel;
        OnItemCountChange();
        if (item.openLevel > 0)
            return false;
        SetUserMergedInfo(item.groupId, item.mergeLevel, lockLevel switch { 0 => Obtained, 1 => Seen, _ => 0 });
        if (lockLevel == 0)
            ShuShuSDK.Track_Unlock_space(GetGameSpace(), position.ToString());
        return true;
    }

    /// <summary>The player's level that opens the cell; 0 when it waits for none.</summary>
    public int GetGridOpenLevel(Position position) => GetMergeItem(position)?.openLevel ?? 0;

    /// <summary>Lets a cell wait for a level of the player, in its box.</summary>
    public void SetGridOpenLevel(Position position, int level)
    {
        if (GetMergeItem(position) is not { } item)
            return;
        item.openLevel = level;
        if (level > 0)
            item.lockLevel = Math.Max(item.lockLevel, 2);
        OnItemCountChange();
    }

    /// <summary>Opens the cells that waited for the player's level. Their items are still in webs.</summary>
    public void TryUnlockGrid()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (userMergeData[cell] is not { openLevel: not 0 } item || item.openLevel > Player.MergeLevel)
                continue;
            (item.openLevel, item.lockLevel) = (0, 1);
            OnItemCountChange();
            mergeView.PlayUnlockLevel(cell.x, cell.y);
        }
    }

    /// <summary>A coffee machine opens the cells of all lower items of its group.</summary>
    public void TryUnlockCoffeeMachineGrid(int groupId, int mergeLevel)
    {
        if (MergeDataManager.GetMergeId(groupId, mergeLevel) != Items.CoffeeMachine)
            return;
        foreach (Position cell in BoardGrid.Cells)
        {
            if (userMergeData[cell] is { groupId: Items.Groups.Cafe, Id: < Items.CoffeeMachine } && SetGridLockLevel(cell, 0))
                mergeView.PlayUnlockGrid(cell);
        }
    }
}
