namespace Pebblewick;

/// <summary>Steps of the week challenge that are done are shown over the orders, one after another. The player has their rewards already.</summary>
partial class UIMergeTop
{
    /// <summary>Seconds in which the orders make room, and come back.</summary>
    const float OrdersFadeSeconds = .17f;

    readonly Queue<WeekChallengeManager.DoneStep> m_doneSteps = [];
    UIWeekBoards? m_weekBoards;

    /// <summary>The list was asked to show its entry, beside which the boards stand.</summary>
    bool m_hasAskedForWeek;

    /// <summary>How much is seen of the orders.</summary>
    float m_ordersAlpha = 1;

    Tween? m_ordersFade;

    public void OnFinishDayChallenge(WeekChallengeManager.DoneStep step) => m_doneSteps.Enqueue(step);

    /// <summary>Waits until all that flies has landed, nothing lies over the orders, and the list has come to its start.</summary>
    void UpdateWeekBoards()
    {
        if (m_ordersAlpha < 1)
            FadeOrders();   // some of them may be new
        if (m_doneSteps.Count == 0 || m_weekBoards is { IsPlaying: true } || m_delivering > 0 || m_vanishing > 0 || m_landing > 0
            || Windows.CurrentPop != null || MapPopManager.IsAnythingFlying || Windows.IsActive<UIFtue>() || m_entries.Find(WeekEntry) is not { } entry)
            return;
        if (!m_hasAskedForWeek)
        {
            m_hasAskedForWeek = true;
            MoveScroll(0);
        }
        if (IsScrolling)
            return;
        m_hasAskedForWeek = false;
        m_weekBoards ??= MakePart<UIWeekBoards>(GameApp.Instance!.CurentState!.Pool.CreateTemplate(nameof(UIWeekBoards), transform, SceneObjectPool.CacheLevel.NoRelease)!);
        m_entries.Refresh();
        m_weekBoards.Show(m_doneSteps.Dequeue(), entry);
    }

    /// <summary>The board goes. What was still to be told is in the counters without a word.</summary>
    void DropWeekBoards()
    {
        if (m_doneSteps.Count == 0 && m_weekBoards is not { IsPlaying: true })
            return;
        m_doneSteps.Clear();
        m_hasAskedForWeek = false;
        m_weekBoards?.Stop();
        m_ordersFade?.Kill();
        m_ordersAlpha = 1;
        FadeOrders();
        Windows.Find<UIResPanel>()?.RefreshAll();
    }

    void ShowOrders(bool on, float delay = 0)
    {
        m_ordersFade?.Kill();
        m_ordersFade = Tween.Value(m_ordersAlpha, on ? 1 : 0, OrdersFadeSeconds, now =>
        {
            m_ordersAlpha = now;
            if (transform.Alive())
                FadeOrders();
        }).Delay(delay).Play();
    }

    /// <summary>Fades all that stands behind the entry of the week.</summary>
    void FadeOrders()
    {
        for (int i = 0; i < content.Count; i++)
        {
            if (Array.IndexOf(m_columns, content[i]) is >= 0 and <= (int)Entry.Seat.Week / ColumnHeight)
                continue;
            CanvasGroup group = content[i].Object.GetOrAdd<CanvasGroup>();
            (group.Alpha, group.BlocksFingers) = (m_ordersAlpha, m_ordersAlpha >= 1);
        }
    }
}
