namespace Pebblewick;

public enum UIWindowAnimationType { Show, Hide, Idle, Click, Customer }

/// <summary>
/// Moves a window when it comes, stands and goes: a preset for its root and one for each of its parts that a schema names. Its
/// <see cref="UIAgileObject.id"/> is that of the schema. Every window has one on its root.
/// </summary>
public sealed class UIWindowAnimation : UIAgileObject
{
    /// <summary>The schema of all windows that have none of their own.</summary>
    public static string DefaultAnimation = "";

    /// <summary>Keeps the window in sight when it is hidden.</summary>
    public bool IsTestMode;

    public bool UseDefaultAnimation;

    readonly Dictionary<string, UIAgileObject> m_agiles = [];
    UIWindowSchema? m_windowData;
    Action? m_onRootOver;

    /// <summary>How much of the last play has not ended, and its number: ends of earlier plays don't count for it.</summary>
    int m_playing, m_playNumber;

    /// <summary>Everything that the last play began has ended. That may be inside the call.</summary>
    [NotCopied] public Action? OnWindowPlayOver;

    /// <param name="onRootOver">Told whenever the root's own preset has ended.</param>
    internal void BindWindow(Action onRootOver)
    {
        m_onRootOver = onRootOver;
        fixOriginal = true;   // however the last motion left it
        if (UseDefaultAnimation)
            id = DefaultAnimation;
        List<UIAgileObject> agiles = [];
        Object.All(agiles);
        foreach (UIAgileObject agile in agiles)
        {
            if (!string.IsNullOrWhiteSpace(agile.id))
                m_agiles.Add(agile.id, agile);
        }
    }

    /// <summary>Lets the window stand as its template has it, without motion.</summary>
    internal void Stand()
    {
        m_playNumber++;
        Stop();
        ResetToOriginalValue();
    }

    /// <summary>Begins all motion of a moment. What is missing or has no end is not waited for.</summary>
    public void Play(UIWindowAnimationType type)
    {
        m_windowData ??= AgileDB.Instance?.GetWindowSchema(id);
        m_playing = 1;   // this call, so that nothing ends before all has begun
        m_playNumber++;
        switch (type)
        {
            case UIWindowAnimationType.Show: Play(m_windowData?.Show, m_windowData?.ShowSubs); break;
            case UIWindowAnimationType.Hide: Play(m_windowData?.Hide, m_windowData?.HideSubs); break;
            case UIWindowAnimationType.Idle: Play(m_windowData?.Idle, m_windowData?.IdleSubs); break;
        }
        CountEnd();
    }

    void Play(string? main, List<UIWindowSchema.SubSchema>? subs)
    {
        if (AgileDB.Instance?.Contains(main) == true)
            Play(this, main!, m_onRootOver);
        for (int i = 0; i < subs?.Count; i++)
        {
            UIWindowSchema.SubSchema sub = subs[i];
            if (!m_agiles.TryGetValue(sub.objectId, out UIAgileObject? agile))
            {
                GameDebug.LogError(nameof(UIWindowAnimation), $"{Object.Name} lose agile {sub.agile} objectId:{sub.objectId}");
                subs.RemoveAt(i--);   // schemas are shared: one log line is enough for all windows
            }
            else if (agile.Object.ActiveInHierarchy && sub.agile.Length > 0)
                Play(agile, sub.agile, null);
        }
    }

    /// <summary>Takes the place of what still plays: a window may be hidden while it comes, or come back while it goes.</summary>
    void Play(UIAgileObject agile, string preset, Action? onOver)
    {
        int number = m_playNumber;
        m_playing++;
        agile.EnableRepeat().OnAllComplete(() =>
        {
            if (number == m_playNumber)
                CountEnd();
            if (number == m_playNumber)
                onOver?.Invoke();
        }).Play(preset);
    }

    void CountEnd()
    {
        if (--m_playing == 0)
            OnWindowPlayOver?.Invoke();
    }
}
