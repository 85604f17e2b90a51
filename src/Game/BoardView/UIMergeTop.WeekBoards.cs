namespace Pebblewick;

/// <summary>Steps of the week challenge that are done are shown over the orders. The player has their rewards already.</summary>
partial class UIMergeTop
{
    UIWeekBoards? m_weekBoards;

    /// <summary>Shows a step as soon as no order is being served, which the boards would cover.</summary>
    /// <param name="onAllComplete">Called once, also when the board goes before.</param>
    public void OnFinishDayChallenge(WeekChallengeManager.DoneStep step, Action onAllComplete) =>
        Timer.AddDelayFunc(() => m_deliveries.Count == 0 && m_vanishing == 0 || !Activite, () =>
        {
            if (Activite)
                MoveScroll(0, withAnim: true, () => ShowWeek(step, onAllComplete));
            else
                ShowWeek(step, onAllComplete);
        });

    void ShowWeek(WeekChallengeManager.DoneStep step, Action onAllComplete)
    {
        if (!Activite || m_entries.Find(WeekEntry) is not { } entry)
        {
            Windows.Find<UIResPanel>()?.RefreshAll();   // what was to be told is in the counters without a word
            onAllComplete();
            return;
        }
        m_entries.Refresh();
        m_weekBoards ??= MakePart<UIWeekBoards>(GameApp.Instance!.CurentState!.Pool.CreateTemplate(nameof(UIWeekBoards), transform, SceneObjectPool.CacheLevel.NoRelease)!);
        m_weekBoards.Show(step, entry, onAllComplete);
    }
}
