namespace Pebblewick;

/// <summary>Medals fly from the board to the button of the pass.</summary>
partial class UIMergeTop
{
    /// <summary>The name of that button.</summary>
    public const string PassEntry = "PassEntry";

    /// <summary>A new level of the pass shows itself when they have arrived.</summary>
    public void PlayCollectMedal(Position cell, Action? onComplete)
    {
        MergeLogic board = MergeLogic.Instance!;
        if (m_entries.Find(PassEntry) is not { } entry || board.GetMergeItem(cell) is not { } medal)
        {
            onComplete?.Invoke();
            return;
        }
        string icon = MergeDataManager.Instance!.GetItemIcon(medal.Id);
        Vector3 from = board.GetGridPos(cell.x, cell.y);
        MoveScroll(entry.Rect, withAnim: true, () =>
        {
            if (entry.Destroyed)
                return;
            FlyToButton(AgileManager.Mode1("CollectElement").Image(icon).MoveFromTo(from, entry.Transform.Position).SetTimeScale(FlightPace).Sound("sound_battlepass_progress"), () =>
            {
                if (entry.Alive())
                    AgileManager.Mode2("BpCollect", entry).Play();
                m_entries.Refresh();
                onComplete?.Invoke();
                if (BattlePassManager.Instance is { waittingPlayLevelUpEffect: true } pass && pass.NeedPopTipWindow() && MapPopManager.IsScreenFree())
                    Windows.Pop<UIBattlePass>();
            });
        });
    }
}
