namespace Pebblewick;

/// <summary>Going from the map to the board and back.</summary>
partial class MergeLogic
{
    bool m_playingAnim;

    /// <summary>The board comes or goes. Until it has, it can't turn back.</summary>
    public bool IsMoving => m_playingAnim;

    public void ShowMergeArea()
    {
        if (HudManager.Instance is { IsPlaying: true } || m_playingAnim || IsPlaying)
            return;
        if (!EventStateManager.HasEvent(EventStateManager.EventType.MergePlaying))
            EventStateManager.BeginEvent(EventStateManager.EventType.MergePlaying);
        m_playingAnim = IsPlaying = true;
        SetSelectPos(Position.UnAvailablePos, hideFrame: true);
        mergeView.TrySortItem();
        OnItemCountChange();
        GameMapLogic.Instance?.mapView?.HideMapView(MergeViewNormal.UIMergeSkin.CoverSeconds);
        mergeView.ShowView(() =>
        {
            m_playingAnim = false;
            OnItemCountChange();
            HotAirBalloonManager.Instance?.RebackBalloon();
        });
    }

    /// <param name="onComplete">Not called when the board can't close now.</param>
    public void HideMergeArea(bool showHud, Action? onComplete)
    {
        if (HudManager.Instance is { IsPlaying: true } || m_playingAnim || !IsPlaying)
            return;
        if (EventStateManager.HasEvent(EventStateManager.EventType.MergePlaying))
            EventStateManager.EndEvent(EventStateManager.EventType.MergePlaying);
        (IsPlaying, m_playingAnim) = (false, true);
        GameMapLogic.Instance?.mapView?.ShowMapView();
        mergeView.HideView(showHud, () =>
        {
            m_playingAnim = false;
            onComplete?.Invoke();
        });
    }

    /// <summary>A tutorial that is broken off begins anew, and needs the board as it was.</summary>
    public void SaveUserData()
    {
        if (!InTutorial)
            UserMergeData.SaveUserData(userMergeData);
    }
}
