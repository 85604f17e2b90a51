namespace Pebblewick;

/// <summary>Medals rise from their cell and fly to the card of the pass. They are counted already.</summary>
partial class UIMergeTop
{
    /// <summary>Flies the medals of a cell. When the bar has run, the pass opens for a new level, and for the first medal of a day.</summary>
    public void PlayCollectMedal(Position cell, Action? onComplete)
    {
        MergeLogic board = MergeLogic.Instance!;
        if (FindCard<UIBattlePassItem>(PassEntry) is not { } entry || board.GetMergeItem(cell) is not { } medal)
        {
            onComplete?.Invoke();
            return;
        }
        string icon = MergeDataManager.Instance!.GetItemIcon(medal.Id);
        Vector3 from = board.GetGridPos(cell.x, cell.y);
        m_landing++;
        MoveScroll(entry.Object.Rect, withAnim: true, () =>
        {
            if (transform.Destroyed)
                return;
            AgileManager.Mode1Agile flight = FlyWithTail("CollectElement_Before", icon).SetStartPos(from);
            flight.SetTimeScale(FlightPace).OnAllComplete(() => flight.HangOn().GoOn("CollectElement_Fly").MoveFromTo(from, entry.Target.Position).SetTimeScale(FlightPace).Sound("sound_bpcollect").OnAllComplete(() =>
            {
                onComplete?.Invoke();
                if (transform.Alive())
                    LandMedal(entry);
            }).Play()).Play();
        });
    }

    void LandMedal(UIBattlePassItem entry)
    {
        AgileManager.Mode2("BpCollect", entry.Target.Object).Play();
        PlayEffect("Effect_Plane_Collect", entry.Target);
        entry.PlayProgress(() =>
        {
            m_landing--;
            m_entries.Refresh();
            if (Windows.CurrentPop == null && !MergeBoard.InTutorial && BattlePassManager.Instance!.NeedPopTipWindow())
                Windows.Pop<UIBattlePass>();
        });
    }
}
