namespace Pebblewick;

/// <summary>Fingers that show what to do, again and again. They follow what they point at.</summary>
partial class UIFtue
{
    const string Drag = "FingerDrag";

    /// <summary>Seconds before a finger begins to tap, so that one that is only passed by isn't seen.</summary>
    const float ClickDelay = .5f;

    [Child("FingerClick")] readonly SceneObject fingerClick = null!;
    [Child("FingerDoubleClick")] readonly SceneObject fingerDoubleClick = null!;
    SceneObject? m_dragFinger;

    /// <summary>Where the fingers point on the screen; an answer may be missing for a while.</summary>
    Func<Vector2?>? m_fingerFrom, m_fingerTo, m_clickAt;

    SceneObject? m_clickFinger;
    Vector2 m_clickOffset;
    float m_clickStart;

    /// <summary>The one finger taps, or the other drags.</summary>
    bool m_isTapping, m_isDragging;

    /// <summary>What the finger taps, for who does as he is told.</summary>
    public Vector2? ClickPoint => m_clickAt?.Invoke();

    /// <summary>From where to where the finger drags.</summary>
    public (Vector2 From, Vector2 To)? DragPoints => (m_fingerFrom?.Invoke(), m_fingerTo?.Invoke()) is ({ } from, { } to) ? (from, to) : null;

    public void PlayDragFinger(Position from, Position to) => PlayDragFinger(() => ScreenOf(from), () => ScreenOf(to));

    void PlayDragFinger(Func<Vector2?> from, Func<Vector2?> to)
    {
        StopDrag();
        (m_fingerFrom, m_fingerTo) = (from, to);
    }

    public void PlayClickFinger(Position from, bool doubleClick) => PlayClickFinger(() => ScreenOf(from), default, doubleClick);

    /// <param name="id">Of an item on the board.</param>
    public void PlayClickFinger(int id, bool doubleClick)
    {
        if (MergeLogic.Instance?.GetMergeBlock([id]) is [var cell, ..])
            PlayClickFinger(cell, doubleClick);
    }

    /// <param name="fromTrans">Anything that is seen, also on the map.</param>
    public void PlayClickFinger(Transform fromTrans, Vector2 offset, bool doubleClick) =>
        PlayClickFinger(() => fromTrans.Alive() && fromTrans.Object.ActiveInHierarchy ? Aim.PointOf(fromTrans.Object) : null, offset, doubleClick);

    void PlayClickFinger(Func<Vector2?> at, Vector2 offset, bool doubleClick)
    {
        fingerClick.SetActive(false);
        fingerDoubleClick.SetActive(false);
        m_clickFinger = doubleClick ? fingerDoubleClick : fingerClick;
        (m_clickAt, m_clickOffset, m_clickStart, m_isTapping) = (at, offset, Time.Now + ClickDelay, false);
    }

    public void HideFinger()
    {
        StopDrag();
        (m_clickAt, m_isTapping) = (null, false);
        fingerClick.SetActive(false);
        fingerDoubleClick.SetActive(false);
    }

    void StopDrag()
    {
        m_dragFinger?.SetActive(false);   // its flight returns it to the pool in the end
        (m_dragFinger, m_fingerFrom, m_fingerTo, m_isDragging) = (null, null, null, false);
    }

    static Vector2? ScreenOf(Position cell)
    {
        if (!cell.IsAvailable() || MergeLogic.Instance is not { IsPlaying: true } board || GlobalVars.cameraGame is not { } camera)
            return null;
        Vector3 point = camera.WorldToScreen(board.GetGridPos(cell.x, cell.y));
        return new(point.X, point.Y);
    }

    void UpdateFingers()
    {
        if (!m_isDragging && DragPoints is (var from, var to))
            PlayDrag(from, to);
        if (m_clickFinger == null || ClickPoint is not { } at || Time.Now < m_clickStart)
            return;
        RectTransform finger = m_clickFinger.Rect;
        finger.LocalPosition = new(((RectTransform)finger.Parent!).FromScreen(at) + m_clickOffset, 0);
        if (!m_isTapping)
            PlayTap(m_clickFinger);
    }

    void PlayDrag(Vector2 from, Vector2 to)
    {
        if (SceneObjectPool.Current.CreateTemplate(Drag, null, SceneObjectPool.CacheLevel.NoRelease, logError: true) is not { } finger)
            return;
        (m_dragFinger, m_isDragging) = (finger, true);
        AgileManager.Mode1("FtueFingerMove").Object(finger).MoveFromToByScreen(from, to).OnAllComplete(() =>
        {
            if (m_dragFinger == finger)
                (m_dragFinger, m_isDragging) = (null, false);
        }).Play();
    }

    void PlayTap(SceneObject finger)
    {
        m_isTapping = true;
        finger.SetActive(true);
        ClipPlayer clips = finger.Get<ClipPlayer>()!;
        clips.Stop();
        clips.Play();
        AgileManager.Mode2("FtueFingerOnceClick", finger).EnableRepeat().OnAllComplete(() =>
        {
            if (finger == m_clickFinger)
                m_isTapping = false;
        }).Play();
    }
}
