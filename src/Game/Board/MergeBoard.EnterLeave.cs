using static Pebblewick.EventStateManager;

namespace Pebblewick;

/// <summary>Going from the map to the board and back.</summary>
partial class MergeBoard
{
    /// <summary>The board is open, and not the map.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The board comes or goes. Until it has, it can't turn back.</summary>
    public bool IsMoving { get; private set; }

    bool CanMove => !IsMoving && HudManager.Instance is not { IsPlaying: true };

    public void ShowMergeArea()
    {
        if (IsPlaying || !CanMove)
            return;
        BeginEvent(EventType.MergePlaying);
        IsMoving = IsPlaying = true;
        SetSelectPos(Position.UnAvailablePos, hideFrame: true);
        OnEnter();
        GameMapLogic.Instance?.mapView?.HideMapView(() => mergeView.CoversMap);
        mergeView.ShowView(() =>
        {
            IsMoving = false;
            OnEntered();
        });
    }

    /// <param name="onComplete">Not called when the board can't close now.</param>
    public void HideMergeArea(bool showHud, Action? onComplete)
    {
        if (!IsPlaying || !CanMove)
            return;
        EndPlay();
        IsMoving = true;
        mergeView.HideView(showHud, () =>
        {
            IsMoving = false;
            onComplete?.Invoke();
        });
    }

    /// <summary>Before the board is seen, and when it stands.</summary>
    protected virtual void OnEnter() { }

    protected virtual void OnEntered() { }

    /// <summary>From now on the player is on the map again.</summary>
    protected virtual void EndPlay()
    {
        LetGo();
        EndAutoMove();
        m_locks.Clear();
        IsPlaying = false;
        if (HasEvent(EventType.MergePlaying))   // developers open all locks now and then
            EndEvent(EventType.MergePlaying);
        GameMapLogic.Instance?.mapView?.ShowMapView();
    }
}
