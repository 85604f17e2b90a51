using static Pebblewick.MergeLogic;

namespace Pebblewick;

/// <summary>What fingers do on the board.</summary>
partial class LittleMergeLogic
{
    double m_lastClickTime = double.NegativeInfinity;
    bool m_isDoubleTap, m_lockTouch;

    /// <summary>Cells with an effect because their item equals the one that is dragged.</summary>
    readonly List<Position> m_same = [];

    /// <summary>The touch has left its place.</summary>
    public bool Draged { get; private set; }

    /// <summary>The cell at which the touch began; none when the touch doesn't count.</summary>
    Position TouchBeginPos { get; set; } = Position.UnAvailablePos;

    bool TakesTouches => IsPlaying && !m_lockTouch && Windows.CurrentPop == null;

    // While something is shown that a touch would disturb.

    public void LockTouch()
    {
        LetGo();
        m_lockTouch = true;
    }

    public void UnlockTouch() => m_lockTouch = false;

    /// <summary>The cell at a point of the screen.</summary>
    public Position GetBlockByTouch(Vector2 screen) =>
        GlobalVars.cameraGame is { } camera ? BoardGrid.CellAt(camera.ScreenToWorld(new(screen, 0)) - GameAreaOffset) : Position.UnAvailablePos;

    void OnTouchBegin(Finger finger)
    {
        if (finger.Index != GameMapUtils.FIRST_FINGER_INDEX)
            return;
        TouchBeginPos = Position.UnAvailablePos;
        if (!TakesTouches)
            return;
        Draged = false;
        if (!finger.OverUI)
        {
            TouchBeginPos = GetBlockByTouch(finger.ScreenPosition);
            BeginHold(TouchBeginPos);
        }
        m_isDoubleTap = Time.Real - m_lastClickTime <= DoubleTapPause;
        m_lastClickTime = Time.Real;
    }

    void OnTouchMove(Finger finger)
    {
        if (finger.Index != GameMapUtils.FIRST_FINGER_INDEX || !TakesTouches)
            return;
        Draged = true;
        EndHold();
        if (GetMergeItem(TouchBeginPos) is not { IsFree: true } item)
            return;
        if (!IsDragging)
        {
            SetSelectPos(TouchBeginPos, hideFrame: true);
            IsDragging = true;
            ShowSameItems(item);
        }
        mergeView.MoveSelectBlock(TouchBeginPos, finger.ScreenPosition);
    }

    void OnTouchEnd(Finger finger)
    {
        if (finger.Index != GameMapUtils.FIRST_FINGER_INDEX)
            return;
        if (!TakesTouches)
        {
            LetGo();
            return;
        }
        bool hasProduced = EndHold();
        EndDrag();
        if (!hasProduced && TouchBeginPos.IsAvailable())
            EndTouch(TouchBeginPos, finger.OverUI ? Position.UnAvailablePos : GetBlockByTouch(finger.ScreenPosition));
        TouchBeginPos = Position.UnAvailablePos;
    }

    /// <summary>Puts the item back that a finger holds, and ends all that lasts as long as a touch.</summary>
    void LetGo()
    {
        if (IsDragging)
            mergeView.ResetSelectBlock(TouchBeginPos, refresh: true);
        EndHold();
        EndDrag();
        TouchBeginPos = Position.UnAvailablePos;
    }

    void EndDrag()
    {
        IsDragging = false;
        foreach (Position cell in m_same)
            mergeView.HideBlockEffect(cell.x, cell.y);
        m_same.Clear();
    }

    void EndTouch(Position begin, Position target)
    {
        if (GetMergeItem(begin) is not { } item)
            SetSelectPos(Position.UnAvailablePos, hideFrame: true);
        else if (!item.IsFree)
        {
            if (target == begin && item.GetLockType() == UserMergeData.LockType.WeakLock)
                SetSelectPos(begin, hideFrame: false);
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
        if (cell == SelectPos && !Draged && (ContainerProduce(cell) || GiftProduce(cell) || (m_isDoubleTap && CollectItem(cell))))
            return;
        SetSelectPos(cell, hideFrame: false);
        mergeView.PlayBlockClickAnim(cell.x, cell.y);
        PlaySelectSound(item);
    }

    void Drop(Position begin, MergeItem item, Position target)
    {
        MergeItem? other = GetMergeItem(target);
        if (!HasGridDatas(target))
            PutBack(begin);
        else if (other is { IsFree: false } && (other.GetLockType() != UserMergeData.LockType.WeakLock || other.Id != item.Id))
            Refuse("tip_unlock", target, begin);
        else if (other == null || other.Id != item.Id || item.rewardCd > 0 || other.rewardCd > 0)
            Exchange(begin, target);
        else if (item.mergeLevel >= Catalogue.GetGroupMaxLevel(item.groupId))
            Refuse("tip_maxlevel", target, begin);
        else if (TakesTimeToOpen(item) && !(IsClosed(item) && IsClosed(other)))
            PutBack(begin);
        else
            MergeItem(begin, target);
    }

    void Exchange(Position begin, Position target)
    {
        (Area[begin], Area[target]) = (Area[target], Area[begin]);
        mergeView.ExchangeBlock(begin, target);
        SetSelectPos(target, hideFrame: false);
    }

    void Refuse(string tip, Position target, Position begin)
    {
        mergeView.ShowBlockTips(tip, target, "ContainerNotGenerate", "sound_mergefail");
        PutBack(begin);
    }

    void PutBack(Position cell)
    {
        mergeView.ResetSelectBlock(cell, refresh: true);
        SetSelectPos(cell, hideFrame: false);
    }

    /// <summary>Marks what the dragged item could merge with.</summary>
    void ShowSameItems(MergeItem item)
    {
        if (item.rewardCd > 0 || item.mergeLevel >= Catalogue.GetGroupMaxLevel(item.groupId))
            return;
        foreach (Position cell in BoardGrid.Cells)
        {
            if (GetMergeItem(cell) is not { } other || other == item || other.Id != item.Id || other.GetLockType() > UserMergeData.LockType.WeakLock)
                continue;
            m_same.Add(cell);
            mergeView.PlayBlockEffect(cell.x, cell.y, "Effect_MergeBlock_Help", above: false, asAnimation: false, null);
        }
    }
}
