namespace Pebblewick.Engine;

/// <summary>
/// A change over time. It is built standing still and reads its start values when it really begins, after its delay.
/// When its target is destroyed it completes in the next frame, so that nothing waits for ever.
/// </summary>
public sealed partial class Tween
{
    enum State { Standing, Playing, Complete, Killed }

    readonly Component? m_target;
    readonly float m_seconds;
    readonly Action? m_begin;
    readonly Action<float> m_show;

    State m_state;
    float m_time, m_delay;
    int m_times = 1, m_playedIn;
    bool m_yoyo, m_begun, m_broken;
    Ease m_ease;
    Curve? m_curve;
    Action? m_onStart, m_onUpdate, m_onComplete;
    TaskCompletionSource<bool>? m_ended;

    /// <param name="target">Ends the tween when it is destroyed.</param>
    /// <param name="begin">Reads the start values.</param>
    /// <param name="show">Shows a share of the way.</param>
    Tween(Component? target, float seconds, Action? begin, Action<float> show, Ease ease = Engine.Ease.OutQuad) =>
        (m_target, m_seconds, m_begin, m_show, m_ease) = (target, seconds, begin, show, ease);

    /// <summary>True also while the tween waits for its delay.</summary>
    public bool IsPlaying => m_state == State.Playing;

    public bool IsComplete => m_state == State.Complete;

    /// <summary>Ends with the tween: with true when it was completed, with false when it was killed on the way.</summary>
    public Task<bool> Ended
    {
        get
        {
            m_ended ??= new();
            TellEnd();
            return m_ended.Task;
        }
    }

    public Tween Delay(float seconds)
    {
        m_delay = seconds;
        return this;
    }

    /// <param name="times">-1 for ever.</param>
    /// <param name="yoyo">Every other run goes back.</param>
    public Tween Loops(int times, bool yoyo = false)
    {
        (m_times, m_yoyo) = (times < 0 ? -1 : Math.Max(1, times), yoyo);
        return this;
    }

    public Tween Ease(Ease ease)
    {
        (m_ease, m_curve) = (ease, null);
        return this;
    }

    /// <param name="curve">The share of the way by the share of the time.</param>
    public Tween Ease(Curve curve)
    {
        m_curve = curve;
        return this;
    }

    /// <summary>Calls the action after the delay, when the start values have been read.</summary>
    public Tween OnStart(Action action)
    {
        m_onStart += action;
        return this;
    }

    /// <summary>Calls the action after each change.</summary>
    public Tween OnUpdate(Action action)
    {
        m_onUpdate += action;
        return this;
    }

    public Tween OnComplete(Action action)
    {
        m_onComplete += action;
        return this;
    }

    /// <summary>Starts it; one that has ended stays as it is.</summary>
    public Tween Play()
    {
        if (m_state != State.Standing)
            return this;
        (m_state, m_playedIn) = (State.Playing, Time.Frame);
        Host.Current.Tweens.Add(this);
        return this;
    }

    /// <param name="complete">Jumps to the end and runs the completion inside this call; otherwise it stops where it is, silently.</param>
    public void Kill(bool complete = false)
    {
        if (m_state is State.Complete or State.Killed)
            return;
        if (!complete)
        {
            m_state = State.Killed;
            TellEnd();
            return;
        }
        m_state = State.Playing;
        if (IsGone || Begin())
            Finish();
    }

    /// <summary>Ends it where it is, and runs the completion.</summary>
    public void Cut()
    {
        if (m_state is State.Complete or State.Killed)
            return;
        m_state = State.Complete;
        Run(m_onComplete);
        TellEnd();
    }

    bool IsGone => m_parts != null ? Array.TrueForAll(m_parts, static part => part.IsGone) : m_target is { Destroyed: true };

    internal void Update()
    {
        if (IsPlaying)
            GoTo(m_playedIn == Time.Frame ? 0 : m_time + Time.Delta);
    }

    /// <summary>Shows the moment this long after the start, hooks included.</summary>
    void GoTo(float time)
    {
        m_time = time;
        if (IsGone)
        {
            Finish();
            return;
        }
        float run = time - m_delay;
        if (run < 0 || !Begin())
            return;
        if (m_seconds <= 0 || (m_times > 0 && run >= m_seconds * m_times))
        {
            Finish();
            return;
        }
        float runs = run / m_seconds;
        int before = (int)runs;
        Show(m_yoyo && before % 2 == 1 ? 1 - (runs - before) : runs - before);
        if (m_times < 0 && before >= 2)
            m_time -= m_seconds * (before - before % 2);   // small numbers stay exact
    }

    /// <summary>Reads the start values, once. False when a hook has ended the tween.</summary>
    bool Begin()
    {
        if (m_begun)
            return true;
        m_begun = true;
        Run(m_begin);
        Run(m_onStart);
        return IsPlaying;
    }

    void Finish()
    {
        if (!IsGone)
            Show(m_yoyo && m_times % 2 != 1 ? 0 : 1);
        if (IsPlaying)
            Cut();
    }

    /// <summary>Shows the change after a share of its time. One that fails does so once and still ends in time.</summary>
    void Show(float share)
    {
        if (m_broken)
            return;
        try
        {
            m_show(m_curve?.At(share) ?? m_ease.At(share));
            m_onUpdate?.Invoke();
        }
        catch (Exception error)
        {
            m_broken = true;
            Log.Error(Where, error);
        }
    }

    void Run(Action? hook) => Listeners.Tell(hook, Where);

    string Where => $"Tween of \"{m_target?.Object.Name}\"";

    void TellEnd()
    {
        if (m_state is State.Complete or State.Killed)
            m_ended?.TrySetResult(IsComplete);
    }
}
