namespace Pebblewick;

public enum UITweenType { Pos, Scale, Alpha, Rotate, Color }

/// <summary>
/// Plays an animation preset on its object: one step after another, and in each up to five kinds of motion at once. The setters hold
/// for the next play. Every play comes to an end that is told: what is missing or has nothing to show takes a frame, and switching
/// the object off completes the rest at once. A preset that ends in motion without end counts as over when that begins.
/// </summary>
public partial class UIAgileObject : Component
{
    /// <summary><see cref="Looping"/> is only motion without end; <see cref="Played"/> is also the state between two steps.</summary>
    public enum AnimState { None, Played, Playing, Prepare, Looping, Stoped }

    /// <summary>Plays in place of what is missing.</summary>
    static readonly AgileData s_nothing = new();

    static readonly HashSet<UIAgileObject> s_playing = [];

    /// <summary>The name by which a window finds it.</summary>
    public string id = "";

    /// <summary>Begins each step as it stood when it first played.</summary>
    public bool fixOriginal;

    readonly Queue<AgileData> m_playSequence = [];
    readonly Tween?[] m_tweens = new Tween?[5];   // by their type
    Agile? m_currentAgile;
    AgileData m_step = s_nothing;

    /// <summary>Between the start of a play and its end.</summary>
    bool m_isOn;

    /// <summary>The number of the step in the play, and how many plays and steps there were.</summary>
    int m_agileSubCode, m_plays, m_steps;

    /// <summary>How many motions of the step have not ended, and how many have.</summary>
    int m_left, m_played;

    /// <summary>Who hears of the end of the play that runs, and who asked since: for the next one, or for this one if no other comes.</summary>
    Action? m_onEnd, m_finishedCallback;

    Action<int>? m_animationCallback;
    Action<int, int, UITweenType>? m_tweenCallback;

    public AnimState State { get; private set; }

    /// <summary>How many objects play something that ends.</summary>
    public static int GetPlayingAgileCount() => s_playing.Count;

    /// <summary>Jumps to the end of all that plays.</summary>
    public static void StopAll()
    {
        foreach (UIAgileObject player in s_playing.ToArray())
            player.Stop();
    }

    /// <summary>A busy object goes on with what it plays, unless <see cref="EnableRepeat"/> lets it complete that first.</summary>
    public void Play(string agileName)
    {
        if (string.IsNullOrWhiteSpace(agileName))
            return;
        if (!MakeReady())
        {
            if (State == AnimState.Played)
                throw new InvalidOperationException($"AgileObject Error! {m_currentAgile?.Id} 不能在回调中改变动画播放序列!");
            return;
        }
        EndTweens(complete: true);   // motion without end may still be there
        m_currentAgile = AgileDB.Instance?.GetAgile(agileName);
        if (m_currentAgile is not { datas.Count: > 0 })
            Log.WarnOnce($"提示: 物件<color=green> {Object.Name} </color>的{agileName} {(m_currentAgile == null ? "is null!" : "has no datas!")}");
        m_isOn = true;
        m_plays++;
        s_playing.Add(this);
        TakeSettings();
        SaveOriginal();
        m_agileSubCode = 0;
        m_playSequence.Clear();
        foreach (AgileData step in m_currentAgile?.datas ?? [])
        {
            if (step.Valid() && (m_playSequence.Count == 0 || m_playSequence.Peek().name != step.name))
                m_playSequence.Enqueue(step);
        }
        if (m_playSequence.Count == 0)
            m_playSequence.Enqueue(s_nothing);
        BeginStep(m_playSequence.Dequeue());
        if (!Object.ActiveInHierarchy)
            StopIfHidden(m_plays);
        PlayTriggers(AtStart);
    }

    /// <summary>What is still out of sight in the next frame need not move.</summary>
    void StopIfHidden(int play) => Pause().OnComplete(() =>
    {
        if (play == m_plays && !Object.ActiveInHierarchy)
            Stop(execComplete: true);
    }).Play();

    /// <summary>Whether another play may begin. One that may be repeated is completed for it.</summary>
    internal bool MakeReady()
    {
        if (!m_isOn)
            return true;
        if (!m_enableRepeatPlay)
            return false;
        Action? next = m_finishedCallback;
        m_finishedCallback = null;
        Stop(execComplete: true);
        m_finishedCallback += next;
        if (m_to.Count > 0)
            Transform.Position = m_from;
        return !m_isOn;
    }

