using System.Collections;

namespace Pebblewick;

/// <summary>For developers a board merges by itself, as a finger would.</summary>
partial class MergeBoard
{
    /// <summary>Seconds between two looks for a pair.</summary>
    const float AutoMergePause = .19f;

    /// <summary>Seconds for which the item is seen to be selected, and for which it is dragged.</summary>
    const float AutoMoveSeconds = .25f;

    float m_autoMergeSeconds;

    /// <summary>The drag that is under way.</summary>
    IEnumerator? m_autoMove;

    static bool IsAutoMerging => GameApp.DevelopMode && DebugSwitch.Instance.AutoMergeOpen;

    /// <summary>Merges one item with its like.</summary>
    /// <returns>Whether it is gone from its cell, or was put back.</returns>
    protected abstract bool MergeByItself(Position from, Position to);

    /// <summary>For every frame.</summary>
    protected void UpdateAutoMerge()
    {
        if (!IsAutoMerging)
            return;
        if (m_autoMergeSeconds > AutoMergePause)
        {
            m_autoMergeSeconds = 0;
            DoMergeOne();
        }
        m_autoMergeSeconds += Time.Delta;
    }

    /// <summary>Merges one pair, if there is any.</summary>
    public void DoMergeOne()
    {
        if (m_hold != HoldState.Armed && m_autoMove == null && FindPair() is var (from, to))
            BeginAutoMove(from, to);
    }

    /// <summary>Logs what lies in each cell.</summary>
    public void DumpBlock()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (GetMergeItem(cell) is { } item)
                GameDebug.Log("打印所有块信息", $">>>>>  item[{cell.x},{cell.y}]  group: {item.groupId}   merge:{item.mergeLevel}   open:{item.openLevel}    lock:{item.lockLevel}   mergeId:{item.Id}");
        }
    }

    /// <summary>The first pair that would merge and that no order needs. What is still in a web stays where it is.</summary>
    (Position From, Position To)? FindPair()
    {
        Dictionary<int, Position> seen = [];
        foreach (Position cell in BoardGrid.Cells)
        {
            if (GetMergeItem(cell) is not { groupId: >= 0 } item || item.GetLockType() > UserMergeData.LockType.WeakLock || item.mergeLevel == Catalogue.GetGroupMaxLevel(item.groupId)
                || MergeLogic.Instance?.CheckItemIsTaskNeed(item) == true || seen.TryAdd(item.Id, cell))
                continue;
            Position first = seen[item.Id];
            MergeItem other = GetMergeItem(first)!;
            if ((item.IsFree || other.IsFree) && CanMergeItem(other, cell))
                return other.IsFree ? (first, cell) : (cell, first);
        }
        return null;
    }

    void BeginAutoMove(Position from, Position to)
    {
        mergeView.ResetHelpTime();
        mergeView.HideHelp();
        SetSelectPos(from, hideFrame: false);
        mergeView.RefreshItem(from);
        mergeView.PlayBlockClickAnim(from.x, from.y);
        PlaySelectSound(GetMergeItem(from)!);
        m_autoMove = MoveByItself(from, to);
        GameApp.StartRoutineWork(m_autoMove);
    }

    IEnumerator MoveByItself(Position from, Position to)
    {
        float seconds = AutoMoveSeconds / DebugSwitch.Instance.AutoMergeSpeed;
        yield return new WaitSeconds(seconds);
        if (GetMergeItem(from) is { } item)
        {
            TouchBeginPos = from;
            OnDragBoosterStart(item);
            SetSelectPos(from, hideFrame: true);
            mergeView.PlayMergeTipEffect(to);
            for (float passed = 0; passed < seconds; passed += Time.Delta)
            {
                mergeView.MoveSelectBlock(from, ScreenPointOf(Vector3.Lerp(BoardGrid.GetPos(from), BoardGrid.GetPos(to), passed / seconds)));
                yield return null;
            }
            EndMarks();
            if (GetMergeItem(from)?.Id != GetMergeItem(to)?.Id || !MergeByItself(from, to))
                mergeView.ResetSelectBlock(from, refresh: true);
        }
        m_autoMove = null;
    }

    void EndMarks()
    {
        OnDragBoosterEnd();
        mergeView.StopMergeTipEffect();
        TouchBeginPos = Position.UnAvailablePos;
    }

    /// <summary>The item that is on its way goes back to its cell.</summary>
    protected void EndAutoMove()
    {
        if (m_autoMove == null)
            return;
        GameApp.StopRoutineWork(m_autoMove);
        m_autoMove = null;
        EndMarks();
        mergeView.ResetSelectBlock(SelectPos, refresh: true);
    }

    /// <param name="place">In the board's own space.</param>
    Vector2 ScreenPointOf(Vector3 place) => GlobalVars.cameraGame?.WorldToScreen(GameAreaOffset + place) is { } point ? new(point.X, point.Y) : default;
}
