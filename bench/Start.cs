/*
 * Measures starts and changes of scene in fresh processes, since a start can be timed only once in
 * each. Measure launches this same program with "game" or "window" as its argument, and there
 * Run(string) does the work and prints its seconds. The parent reads the last line of the output
 * as numbers, so their order in Enter has to match the indexes in Measure. The empty window gives
 * the reference for the start.
 */
using System.Diagnostics;
using System.Globalization;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;
using Raylib_cs;

namespace Pebblewick.Bench;

/// <summary>From the start of a process to the login, from there into the map, and between map and board, in processes of their own.</summary>
static class Start
{
    public const string Game = "game", EmptyWindow = "window";

    /// <summary>So small that software can draw it in time, too.</summary>
    const int Width = 405, Height = 900;

    static readonly TimeSpan s_patience = TimeSpan.FromSeconds(60);

    /// <summary>
    /// Takes the best of three for each column by itself, so the four values may stem from
    /// different runs. The minimum leaves out delays from whatever else the machine was doing.
    /// </summary>
    public static List<Result> Measure()
    {
        double[][] starts = Run(Game, times: 3);
        return
        [
            new("from the start of the program to the login", starts.Min(static start => start[0]), "s", 1.5, Run(EmptyWindow, times: 3).Min(static start => start[0])),
            new("from the tap into the map", starts.Min(static start => start[1]), "s", 1),
            new("from the map to the board, the first time", starts.Min(static start => start[2]), "s", .3),
            new("from the board to the map", starts.Min(static start => start[3]), "s", .3),
        ];
    }

    static double[][] Run(string part, int times) => [.. Enumerable.Range(0, times).Select(_ =>
    {
        using Process process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, part) { RedirectStandardOutput = true })!;
        Task<string> output = process.StandardOutput.ReadToEndAsync();
        // The read ends when the process closes its output, so this waits for the whole run, not
        // just for a first line.
        if (!output.Wait(s_patience))
        {
            // Has to come before output.Result below, which would otherwise wait on for the
            // process that hangs.
            process.Kill();
            throw new TimeoutException($"The start of \"{part}\" took longer than {s_patience.TotalSeconds} seconds. It said:\n{output.Result}");
        }
        // Anything printed earlier is skipped; only the last line holds the seconds, such as "0.9
        // 0.4 0.1 0.2" for the game and one number for the empty window.
        string lastLine = output.Result.Split('\n', StringSplitOptions.RemoveEmptyEntries)[^1];
        return lastLine.Split(' ').Select(static word => double.Parse(word, CultureInfo.InvariantCulture)).ToArray();
    })];

    /// <summary>In such a process: writes the seconds as the last line.</summary>
    public static void Run(string part)
    {
        if (part == Game)
        {
            RunGame();
            return;
        }
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitWindow(Width, Height, "Empty");
        Raylib.BeginDrawing();
        Raylib.EndDrawing();
        // Before the window closes, so that closing isn't counted.
        Tell(SinceStart);
        Raylib.CloseWindow();
    }

    static void RunGame()
    {
        string data = Directory.CreateTempSubdirectory("pebblewick").FullName;
        // The block closes the window before its data folder is deleted.
        using (var window = new GameWindow(new WindowSetup((Width, Height), data, Meanwhile: MergeLoader.Prepare)))
        {
            var host = new Host(window);
            host.Scene.Load("Start");
            // Runs up to its first wait here and goes on while the window runs its frames.
            Task<double[]> start = Enter(window);
            window.Run(host, start);
            Tell(start.Result);
        }
        Directory.Delete(data, recursive: true);
    }

    static async Task<double[]> Enter(GameWindow window)
    {
        await Wait.Until(static () => UIWindowManager.Instance?.IsActive<UILogin>() == true);
        double login = SinceStart;
        LocalUser.Current.CloseFTUE = true;
        double map = await Way(window, "UILogin/BtnLogin", static () => GameApp.Instance!.CurentState is MapState { IsComplete: true } && SceneObject.FindActive("UILoading(Clone)") == null);
        // Goes on only after Calm seconds in a row without a window to close: one that comes after
        // 2.9 seconds sets quiet back to 0. So none covers the button tapped next, and this time
        // isn't part of any result.
        for (double quiet = 0; quiet < Village.Calm; quiet = Village.CloseWindow() ? 0 : quiet + Time.Delta)
            await Wait.Frame();
        double board = await Way(window, "UIHud/m_buttonMerge", static () => MergeLogic.Instance is { IsPlaying: true, IsMoving: false });
        await Wait.Seconds(Village.Calm);
        double village = await Way(window, "UIMergeBottom/m_buttonBack", static () => MergeLogic.Instance is { IsPlaying: false, IsMoving: false } && HudManager.Instance is { IsShowOver: true });
        return [login, map, board, village];
    }

    /// <summary>Seconds from a tap until the player can go on at the other end.</summary>
    static async Task<double> Way(GameWindow window, string button, Func<bool> isThere)
    {
        double start = SinceStart;
        Vector2 place = Aim.PointOf(Aim.At(button)[0]);
        // Both touches are handed over at once, at the same point, which makes a tap rather than a
        // drag.
        window.Touch(new(InputKind.FingerDown, Position: place));
        window.Touch(new(InputKind.FingerUp, Position: place));
        await Wait.Until(isThere);
        return SinceStart - start;
    }

    /// <summary>
    /// Counts from when the system started the process, so loading the runtime is included.
    /// </summary>
    static double SinceStart => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;

    /// <summary>
    /// Invariant, because the parent parses it so; a decimal comma would be misread there.
    /// </summary>
    static void Tell(params double[] seconds) => Console.WriteLine(string.Join(' ', seconds.Select(static part => part.ToString(CultureInfo.InvariantCulture))));
}
