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

    bool m_rootPlays;

    /// <summary>Everything that the last play began has ended. That may be inside the call.</summary>
    [NotCopied] public Action? OnWindowPlayOver;

    /// <param name="onRootOver">Told whenever the root's own preset has ended.</param>
    internal void BindWindow(Action onRootOver)
    {
        m_onRootOver = onRootOver;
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

    /// <summary>Begins all motion of a moment. What is missing, broken or without an end is not waited for.</summary>
    public void Play(UIWindowAnimationType type)
    {
        m_windowData ??= AgileDB.Instance?.GetWindowSchema(id);
        (m_playing, m_rootPlays) = (1, false);   // the one is this call, so that nothing ends before all has begun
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
            PlayRoot(main!);
        for (int i = 0; i < subs?.Count; i++)
        {
            UIWindowSchema.SubSchema sub = subs[i];
            if (!m_agiles.TryGetValue(sub.objectId, out UIAgileObject? agile))
            {
                GameDebug.LogError(nameof(UIWindowAnimation), $"{Object.Name} lose agile {sub.agile} objectId:{sub.objectId}");
                subs.RemoveAt(i--);   // schemas are shared: one log line is enough for all windows
            }
            else if (agile.Object.ActiveInHierarchy)
                PlaySub(agile, sub.agile);
        }
    }

    void PlayRoot(string preset)
    {
        Finish(this);
        m_playing++;
        m_rootPlays = true;
        int number = m_playNumber;
        OnAllComplete(() =>
        {
            if (number == m_playNumber)
                m_onRootOver?.Invoke();
        });
        if (!Begin(this, preset))
            EndRoot();
    }

    void PlaySub(UIAgileObject agile, string preset)
    {
        Finish(agile);
        m_playing++;
        int number = m_playNumber;
        bool plays = true;
        agile.OnAllComplete(End);
        if (!Begin(agile, preset))
            End();

        void End()
        {
            if (plays && number == m_playNumber)
                CountEnd();
            plays = false;
        }
    }

    protected override void OnComplete()
    {
        base.OnComplete();
        EndRoot();
    }

    void EndRoot()
    {
        if (!m_rootPlays)
            return;
        m_rootPlays = false;
        CountEnd();
    }

    void CountEnd()
    {
        if (--m_playing == 0)
            OnWindowPlayOver?.Invoke();
    }

    /// <summary>A window may be hidden while it still comes, or the other way round.</summary>
    static void Finish(UIAgileObject agile)
    {
        if (agile.State == AnimState.Playing)
            agile.Stop(execComplete: true);
    }

    /// <summary>Whether the preset will come to an end that it tells.</summary>
    static bool Begin(UIAgileObject agile, string preset)
    {
        try
        {
            agile.Play(preset);
            return agile.State == AnimState.Playing;
        }
        catch (Exception error)
        {
            GameDebug.LogError(nameof(UIWindowAnimation), $"{preset}: {error}");
            return false;
        }
    }
}
