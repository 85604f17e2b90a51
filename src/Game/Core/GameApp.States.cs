namespace Pebblewick;

/// <summary>Switches between the states. There is one object of each type for the whole run; further ones only bring it new parameters.</summary>
partial class GameApp
{
    public enum AppFlow { None, StateChanging, StateReload, StateReloading, Normal }

    readonly Dictionary<Type, State> m_stateMap = [];
    State? m_targetState;

    public State? CurentState { get; private set; }
    public State? PreState { get; private set; }
    public AppFlow Flow { get; private set; }

    /// <summary>Asks for a state of another type. The current one goes on until the new one has loaded.</summary>
    public void ChangeState(State state)
    {
        string name = state.GetType().Name;
        if (CurentState?.GetType() == state.GetType())
            Refuse($"Can't change {name} twice! if you want to reload state please call <color = green>GameApp.Instance.ReloadState</color>");
        else if (m_targetState != null)
            Refuse($"Can't change to{name}! because <color = green>{m_targetState.GetType().Name}</color> is changing!");
        else if (Flow is AppFlow.StateReload or AppFlow.StateReloading)
            RefuseWhileReloading(name);
        else
        {
            ForceSave();
            m_targetState = state;
            Flow = AppFlow.StateChanging;
        }
    }

    /// <summary>Asks to load the current state anew, with the parameters of another object of its type.</summary>
    public void ReloadState(State state)
    {
        string name = state.GetType().Name;
        if (CurentState?.GetType() != state.GetType())
            Refuse($"Can't reload {name} because {name} not the current state! if you want to change state please call <color = green>GameApp.Instance.ChangeState</color>");
        else if (m_targetState != null)
            Refuse($"Can't reload {name}! because <color = green>{m_targetState.GetType().Name}</color> is changing!");
        else if (Flow is AppFlow.StateReload or AppFlow.StateReloading)
            RefuseWhileReloading(name);
        else
        {
            Flow = AppFlow.StateReload;
            CurentState.OnLoadStateParameters(state);
            ForceSave();
        }
    }

    /// <summary>The state of that type, which must have been entered before.</summary>
    public T GetState<T>() where T : State => (T)m_stateMap[typeof(T)];

    internal async Task UnLoadPreState()
    {
        if (PreState == null)
            return;
        await PreState.OnUnLoad();
        PreState = null;
    }

    /// <summary>
    /// Tells that something in a state has failed. One that can't be completed would show its loading screen for ever, so the game ends there.
    /// </summary>
    internal void TellFailure(State state, Exception error)
    {
        if (!state.IsComplete)
            s_loader.Fail(error);
        else
            GameDebug.LogError(state.GetType().Name, error.ToString());
    }

    void SwitchState()
    {
        switch (Flow)
        {
            case AppFlow.StateChanging when m_targetState!.GetFlow == State.StateFlow.None:
                LoadTarget(m_targetState);
                break;
            case AppFlow.StateChanging when m_targetState!.IsBlockLoadingComplete && m_targetState.GetFlow == State.StateFlow.Loading:
                (PreState, CurentState, m_targetState) = (CurentState, m_targetState, null);
                CurentState.Enter();
                Flow = AppFlow.Normal;
                break;
            case AppFlow.StateReload:
                Flow = AppFlow.StateReloading;
                CurentState!.ReLoad();
                break;
            case AppFlow.StateReloading when CurentState!.IsComplete:
                Flow = AppFlow.Normal;
                break;
        }
    }

    void LoadTarget(State state)
    {
        bool isFirst = !m_stateMap.TryGetValue(state.GetType(), out State? known);
        if (isFirst)
            m_stateMap.Add(state.GetType(), state);
        else
            known!.OnLoadStateParameters(state);
        m_targetState = known ?? state;
        if (CurentState != null)
            m_targetState.OnPreLoad(CurentState);
        m_targetState.Load(isFirst);
    }

    void RefuseWhileReloading(string name) => Refuse($"Can't change to{name}! because <color = green>{CurentState!.GetType().Name}</color> is reloading!");

    void Refuse(string why) => GameDebug.LogError(GetType().Name, why);
}
