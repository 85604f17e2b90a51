namespace Pebblewick;

/// <summary>A phase of the application, with the bundles it needs, its windows and its object pool.</summary>
public abstract partial class State : GameBundleManager.IBundleOwner
{
    public enum StateFlow { None, Loading, Completing, Complete, ReLoad, ReLoading }

    /// <summary>Marks a state that waits for the core bundles. The game begins with one.</summary>
    public interface IEnterState;

    /// <summary>Whether this type of state loads for the first time.</summary>
    public bool isFirstLoad;

    float m_startLoadTime, m_endLoadTime;
    bool m_asyncCompleting;

    public StateUI UI { get; } = new();
    public StateObjectPool Pool { get; } = new();

    public StateFlow GetFlow { get; private set; }
    public bool IsComplete => GetFlow == StateFlow.Complete;

    /// <summary>The length of the last load, or of this one so far, in steps: 1 (below 2 s), 5, 10, 15, 20 and 30.</summary>
    public int TotalLoadTime => ((m_endLoadTime > m_startLoadTime ? m_endLoadTime : Time.Now) - m_startLoadTime) switch
    {
        < 2 => 1,
        < 5 => 5,
        < 10 => 10,
        < 15 => 15,
        < 20 => 20,
        _ => 30,
    };

    /// <summary>Before it loads, when another state is current.</summary>
    protected internal virtual void OnPreLoad(State fromState) { }

    /// <summary>Takes over the parameters of another object of its type, before it loads again.</summary>
    protected internal virtual void OnLoadStateParameters(State newState) { }

    protected virtual void OnFirstLoadStart() { }
    protected virtual void OnSecondLoadStart() { }

    /// <param name="targetCount">How many bundles this state has asked for so far.</param>
    protected virtual void OnSubscribeBundleLoadComplete(string bundle, int targetCount, int loadedCount) { }

    protected virtual Task OnReloadComplete() => Wait.Frame();
    protected virtual Task OnLoadComplete() => Wait.Frame();
    protected virtual Task OnAfterComplete() => Task.CompletedTask;

    /// <summary>The next state has loaded. Windows, pool and bundles stay unless they are given back here.</summary>
    protected internal virtual Task OnUnLoad() => Wait.Frame();

    protected virtual void OnUpdate() { }
    protected virtual void OnFixUpdate() { }
    protected virtual void OnLateUpdate() { }
    protected virtual void OnLoadingUpdate() { }
    protected virtual void OnLoadingFixUpdate() { }
    protected virtual void OnLoadingLateUpdate() { }

    internal void Load(bool isfirstLoad)
    {
        BeginLoad(StateFlow.Loading);
        isFirstLoad = isfirstLoad;
        if (isfirstLoad)
            OnFirstLoadStart();
        else
            OnSecondLoadStart();
    }

    internal void ReLoad()
    {
        BeginLoad(StateFlow.ReLoading);
        OnSecondLoadStart();
        isFirstLoad = false;
    }

    /// <summary>It becomes the current one, to which all belongs that is made from now on.</summary>
    internal void Enter()
    {
        Pool.Use();
        GameBundleManager.CurrentOwner = this;
    }

    void BeginLoad(StateFlow flow)
    {
        m_startLoadTime = Time.Now;
        ChangeFlow(flow);
        IsBlockLoadingComplete = false;
    }

    void ChangeFlow(StateFlow flow)
    {
        GetFlow = flow;
        GameDebug.DebugTrace(GetType().Name, $"ChangeFlow:{flow}");
    }

    internal void Update()
    {
        if (IsBlockLoadingComplete)
        {
            if (GetFlow is StateFlow.Loading or StateFlow.ReLoading && !m_asyncCompleting)
                Complete();
            if (IsComplete)
                OnUpdate();
        }
        else
        {
            LookForBundles(GameApp.MainUpdate.Update);
            OnLoadingUpdate();
        }
        Pool.Update();
    }

    internal void FixUpdate()
    {
        if (IsComplete)
        {
            OnFixUpdate();
            return;
        }
        LookForBundles(GameApp.MainUpdate.FixUpdate);
        OnLoadingFixUpdate();
    }

    internal void LateUpdate()
    {
        if (IsComplete)
        {
            OnLateUpdate();
            return;
        }
        LookForBundles(GameApp.MainUpdate.LateUpdate);
        OnLoadingLateUpdate();
    }
}
