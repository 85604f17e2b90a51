/*
 * Starts the desktop game and turns its end into an exit code: 0 for a normal end, 2 for a usage
 * error or any failure before the window exists, 1 for a later crash. A player's start leaves at
 * once if a game is already open. Otherwise the window comes first, then the host on it, then the
 * first scene, and Run holds the thread until the game ends.
 */
using Pebblewick;
using Pebblewick.Desktop;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;

const string FirstScene = "Opening";

if (args is ["--help" or "-h"])
{
    Console.WriteLine(Options.Help);
    return 0;
}
GameWindow? window = null;
try
{
    Options options = Options.Read(args);
    // No argument or a single one counts as the player's start; with two, the search for an open
    // game and the links are skipped.
    bool byPlayer = args.Length < 2;
    OnlyGame? alone = byPlayer ? OnlyGame.Open(options.Link) : null;
    if (byPlayer && alone == null)
        return 0;   // the game that is open comes to the front
    window = new GameWindow(new WindowSetup(options.Size, options.Data, Meanwhile: MergeLoader.Prepare, Alone: alone));
    AppDomain.CurrentDomain.UnhandledException += (_, e) => TellCrash((Exception)e.ExceptionObject);
    if (byPlayer)
        window.RegisterLinks(GameSupportConcierge.Scheme());
    var host = new Host(window) { LaunchAddress = options.Link, FramesPerDrawing = options.FramesPerDrawing };
    if (options.Services is { } answer)
        StandIns.Mode = answer;
    if (Assets.Find<Template>(FirstScene) == null)   // without it nothing can be drawn, not even that
        throw new UsageException("Pebblewick is damaged. Please install it again. What you have built is safe.");
    host.Scene.Load(FirstScene);
    window.Run(host, options.Script == null ? null : new Script(window).Play(options.Script));
    return 0;
}
catch (Exception error) when (error is UsageException || window == null)
{
    GameWindow.Tell(error.Message);
    return 2;
}
catch (Exception error)
{
    TellCrash(error);
    return 1;
}
finally
{
    window?.Dispose();
}

void TellCrash(Exception error)
{
    // A sentence, not a path: where the log is, or why it could not be written. Both callers come
    // here only after the window is set.
    string file = window!.WriteCrash(error);
    BuglySDK.TellCrash(error);
    GameWindow.Tell($"The game came to a sudden end: {error.Message}\n{file}");
}
