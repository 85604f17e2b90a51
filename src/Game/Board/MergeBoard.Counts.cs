namespace Pebblewick;

/// <summary>
/// How many of each item the player has. The cells alone know it: they are counted when somebody asks, so that nothing has to be kept in step
/// with them.
/// </summary>
partial class MergeBoard
{
    bool m_hasChanged;

    /// <summary>How many free items of a kind there are.</summary>
    public virtual int GetAreaItemCount(int mergeId)
    {
        int count = 0;
        foreach (Position cell in BoardGrid.Cells)
            count += IsCopy(GetMergeItem(cell), mergeId) ? 1 : 0;
        return count;
    }

    public int GetAreaItemCount(MergeTask.CollectItem need) => GetAreaItemCount(need.mergeId);
    public bool HasMergeItem(int mergeId) => GetAreaItemCount(mergeId) > 0;

    /// <summary>Whether an item of a kind lies in a web, and a free one could tear it.</summary>
    public bool CanUnlockGrid(int mergeId)
    {
        bool isInWeb = false, isFree = false;
        foreach (Position cell in BoardGrid.Cells)
        {
            if (GetMergeItem(cell) is not { } item || item.Id != mergeId)
                continue;
            isInWeb |= item.GetLockType() == UserMergeData.LockType.WeakLock;
            isFree |= item.IsFree;
        }
        return isInWeb && isFree;
    }

    /// <summary>Lets the next frame show what follows from other items, locks or orders.</summary>
    public void OnItemCountChange() => m_hasChanged = true;

    /// <summary>Whether it is such an item, and counts.</summary>
    protected static bool IsCopy(MergeItem? item, int mergeId) => item != null && item.Id == mergeId && item.IsCounted;

    /// <summary>For every frame.</summary>
    protected void ShowChanges()
    {
        if (!m_hasChanged)
            return;
        m_hasChanged = false;
        OnShowChanges();
        mergeView.RefreshBg();
        GameApp.Instance?.SaveLater();
    }

    protected virtual void OnShowChanges() { }
}
