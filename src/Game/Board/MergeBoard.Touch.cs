namespace Pebblewick;

/// <summary>What fingers do on a board, up to where its rules begin.</summary>
partial class MergeBoard
{
    /// <summary>Seconds between the beginnings of two touches that are a double tap.</summary>
    const double DoubleTapPause = 1;

    double m_lastClickTime = double.NegativeInfinity;

    /// <summary>The locks, one for each show that a touch would disturb.</summary>
    readonly HashSet<object> m_locks = [];

    /// <summary>The cell at which the touch began; none when the touch doesn't count.</summary>
    protected Position TouchBeginPos { get; set; } = Position.UnAvailablePos;

    protected bool IsDoubleTap { get; private set; }

    /// <summary>An item follows a finger. The game isn't saved meanwhile.</summary>
    public bool IsDragging { get; private set; }

    /// <summary>The touch has left its place.</summary>
    public bool Draged { get; private set; }

    /// <summary>Whether fingers do anything here now.</summary>
    public bool TakesTouches => IsPlaying && Windows.CurrentPop == null && m_locks.Count == 0;

    /// <summary>A finger comes down on a cell, or beside all of them.</summary>
    protected abstract void BeginTouch(Position cell);

    /// <summary>Begins to drag the item of the touched cell, unless that can't be now.</summary>
    protected abstract bool BeginDrag(MergeItem item);

    protected virtual void OnDrag(MergeItem item, Finger finger) { }

    /// <summary>The item is let go, if there was one.</summary>
    protected abstract void OnDragEnd();

    /// <summary>A touch that began on a cell ends, maybe on another one.</summary>
    protected abstract void EndTouch(Finger finger);

    protected void BeginTouches()
    {
        TouchEventManager.OnTouchBegin += OnTouchBegin;
        TouchEventManager.OnTouchMove += OnTouchMove;
        TouchEventManager.OnTouchEnd += OnTouchEnd;
    }

    protected void EndTouches()
    {
        TouchEventManager.OnTouchBegin -= OnTouchBegin;
        TouchEventManager.OnTouchMove -= OnTouchMove;
        TouchEventManager.OnTouchEnd -= OnTouchEnd;
    }

    /// <summary>Takes no touches until what is returned is called, or the board closes.</summary>
    public Action LockTouch()
    {
        LetGo();
        object show = new();
        m_locks.Add(show);
        return () => m_locks.Remove(show);
    }

    /// <summary>The cell at a point of the screen.</summary>
    public Position GetBlockByTouch(Vector2 screen) =>
        GlobalVars.cameraGame is { } camera ? BoardGrid.CellAt(camera.ScreenToWorld(new(screen, 0)) - GameAreaOffset) : Position.UnAvailablePos;

    public void OnTouchBegin(Finger finger)
    {
        if (finger.Index != GameMapUtils.FIRST_FINGER_INDEX)
            return;
        TouchBeginPos = Position.UnAvailablePos;
        if (!TakesTouches)
            return;
        Draged = false;
        if (!finger.OverUI)
            BeginTouch(GetBlockByTouch(finger.ScreenPosition));
        IsDoubleTap = Time.Real - m_lastClickTime <= DoubleTapPause;
        m_lastClickTime = Time.Real;
    }

    public void OnTouchMove(Finger finger)
    {
        if (finger.Index != GameMapUtils.FIRST_FINGER_INDEX || !TakesTouches)
            return;
        Draged = true;
        m_hold = HoldState.None;
        if (IsAutoMerging || GetMergeItem(TouchBeginPos) is not { IsFree: true } item)
            return;
        if (!IsDragging)
        {
            if (!BeginDrag(item))
                return;
            SetSelectPos(TouchBeginPos, hideFrame: true);
            IsDragging = true;
        }
        mergeView.MoveSelectBlock(TouchBeginPos, finger.ScreenPosition);
        OnDrag(item, finger);
    }

    public void OnTouchEnd(Finger finger)
    {
        if (finger.Index != GameMapUtils.FIRST_FINGER_INDEX)
            return;
        if (!TakesTouches)
        {
            LetGo();
            return;
        }
        bool hasProduced = m_hold == HoldState.Producing;
        EndDragAndHold();
        if (hasProduced)
            OnHoldEnd();
        else if (TouchBeginPos.IsAvailable())
            EndTouch(finger);
        TouchBeginPos = Position.UnAvailablePos;
    }

    /// <summary>Puts the item back that a finger holds, and ends all that lasts as long as a touch.</summary>
    public void LetGo()
    {
        if (IsDragging)
            mergeView.ResetSelectBlock(TouchBeginPos, refresh: true);
        EndDragAndHold();
        TouchBeginPos = Position.UnAvailablePos;
    }

    void EndDragAndHold()
    {
        (IsDragging, m_hold) = (false, HoldState.None);
        OnDragEnd();
    }

    protected static void PlaySelectSound(MergeItem item) =>
        GameAudioManager.PlaySound(item.giftLock ? "sound_taplockcrate" : item.rewardFromId > 0 ? "sound_tapbubble" : "sound_tapitem");
}
