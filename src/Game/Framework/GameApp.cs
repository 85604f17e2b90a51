namespace Pebblewick;

/// <summary>The application: it owns the current state, ticks everything in a fixed order, and saves.</summary>
public abstract partial class GameApp
{
    public enum AppFlow { None, StateChanging, StateReload, StateReloading, Normal }

    public enum MainUpdate { None, Update, FixUpdate, LateUpdate }

    public enum NetState { None, Mobile, Wifi, Dectect }

    public enum NetQuality { None, Good, Normal, Slow, VerySlow }

    public enum InstallState { Normal, Install, Upgrade }

    public enum ABUser { A, B }

    public static GameApp? Instance { get; protected set; }

    /// <summary>The ad service, set by itself; null while the game shows no ads.</summary>
    public static AdsAdapter? Ads { get; set; }

    public State? CurentState => throw new NotImplementedException();
    public State? PreState => throw new NotImplementedException();
    public AppFlow Flow => throw new NotImplementedException();
    public FlowManager GlobalFlowManager { get; private set; } = null!;

    public static string Version => throw new NotImplementedException();
    public static int BuildVersionNum => throw new NotImplementedException();
    public static bool IsEditorMode => false;
    public static bool IsDevelopPackage => throw new NotImplementedException();

    /// <summary>Runs an action at the start of the next frame.</summary>
    public static void ExecNextFrame(Action callback) => throw new NotImplementedException();

    public void ChangeState(State state) => throw new NotImplementedException();
    public void ReloadState(State state) => throw new NotImplementedException();
    public T GetState<T>() where T : State => throw new NotImplementedException();
}
