namespace Pebblewick;

/// <summary>
/// Plays named sequences of steps. <see cref="Begin"/>, then a <see cref="Charge"/> for each step, then <see cref="End"/>; each step
/// lasts until somebody calls <see cref="GoToNextFlow"/>. Sequences wait for each other; one of high priority goes first, and ends
/// the step that plays.
/// </summary>
public sealed partial class FlowManager(string managerName)
{
    public enum ContextPriority { Normal, High }

    enum ContextState { None, Start, Playing, Complete, Interrupt }

    readonly List<FlowContext> m_contextStack = [], m_contextQueue = [];
    ContextState m_contextState;
    FlowContext? m_newContext, m_playingContext;
    Func<bool>? m_interruptCondition;

    public bool IsRunning() => m_contextState == ContextState.Playing;

    /// <summary>Whether a sequence plays or is about to.</summary>
    public bool HasContext => m_contextStack.Count + m_contextQueue.Count > 0;

    public void Begin(string name, ContextPriority priority = ContextPriority.Normal, Action? onComplete = null)
    {
        if (m_newContext != null)
            throw new InvalidOperationException($"{m_newContext.Name} 尚未调用End()!");
        m_newContext = new(name, priority, onComplete);
    }

    /// <summary>Adds a step to the sequence that was begun.</summary>
    public Flow Charge(string name)
    {
        if (m_newContext == null)
            throw new InvalidOperationException("调用Begin后才能Charge");
        var flow = new Flow(managerName, name);
        m_newContext.Waiting.Add(flow);
        return flow;
    }

    /// <summary>Interrupts what plays as soon as the condition holds, once.</summary>
    public void InterruptWhen(Func<bool> condition)
    {
        if (m_newContext == null)
            throw new InvalidOperationException(" 尚未调用Begin()!");
        m_interruptCondition = condition;
    }

    /// <summary>Closes the sequence; it plays from the next frame on, or when its turn comes.</summary>
    public void End()
    {
        if (m_newContext is not { Waiting.Count: > 0 } context)
            throw new InvalidOperationException("调用流程应为Begin()--->Charge()---->End()");
        m_newContext = null;
        if (context.Priority == ContextPriority.High)
        {
            m_contextStack.Add(context);
            m_playingContext?.End(FlowState.Complete);
            m_contextState = ContextState.Start;
        }
        else
        {
            m_contextQueue.Add(context);
            if (m_playingContext == null)
                m_contextState = ContextState.Start;
        }
    }

    /// <summary>The playing step has done its work; of a group, one of its steps. While the next sequence is about to begin there is none.</summary>
    public void GoToNextFlow()
    {
        if (m_contextState == ContextState.Playing && !m_playingContext!.IsPause)
            m_playingContext.Signal();
    }

    /// <summary>From now on the playing sequence, if it has that name, doesn't hear <see cref="GoToNextFlow"/>.</summary>
    public void Pause(string name)
    {
        if (m_playingContext?.Name == name)
            m_playingContext.IsPause = true;
    }

    /// <summary>Lets a paused sequence go on, past the step that plays. False when that one doesn't play or isn't paused.</summary>
    public bool Resume(string name)
    {
        if (m_playingContext is not { IsPause: true } context || context.Name != name)
            return false;
        context.IsPause = false;
        GoToNextFlow();
        return true;
    }

    /// <summary>Ends what plays, and stands still until <see cref="Clear"/> or a sequence of high priority. Then the next step has its turn.</summary>
    public void Interrupt()
    {
        if (m_contextState != ContextState.Playing)
            return;
        m_contextState = ContextState.Interrupt;
        m_playingContext!.End(FlowState.Interrupt);
        foreach (Flow flow in m_playingContext.Playing)
            flow.Update();
    }

    /// <summary>Forgets everything without a word to anybody.</summary>
    public void Clear()
    {
        m_contextStack.Clear();
        m_contextQueue.Clear();
        (m_newContext, m_playingContext, m_contextState) = (null, null, ContextState.None);
    }

    /// <summary>How many steps of a sequence are not over. 0 for one that isn't there.</summary>
    public int GetFlowCount(string name) => m_contextStack.Concat(m_contextQueue).FirstOrDefault(context => context.Name == name)?.GetFlowCount() ?? 0;

    /// <summary>Logs which steps play and wait, to find the one that nobody ends.</summary>
    public void Dump()
    {
        foreach (FlowContext context in m_contextStack.Concat(m_contextQueue))
            GameDebug.Log(nameof(FlowManager), $"{context.Name}: {string.Join(", ", context.Playing.Concat(context.Waiting).Select(static flow => $"{flow.FlowName} {flow.State}"))}");
    }

    /// <summary>For every frame.</summary>
    public void Update()
    {
        if (m_contextState == ContextState.Start)
        {
            m_playingContext = m_contextStack.Count > 0 ? m_contextStack[^1] : m_contextQueue[0];
            m_playingContext.IsPause = false;
            Continue(m_playingContext);
        }
        else if (m_contextState == ContextState.Playing)
            Play(m_playingContext!);
    }

    void Play(FlowContext context)
    {
        if (m_interruptCondition?.Invoke() == true)
        {
            m_interruptCondition = null;
            Interrupt();
            return;
        }
        bool isOver = context.EndIfOver();
        foreach (Flow flow in context.Playing)
        {
            flow.Update();
            if (m_contextState != ContextState.Playing || m_playingContext != context)
                return;   // its action made room for something else
        }
        if (isOver)
            Continue(context);
    }

    void Continue(FlowContext context)
    {
        if (context.StartNext())
            m_contextState = ContextState.Playing;
        else
            Complete(context);
    }

    void Complete(FlowContext context)
    {
        (context.Priority == ContextPriority.High ? m_contextStack : m_contextQueue).Remove(context);
        if (context.OnComplete != null)
            Neighbours.Run(context.Name, context.OnComplete);
        if (HasContext)
            m_contextState = ContextState.Start;
        else
            (m_playingContext, m_contextState) = (null, ContextState.Complete);
    }
}
