namespace Pebblewick;

/// <summary>What a tutorial lets fingers do on the board.</summary>
partial class MergeBoard
{
    /// <summary>Seconds in which a second tap doesn't count, so that nobody taps past a step by mistake.</summary>
    const float TutorialPause = .2f;

    float m_lastTouchTime = -1;

    protected static bool InTutorial => FtueManager.Instance is { IsRunning: true };

    protected bool TutorialLetsBegin(Position cell)
    {
        switch (FtueManager.GetCurrentBehaviour())
        {
            case WaitingMerge step:
                return step.CanMove(cell);
            case DragItemToBag step:
                return step.CanMove(cell);
            case WaittingGenerate step:
                return step.CanClick(cell) && GetMergeItem(cell) != null;
            case WaitingDoubleClickItem step:
                return step.CanClick(cell) && GetMergeItem(cell) != null;
            case WaitingSelectMergeItem step:
                if (!step.CanClick(cell) || GetMergeItem(cell) is not { } item || !step.CanClick(item.Id))
                    return false;
                step.OnSelected();
                return true;
            case WaitingClick or WaitingPressContainer:
                return false;
            default:
                return true;
        }
    }

    protected static bool TutorialLetsDrag(Position cell) => FtueManager.GetCurrentBehaviour() switch
    {
        WaitingMerge step => step.CanMove(cell),
        DragItemToBag step => step.CanMove(cell),
        WaittingGenerate or WaitingDoubleClickItem or WaitingPressContainer => false,
        _ => true,
    };

    /// <summary>Puts a dragged item back when it may not be dropped there.</summary>
    protected bool TutorialLetsEnd(Finger finger, Position begin, Position target)
    {
        if (InTutorial)
        {
            if (m_lastTouchTime >= 0 && Time.Now - m_lastTouchTime < TutorialPause)
            {
                if (Draged)
                    mergeView.ResetSelectBlock(begin, refresh: true);
                return false;
            }
            m_lastTouchTime = Time.Now;
        }
        switch (FtueManager.GetCurrentBehaviour())
        {
            case WaitingMerge step when target == begin || !step.CanMerge(target):
            case DragItemToBag when !mergeView.IsInBagBtnArea(finger.ScreenPosition):
                PutBack(begin);
                return false;
            case WaittingGenerate step:
                return step.CanClick(target);
            case WaitingDoubleClickItem step:
                return step.CanClick(target);
            case WaitingPressContainer:
                return false;
            default:
                return true;
        }
    }
}
