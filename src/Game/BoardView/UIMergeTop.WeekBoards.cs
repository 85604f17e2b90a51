namespace Pebblewick;

/// <summary>Steps of the week challenge that are done are shown over the orders. The player has their rewards already.</summary>
partial class UIMergeTop
{
    UIWeekBoards? m_weekBoards;

    /// <param name="onAllComplete">Called once, also when the board goes before.</param>
    public void OnFinishDayChallenge(WeekChallengeManager.DoneStep step, Action onAllComplete) => MoveScroll(0, withAnim: true, () =>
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
    });
}
