/*
 * Turns touches into selecting, using, merging and moving items. BeginTouch stores the touched
 * cell in TouchBeginPos if the tutorial allows it, and BeginDrag marks equal items and keeps their
 * cells in m_same until OnDragEnd. When the finger lifts, EndTouch looks at the first item and the
 * target cell: a free item is tapped if both cells are the same and dropped if they differ, while
 * a locked one just shows its lock.
 */
namespace Pebblewick;

/// <summary>What fingers do on the board.</summary>
partial class LittleMergeLogic
{
    /// <summary>Cells with an effect because their item equals the one that is dragged.</summary>
    readonly List<Position> m_same = [];

    protected override void BeginTouch(Position cell)
    {
        BeginHold(cell);
        if (TutorialLetsBegin(cell))
            TouchBeginPos = cell;
    }

    /// <summary>Marks what the item could merge with, or on what it works.</summary>
    protected override bool BeginDrag(MergeItem item)
    {
        if (!TutorialLetsDrag(TouchBeginPos))
            return false;
        OnDragBoosterStart(item);
        // The drag goes on, but without marks, as a bubble or an item of the highest level can't
        // merge by a drop.
        if (InTutorial || item.rewardCd > 0 || item.mergeLevel >= Catalogue.GetGroupMaxLevel(item.groupId))
            return true;
        foreach (Position cell in BoardGrid.Cells)
        {
            if (GetMergeItem(cell) is not { } other || other == item || other.Id != item.Id || other.GetLockType() > UserMergeData.LockType.WeakLock)
                continue;
            // Kept so that OnDragEnd hides the effect in the very cells where it was shown.
            m_same.Add(cell);
            mergeView.PlayBlockEffect(cell.x, cell.y, "Effect_MergeBlock_Help", above: false, asAnimation: false, null);
        }
        return true;
    }

    protected override void OnDragEnd()
    {
        OnDragBoosterEnd();
        foreach (Position cell in m_same)
            mergeView.HideBlockEffect(cell.x, cell.y);
        m_same.Clear();
    }

    protected override void EndTouch(Finger finger)
    {
        // Letting go over the UI counts as no cell, which sends a free item back to where it was.
        Position target = finger.OverUI ? Position.UnAvailablePos : GetBlockByTouch(finger.ScreenPosition);
        if (TutorialLetsEnd(finger, TouchBeginPos, target))
            EndTouch(TouchBeginPos, target);
    }

    void EndTouch(Position begin, Position target)
    {
        if (GetMergeItem(begin) is not { } item)
            SetSelectPos(Position.UnAvailablePos, hideFrame: true);
        else if (!item.IsFree)
        {
            if (target == begin && item.GetLockType() == UserMergeData.LockType.WeakLock)
                SetSelectPos(begin, hideFrame: false);
            // Lock levels above 2 share one animation: 5 plays 2, while 1 plays 1.
            mergeView.GetMergeTransform(begin)?.PlayLockAnimation(Math.Min(item.lockLevel, 2));
        }
        else if (!target.IsAvailable())
            mergeView.ResetSelectBlock(begin, refresh: true);
        else if (target == begin)
            Tap(begin, item);
        else
            Drop(begin, item, target);
    }

    /// <summary>Selects the item, or uses it when it is selected.</summary>
    void Tap(Position cell, MergeItem item)
    {
        mergeView.ResetSelectBlock(cell, refresh: false);
        if (cell == SelectPos && !Draged)
        {
            // Read before producing, so that the lesson of this tap is told even if producing
            // changes it.
            IBoardLesson? lesson = Lesson;
            if (ContainerProduce(cell))
            {
                lesson?.OnProduced();
                return;
            }
            // A gift gives when tapped while selected; collecting, which removes the item, needs a
            // double tap as well.
            if (GiftProduce(cell) || (IsDoubleTap && CollectItem(cell)))
                return;
            lesson?.OnUsed();
            if (!IsDoubleTap)
                SetSelectPos(cell, hideFrame: false);
            return;
        }
        SetSelectPos(cell, hideFrame: false);
        mergeView.PlayBlockClickAnim(cell.x, cell.y);
        PlaySelectSound(item);
    }

    void Drop(Position begin, MergeItem item, Position target)
    {
        // The order of the cases decides. An equal item under a weak lock passes the lock check
        // and may merge, while an empty cell, a different item or a bubble leads to an exchange.
        // Equal gifts that take time and aren't both closed fail CanMergeItem and are put back.
        MergeItem? other = GetMergeItem(target);
        if (!HasGridDatas(target))
            PutBack(begin);
        else if (other is { IsFree: false } && (other.GetLockType() != UserMergeData.LockType.WeakLock || other.Id != item.Id))
            RefuseDrop("tip_unlock", begin, target);
        else if (other == null || other.Id != item.Id || item.rewardCd > 0 || other.rewardCd > 0)
        {
            ExchangeMergeItem(begin, target);
            SetSelectPos(target, hideFrame: false);
        }
        else if (item.mergeLevel >= Catalogue.GetGroupMaxLevel(item.groupId))
            RefuseDrop("tip_maxlevel", begin, target);
        else if (CanMergeItem(item, target))
        {
            MergeItem(begin, target);
            Lesson?.OnMerged();
        }
        else
            PutBack(begin);
    }
}