    /// <param name="execComplete">Jumps to the end of the preset and tells it; otherwise all stays as it is now, without a word.</param>
    public void Stop(bool execComplete = true)
    {
        if (State == AnimState.Stoped)
            return;
        int play = m_plays;
        while (execComplete && m_isOn && play == m_plays)
            CompleteStep();
        if (play != m_plays)
            return;   // a callback began another one
        EndTweens(execComplete);
        if (m_isOn)
        {
            m_isOn = false;
            s_playing.Remove(this);
            m_finishedCallback ??= m_onEnd;
            m_onEnd = null;
        }
        m_playSequence.Clear();
        StopClip();
        State = AnimState.Stoped;
        m_moveEffect?.ForceRecovery();
        m_moveEffect = null;
    }

    void CompleteStep()
    {
        int step = m_steps;
        for (int i = 0; i < m_tweens.Length && step == m_steps; i++)
            m_tweens[i]?.Kill(complete: true);
        if (m_isOn && step == m_steps)
            PlayNext();   // a callback between two steps wants it
    }

    protected override void OnDisable()
    {
        Stop(execComplete: true);
        if (m_resetOriginal)
            Reset();
    }

    void BeginStep(AgileData step)
    {
        m_step = step;
        m_agileSubCode++;
        int number = ++m_steps;
        m_left = m_played = 0;
        if (fixOriginal)
            ResetToOriginalValue();
        bool endless = BeginMotions(step);
        if (m_left == 0 && endless && m_playSequence.TryDequeue(out AgileData? next))
        {
            BeginStep(next);   // nobody would ever tell that the motion without end is over
            return;
        }
        if (m_left == 0 && !endless)
            Play(UITweenType.Pos, Pause(), counts: true);
        State = m_left > 0 ? AnimState.Playing : AnimState.Looping;
        if (m_left == 0)
        {
            m_playSequence.Clear();
            m_isOn = false;
            TellEnd(TakeCallbacks());
        }
        if (number == m_steps)
            PlayTriggers(step.startTriggerObj, step.startTrigger, step.startTriggerCount);
    }

    void CountAnimation(int step, UITweenType type)
    {
        if (step != m_steps)
            return;
        m_left--;
        Listeners.Tell(m_tweenCallback, (Step: m_agileSubCode, Played: ++m_played, Type: type), static (listener, tween) => listener(tween.Step, tween.Played, tween.Type), Where);
        if (step != m_steps || !m_isOn || m_left > 0)
            return;
        State = AnimState.Played;
        Action<int>? callback = m_animationCallback;
        m_animationCallback = null;
        Listeners.Tell(callback, m_agileSubCode, static (listener, number) => listener(number), Where);
        if (step != m_steps || !m_isOn)
            return;
        PlayTriggers(m_step.endTriggerObj, m_step.endTrigger, m_step.endTriggerCount);
        if (step == m_steps && m_isOn)
            PlayNext();
    }

    void PlayNext()
    {
        if (m_playSequence.TryDequeue(out AgileData? next))
            BeginStep(next);
        else
            EndPlay();
    }

    void EndPlay()
    {
        m_isOn = false;
        StopClip();
        if (m_resetOriginal)
            Reset();
        Action? told = TakeCallbacks();
        PlayTriggers(AtEnd);
        OnComplete();
        TellEnd(told);
    }

    /// <summary>A preset has ended, and its caller is about to hear of it.</summary>
    protected virtual void OnComplete() { }

    Action? TakeCallbacks()
    {
        Action? told = m_onEnd + m_finishedCallback;
        m_onEnd = m_finishedCallback = null;
        m_tweenCallback = null;
        return told;
    }

    void TellEnd(Action? callbacks)
    {
        Listeners.Tell(callbacks, Where);
        if (!m_isOn)
            s_playing.Remove(this);
    }

    /// <summary>Logs how many motions of its step end by themselves, and how many have, to find the one that doesn't.</summary>
    public void Print() => GameDebug.Log(nameof(UIAgileObject), $"{Object.Name} Playing = {m_left + m_played} Played = {m_played}");

    string Where => $"{nameof(UIAgileObject)} on \"{Object.Name}\"";
}
