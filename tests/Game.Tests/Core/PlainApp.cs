/*
 * Gives the tests a small application that runs the real start and state changes and records its
 * hooks. Start adds a Loader, which creates PlainApp; its OnAppRun enters FirstState with
 * CoreBundles, and Start returns once that state is complete. The hooks and the states derived
 * from ToldState write to the one list Told, so their order across app and states can be compared.
 * The static settings are read by the hooks, so Server and CoreBundles must be set before Start.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Core;

/// <summary>An application that does nothing by itself, started without a scene.</summary>
public sealed class PlainApp() : ConnectedApp(MainUpdate.Update)
{
    sealed class Loader : AppLoader
    {
        protected override GameApp CreateApp() => new PlainApp();
    }

    /// <summary>What its hooks were told, in order.</summary>
    public static readonly List<string> Told = [];

    /// <summary>
    /// Read again at each question whether the game may save, so a test can change it while the app
    /// runs.
    /// </summary>
    public static bool MaySave = true;

    /// <summary>The address of the backend.</summary>
    public static string Server = "";

    public static List<string> CoreBundles = ["datas/gamedatas"];

    static int s_errorsOfStart;

    /// <summary>Starts it and waits for its first state.</summary>
    public static GameApp Start(TestGame game)
    {
        new SceneObject("Host").Add<Loader>();
        // Instance and its state are null for the first frames, and the pattern counts that as not
        // yet complete.
        game.RunUntil(static () => Instance?.CurentState is { IsComplete: true });
        s_errorsOfStart = game.ErrorLines.Count;   // it has no scene with all that the presets want
        return Instance!;
    }

    /// <summary>
    /// Works by position, so it needs an earlier Start and an error list that hasn't been shortened
    /// since.
    /// </summary>
    public static string[] ErrorsSinceStart(TestGame game) => [.. game.ErrorLines.Skip(s_errorsOfStart)];

    public override bool CanControl() => true;
    public override bool CanSaveGame() => MaySave;
    /// <summary>
    /// The task is already finished, so the project is there without waiting. Its single content
    /// address is left unset.
    /// </summary>
    protected override Task<GameProject> OnAppInit(AppLoader loader) => Task.FromResult(new GameProject { LogicServers = [new() { url = Server }], bundleServers = [new() { bundleUrls = [new()] }] });
    protected override GameCloud.ICloudSyncAdapter GetCloudSyncAdpater() => new WendlowSyncAdapter();
    protected override Task OnAppRun(AppLoader loader) => EnterGame(new FirstState(), CoreBundles);
    protected override Task OnAppCoreBundleLoaded() => Task.CompletedTask;
    protected override bool OnSaveGame()
    {
        Told.Add("save");
        return true;
    }
    protected override void OnSaveIOError(IOException error) => Told.Add("disk");
    protected override void OnSaveSecurityError(UnauthorizedAccessException error) { }
    protected override void OnAccountRuntimeStateChange(GameCloud.AccountRuntimeLoginState state) { }
    protected override void OnPause(int pauseCount) => Told.Add($"pause {pauseCount}");
    protected override void OnResume(int resumeCount) => Told.Add($"resume {resumeCount}");
    protected override void OnLoginDayChange(int sapceDays) => Told.Add($"days {sapceDays}");
    protected override void OnTodayLogin() => Told.Add("today");
    protected override void OnContinuousLogin(bool interrupt) => Told.Add(interrupt ? "row broken" : "row goes on");
}

/// <summary>Tells what happens to it.</summary>
public abstract class ToldState : State
{
    /// <summary>
    /// Uses the runtime type, so entries read like "SecondState after FirstState".
    /// </summary>
    void Tell(string what) => PlainApp.Told.Add($"{GetType().Name} {what}");

    protected override void OnPreLoad(State fromState) => Tell($"after {fromState.GetType().Name}");
    protected override void OnFirstLoadStart() => Tell("loads");
    protected override void OnSecondLoadStart() => Tell("loads again");
    protected override void OnLoadStateParameters(State newState) => Tell("gets parameters");

    /// <summary>
    /// Told before the base's task is returned, so the entry marks the beginning of this step and
    /// not its end.
    /// </summary>
    protected override Task OnReloadComplete()
    {
        Tell("reloaded");
        return base.OnReloadComplete();
    }

    protected override Task OnLoadComplete()
    {
        Tell("loaded");
        return base.OnLoadComplete();
    }

    protected override Task OnUnLoad()
    {
        Tell("leaves");
        return base.OnUnLoad();
    }
}

public sealed class FirstState : ToldState, State.IEnterState
{
    /// <summary>
    /// Replaces the version of ToldState without calling it, so Told gets no "FirstState loads".
    /// The bundle has to be subscribed before the subscribed ones are loaded.
    /// </summary>
    protected override void OnFirstLoadStart()
    {
        SubscribeBundle("datas/gamedatas", autoLoadAtlas: true);
        LoadSubscribeBundles();
    }
}

public sealed class SecondState : ToldState
{
    /// <summary>Thrown at the end of each load.</summary>
    public static Exception? Fault;

    /// <summary>
    /// The fault comes as a failed task and isn't thrown from the call itself. It stays set until a
    /// test clears it, so later loads fail, too.
    /// </summary>
    protected override Task OnAfterComplete() => Fault == null ? Task.CompletedTask : Task.FromException(Fault);
}
