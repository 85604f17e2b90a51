namespace Pebblewick;

/// <summary>
/// Plays named sequences of steps. <see cref="Begin"/>, then a <see cref="Charge"/> for each step, then <see cref="End"/>; each step
/// lasts until somebody calls <see cref="GoToNextFlow"/>. Sequences wait for each other; one of high priority goes first.
/// </summary>
public sealed partial class FlowManager(string managerName)
{
    public enum ContextPriority { Normal, High }

    enum ContextState { None, Start, Playing, Complete }

    /// <summary>A sequence, with the steps that have not finished.</summary>
    sealed class FlowContext(string name, ContextPriority priority, Action? onComplete)
    {
        public readonly List<Flow> Steps = [];
        public Flow? Current;
        public Action? OnComplete = onComplete;

        public string Name => name;
        public ContextPriority Priority => priority;
    }

    readonly List<FlowContext> m_contextStack = [], m_contextQueue = [];
    ContextState m_contextState;
    FlowContext? m_newContext, m_playingContext;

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
        m_newContext.Steps.Add(flow);
        return flow;
    }

    /// <summary>Closes the sequence; it plays from the next frame on, or when its turn comes.</summary>
    public void End()
    {
        if (m_newContext is not { Steps.Count: > 0 } context)
            throw new InvalidOperationException("调用流程应为Begin()--->Charge()---->End()");
        m_newContext = null;
        if (context.Priority == ContextPriority.High)
        {
            m_contextStack.Add(context);
            if (m_playingContext != null)
                Finish(m_playingContext);
            m_contextState = ContextState.Start;
        }
        else
        {
            m_contextQueue.Add(context);
            if (m_playingContext == null)
                m_contextState = ContextState.Start;
        }
    }

    /// <summary>The playing step has done its work. While the next sequence is about to begin there is none.</summary>
    public void GoToNextFlow()
    {
        if (m_contextState == ContextState.Playing)
            Finish(m_playingContext!);
    }

    /// <summary>Forgets everything without a word to anybody.</summary>
    public void Clear()
    {
        m_contextStack.Clear();
        m_contextQueue.Clear();
        (m_newContext, m_playingContext, m_contextState) = (null, null, ContextState.None);
    }

    /// <summary>For every frame. What fails is told and counts as done, since nobody would end it.</summary>
    public void Update()
    {
        try
        {
            if (m_contextState == ContextState.Start)
            {
                m_playingContext = m_contextStack.Count > 0 ? m_contextStack[^1] : m_contextQueue[0];
                Continue(m_playingContext);
            }
            else if (m_contextState == ContextState.Playing)
                Play(m_playingContext!);
        }
        catch (Exception error)
        {
            GameDebug.LogError(nameof(FlowManager), $"{managerName}: {error}");
            if (m_playingContext != null)
                Finish(m_playingContext);
        }
    }

    void Play(FlowContext context)
    {
        if (context.Current!.IsComplete)
            Continue(context);
        else
            context.Current.Update();
    }

    /// <summary>More than one word for the same step changes nothing.</summary>
    static void Finish(FlowContext context)
    {
        if (context.Current is not { IsComplete: false } flow)
            return;
        flow.Complete();
        context.Steps.Remove(flow);
    }

    /// <summary>Goes on with the next step whose condition holds; the others are dropped.</summary>
    void Continue(FlowContext context)
    {
        while (context.Steps.Count > 0)
        {
            context.Current = context.Steps[0];
            if (context.Current.Start())
            {
                m_contextState = ContextState.Playing;
                return;
            }
            context.Steps.RemoveAt(0);
        }
        Complete(context);
    }

    void Complete(FlowContext context)
    {
        (context.Priority == ContextPriority.High ? m_contextStack : m_contextQueue).Remove(context);
        try
        {
            SafeCall.Call(ref context.OnComplete);
        }
        finally
        {
            if (HasContext)
                m_contextState = ContextState.Start;
            else
                (m_playingContext, m_contextState) = (null, ContextState.Complete);
        }
    }
}
