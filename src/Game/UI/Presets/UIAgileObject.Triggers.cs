namespace Pebblewick;

/// <summary>Presets that play on other objects when this one begins or ends.</summary>
partial class UIAgileObject
{
    /// <param name="IsMain">Its target goes on with the groups that are left.</param>
    public readonly record struct TriggerItem(string Agile, SceneObject? TriggerTarget, bool IsMain);

    const int AtStart = 0, AtEnd = 1;

    /// <summary>Groups for the start and for the end of a play, which takes one of each.</summary>
    readonly Queue<List<TriggerItem>>[] m_triggers = [new(), new()];

    List<TriggerItem>? m_currentTrigger;
    Action<string>? m_onTriggerCallback;

    /// <summary>Opens a group that plays with the start of the preset.</summary>
    public UIAgileObject OpenStartTrigger() => Open(AtStart);

    /// <summary>Opens a group that plays when the preset is over.</summary>
    public UIAgileObject OpenEndTrigger() => Open(AtEnd);

    UIAgileObject Open(int moment)
    {
        m_triggers[moment].Enqueue(m_currentTrigger = []);
        return this;
    }

    public UIAgileObject SetTrigger(TriggerItem triggerItem)
    {
        if (m_currentTrigger == null)
            throw new InvalidOperationException("调用SetTrigger前,必须调用OpenStartTrigger() 或者 OpenEndTrigger()");
        m_currentTrigger.Add(triggerItem);
        return this;
    }

    void PlayTriggers(int moment)
    {
        if (!m_triggers[moment].TryDequeue(out List<TriggerItem>? group))
            return;
        foreach ((string agile, SceneObject? target, bool isMain) in group)
        {
            if (!target.Alive() || !target.ActiveInHierarchy)
                continue;
            if (isMain && m_triggers[moment].Count > 0)
                (target.GetOrAdd<UIAgileObject>().m_triggers[moment], m_triggers[moment]) = (m_triggers[moment], new());
            Trigger(target, agile);
        }
    }

    /// <summary>Plays the presets that a step itself names on its objects.</summary>
    void PlayTriggers(List<string> targets, List<string> agiles, int count)
    {
        for (int i = 0; i < count; i++)
        {
            if (SceneObject.FindActive(targets[i]) is { } target)
                Trigger(target, agiles[i]);
            else
                GameDebug.LogError(nameof(UIAgileObject), $"<color=green>{m_currentAgile?.Name}</color> could no found trigger object:<color=red>{targets[i]}</color>");
        }
    }

    /// <summary>Triggers may come faster than their presets play, and leave nothing behind.</summary>
    void Trigger(SceneObject target, string agile)
    {
        UIAgileObject player = target.GetOrAdd<UIAgileObject>().EnableRepeat().ResetOriginal();
        if (m_onTriggerCallback is { } told)
            player.OnTriggerComplete(told).OnAllComplete(() => told(agile));
        player.Play(agile);
    }
}
