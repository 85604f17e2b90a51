/*
 * Runs effects through two lists: those whose delay still runs wait in one, and begun or
 * force-recovered ones stand in the other until their pooled copy goes back. An effect enters them
 * itself, through Play, Begin and ForceRecovery. Each Update starts what is due, moves followers,
 * runs callbacks and then collects what is over, so an effect that a callback force-recovers goes
 * back in the same tick. Callbacks are kept apart and know only a time, not their effect.
 */
namespace Pebblewick;

/// <summary>Plays pooled effects by name, and calls back when they are over.</summary>
public sealed class EffectManager
{
    /// <summary>An action for a time of the game clock, unless the condition then says no.</summary>
    public readonly record struct EffectCallback(float ExecTime, Action Callback, Func<bool>? Condition = null);

    const float SweepInterval = .2f;

    readonly List<EffectBase> m_current = [], m_waiting = [], m_over = [];
    readonly List<EffectCallback> m_callbacks = [];
    readonly Queue<Action> m_due = [];
    float m_lastSweep;

    public EffectManager()
    {
        if (Instance != null)
            throw new InvalidOperationException("重复的单例!");
        Instance = this;
    }

    public static EffectManager? Instance { get; private set; }

    static SceneObjectPool Pool => SceneObjectPool.Current;

    /// <summary>An effect that is ready to be placed and played.</summary>
    /// <param name="name">The name of its template.</param>
    public T CreateEffect<T>(string name) where T : EffectBase, new()
    {
        // Without a copy the effect is still returned, so callers can chain setters and Play
        // without a null check.
        var effect = new T();
        if (name.Length == 0)
            GameDebug.LogError(nameof(EffectManager), "Particle name is empty");
        else if (Pool.CreateTemplate(name, null, SceneObjectPool.CacheLevel.NoRelease, logError: true) is { } copy)
            effect.InitEffect(copy);
        return effect;
    }

    public void AddCallback(EffectCallback callback) => m_callbacks.Add(callback);

    internal void AddWaiting(EffectBase effect) => m_waiting.Add(effect);

    internal void AddCurrent(EffectBase effect)
    {
        // An effect can come twice, for instance when it is force-recovered while it plays.
        if (!m_current.Contains(effect))
            m_current.Add(effect);
    }

    /// <summary>For every frame; more often does no harm.</summary>
    public void Update()
    {
        BeginWaiting();
        foreach (EffectBase effect in m_current)
            effect.SyncPosition();
        CallBack();
        Recover();
    }

    /// <summary>Ends all effects at once, without their callbacks.</summary>
    public void RecoveryEffect()
    {
        m_callbacks.Clear();
        // An effect force-recovered during its delay is in both lists; its second Release gives
        // null, so its copy is pooled once.
        m_over.AddRange(m_waiting);
        m_over.AddRange(m_current);
        m_waiting.Clear();
        ReturnOver();
    }

    void BeginWaiting()
    {
        for (int i = 0; i < m_waiting.Count;)
        {
            EffectBase effect = m_waiting[i];
            if (!effect.IsForceRecovery && effect.StartTime >= Time.Now)
            {
                i++;
                continue;
            }
            // The next effect moves into this index, so i stays.
            m_waiting.RemoveAt(i);
            if (!effect.IsForceRecovery)
                effect.Begin();
        }
    }

    void CallBack()
    {
        for (int i = 0; i < m_callbacks.Count;)
        {
            EffectCallback callback = m_callbacks[i];
            if (Time.Now < callback.ExecTime)
            {
                i++;
                continue;
            }
            m_callbacks.RemoveAt(i);
            // A missing condition gives null, which also lets the action run.
            if (callback.Condition?.Invoke() != false)
                m_due.Enqueue(callback.Callback);
        }
        // Actions run only after the loop, since they may add callbacks or clear the list.
        while (m_due.TryDequeue(out Action? action))
            Listeners.Tell(action, nameof(EffectManager));
    }

    void Recover()
    {
        // With a last sweep at 10.0, CanRecovery isn't asked at 10.1 but is at 10.25; forced ones
        // don't wait for it.
        bool sweep = Time.Now - m_lastSweep > SweepInterval;
        if (sweep)
            m_lastSweep = Time.Now;
        foreach (EffectBase effect in m_current)
        {
            if (effect.IsForceRecovery || sweep && effect.CanRecovery())
                m_over.Add(effect);
        }
        ReturnOver();
    }

    void ReturnOver()
    {
        foreach (EffectBase effect in m_over)
        {
            m_current.Remove(effect);
            if (effect.Release() is { Destroyed: false } copy)
                Pool.BackToPool(copy, SceneObjectPool.BackPoolMode.Hide);
        }
        m_over.Clear();
    }
}
