namespace Pebblewick;

/// <summary>The application: it owns the current state, ticks everything in a fixed order, and saves.</summary>
public abstract partial class GameApp
{
    public enum MainUpdate { None, Update, FixUpdate, LateUpdate }

    public enum NetState { None, Mobile, Wifi, Dectect }

    public enum NetQuality { None, Good, Normal, Slow, VerySlow }

    public enum InstallState { Normal, Install, Upgrade }

    public enum ABUser { A, B }

    readonly (string Name, Action Run)[] m_steps;
    int m_pauseCount;
    bool m_findNewVersion;

    /// <param name="update">In which tick a loading state looks whether it has all it needs.</param>
    /// <param name="services">What else ticks in each frame, after the loading screens and before the saving.</param>
    protected GameApp(MainUpdate update, params ReadOnlySpan<(string Name, Action Run)> services)
    {
        mainUpdate = update;
        m_steps =
        [
            ("Clock", CheckClock),
            ("New day", DetectNewDay),
            ("Next frame", RunNextFrameActions),
            ("Change of state", SwitchState),
            ("Game", OnUpdate),
            ("Next state", () => m_targetState?.Update()),
            ("State", () => CurentState?.Update()),

            ("Windows", static () => UIWindowManager.Instance?.Update()),
            ("Objects", SceneObjectPool.Instance.PoolUpdate),
            ("Effects", static () => EffectManager.Instance?.Update()),
            ("Presets", AgileManager.Update),
            ("Audio", GameAudioManager.Update),
            ("Bundles", GameBundleManager.Update),
            ("Animations", AnimationExtensions.Update),
            ("Flows", () => GlobalFlowManager.Update()),
            ("Remote flags", CloudFlag.Update),
            ("Loading screens", GameLoading.Update),
            .. services,

            ("Saving", SaveWhenDue),
            ("New version", TellNewVersion),
            ("Routines", StartRoutines),
        ];
    }

    public static GameApp? Instance { get; private set; }

    /// <summary>What the game is called; blank until it knows its <see cref="Project"/>.</summary>
    public static string Name => Instance?.Project?.name ?? "";

    public static MainUpdate mainUpdate { get; private set; }

    /// <summary>Sequences that concern the whole game.</summary>
    public FlowManager GlobalFlowManager { get; private set; } = null!;

    /// <summary>Which game this is and where its servers are; null until the game has said so, and until then nothing ticks.</summary>
    public GameProject? Project { get; private set; }

    /// <summary>One frame. The order is part of the game: a state sees what the game's own hook did, and windows what the state did.</summary>
    internal void Update()
    {
        if (Project == null)
            return;
        foreach ((string name, Action run) in m_steps)
            Neighbours.Run(name, run);
    }

    void TellNewVersion()
    {
        if (!m_findNewVersion || !CanControl())
            return;
        m_findNewVersion = false;
        OnFindNewVersion();
    }

    internal void FixUpdate()
    {
        OnFixUpdate();
        m_targetState?.FixUpdate();
        CurentState?.FixUpdate();
    }

    internal void LateUpdate()
    {
        OnLateUpdate();
        m_targetState?.LateUpdate();
        CurentState?.LateUpdate();
    }

    /// <summary>Pauses the game, or lets it go on. While a state loads there is nothing to pause, and nothing happens.</summary>
    internal async Task PauseAsync(bool pasue)
    {
        if (CurentState is not { IsComplete: true })
            return;
        if (pasue)
        {
            m_pauseCount++;
            KeepPauseTime();
            OnPause(m_pauseCount);
            DB.Flush();   // while the window is away, nobody goes on with what has begun
            return;
        }
        DetectNet();
        await GetServerTime();
        OnResume(m_pauseCount);
    }

    internal void Quit()
    {
        if (m_isClosed)
            return;
        try
        {
            OnQuit();
        }
        finally
        {
            SaveGame(false);
            // Nothing is written any more when the program has ended. The disk may take now what it has refused before.
            if (DB.Flush() && !DB.IsHalf)
                s_isUnsaved = false;
        }
    }
}
