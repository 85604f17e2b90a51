/*
 * Keeps one bar's copy of an Entry in step with its feature. EntryBar calls Refresh about once a
 * second; that runs Draw through Neighbours.Run, and Draw asks the entry's delegates, makes the
 * object when it is first to be shown, and passes the answers on to its children. Afterwards the
 * object is only hidden and shown again. A template need not have all the children, so each use of
 * one checks for null.
 */
namespace Pebblewick;

/// <summary>The button of an <see cref="Entry"/> on one bar.</summary>
sealed class EntryButton
{
    readonly Entry m_entry;
    readonly Transform m_parent;
    readonly Action<Button, Action> m_listen;
    readonly Action m_draw;   // made once, since it runs all the time
    [Child("RedDot")] SceneObject? m_redDot = null;
    [Child("RedDotCount")] Label? m_reminders = null;
    [Child("Time")] SceneObject? m_time = null;
    [Child("TimeText")] Label? m_timeText = null;
    [Child("Icon")] Image? m_icon = null;
    [Child("Progress")] Slider? m_progress = null;
    [Child("Mark")] Label? m_mark = null;
    [Child("Tip")] SceneObject? m_tip = null;
    [Child("TipText")] Label? m_tipText = null;
    int m_reminderCount;

    public EntryButton(Entry entry, Transform parent, Action<Button, Action> listen) =>
        (m_entry, m_parent, m_listen, m_draw) = (entry, parent, listen, Draw);

    public string Template => m_entry.Template;
    public Entry.Seat Seat => m_entry.SitsAt;

    /// <summary>Null until it was first shown.</summary>
    public SceneObject? Object { get; private set; }

    /// <returns>Whether it has come or gone.</returns>
    public bool Refresh()
    {
        bool wasShown = Object is { ActiveSelf: true };
        // When Run returns false the button is hidden, and Refresh reports that it has gone if it
        // stood there before.
        if (!Neighbours.Run(m_entry.Template, m_draw))
            Object?.SetActive(false);
        return wasShown != Object is { ActiveSelf: true };
    }

    void Draw()
    {
        // The template is looked for only until the object exists; later looks depend on IsShown
        // alone.
        bool isShown = m_entry.IsShown() && (Object != null || GameBundleManager.GetAsset<Template>(m_entry.Template) != null);   // its bundle may be on its way
        if (isShown && Object == null)
            Create();
        Object?.SetActive(isShown);
        if (!isShown)
            return;
        if (m_entry.Icon != null)
            m_icon?.SetSprite(m_entry.Icon());
        if (m_entry.Progress != null && m_progress != null)
            m_progress.Value = m_entry.Progress();
        if (m_entry.Mark != null && m_mark != null)
            m_mark.Text = m_entry.Mark();
        ShowTip(m_entry.Tip?.Invoke() ?? "");
        ShowTime(m_entry.Time?.Invoke() ?? "");
        ShowReminders(m_entry.Reminders?.Invoke() ?? 0);
        m_entry.Draw?.Invoke(Object!);
    }

    void Create()
    {
        SceneObject made = GameApp.Instance!.CurentState!.Pool.CreateTemplate(m_entry.Template, m_parent, SceneObjectPool.CacheLevel.NoRelease)
            ?? throw new InvalidOperationException($"There is no template {m_entry.Template}.");
        m_listen(made.Get<Button>() ?? throw new InvalidOperationException($"{m_entry.Template} is no button."), m_entry.Open);
        Children.Bind(this, made);
        if (m_entry.Name.Length > 0)
            made.Name = m_entry.Name;
        // ShowReminders does nothing while the count equals m_reminderCount, which starts at 0, so
        // without this an entry with 0 reminders would keep the dot as the template has it.
        m_redDot?.SetActive(false);
        // Set last, so that a throw in a step above leaves Object null and the next Refresh makes
        // the button anew.
        Object = made;
    }

    void ShowTime(string text)
    {
        m_time?.SetActive(text.Length > 0);
        if (m_timeText != null)
            m_timeText.Text = text;
    }

    void ShowTip(string text)
    {
        m_tip?.SetActive(text.Length > 0);
        if (m_tipText != null)
            m_tipText.Text = text;
    }

    void ShowReminders(int count)
    {
        if (count == m_reminderCount)
            return;
        m_reminderCount = count;
        m_redDot?.SetActive(count > 0);
        if (m_reminders != null)
            m_reminders.Text = Badge.TextOf(count);
    }
}
