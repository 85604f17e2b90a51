namespace Pebblewick;

/// <summary>Entry buttons that stand together. One is made when its feature first shows it.</summary>
/// <param name="entries">See <see cref="Features.Entries"/>.</param>
/// <param name="parent">Where new buttons stand until their bar places them.</param>
/// <param name="listen">Binds a button through the click gate of the bar.</param>
public sealed class EntryBar(IEnumerable<Entry> entries, Transform parent, Action<Button, Action> listen)
{
    /// <summary>Seconds between two looks, since the buttons show minutes and seconds.</summary>
    const float RefreshSeconds = 1;

    readonly EntryButton[] m_buttons = [.. entries.Select(entry => new EntryButton(entry, parent, listen))];
    double m_refreshTime;

    /// <summary>Looks once a second what there is to show.</summary>
    /// <returns>Whether a button came or went, so that the bar has to place them anew.</returns>
    public bool Update()
    {
        if (Time.Real < m_refreshTime)
            return false;
        m_refreshTime = Time.Real + RefreshSeconds;
        bool hasChanged = false;
        foreach (EntryButton button in m_buttons)
            hasChanged |= button.Refresh();
        if (hasChanged)
        {
            foreach (EntryButton button in m_buttons)
                button.Object?.Transform.SetAsLast();   // each was made when it was first shown
        }
        return hasChanged;
    }

    /// <summary>The next <see cref="Update"/> doesn't wait.</summary>
    public void Refresh() => m_refreshTime = 0;

    /// <summary>Whether a button of that template is in sight.</summary>
    public bool Shows(string template) => m_buttons.Any(button => button.Template == template && button.Object is { ActiveSelf: true });

    /// <summary>The button of an <see cref="Entry.Name"/>; null while it isn't shown.</summary>
    public SceneObject? Find(string name) => Array.Find(m_buttons, button => button.Object is { ActiveSelf: true } shown && shown.Name == name)?.Object;

    /// <summary>The buttons that are in sight, in their order.</summary>
    public IEnumerable<(Entry.Seat Seat, SceneObject Object)> Shown =>
        from button in m_buttons where button.Object is { ActiveSelf: true } select (button.Seat, button.Object!);
}
