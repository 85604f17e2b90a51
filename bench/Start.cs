using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;
using Raylib_cs;

namespace Pebblewick.Bench;

/// <summary>From the start of a process to the login, and from there into the map, in processes of their own.</summary>
static class Start
{
    const string Game = "game", EmptyWindow = "window";

    static readonly TimeSpan s_patience = TimeSpan.FromSeconds(60);

    public static List<Result> Measure()
    {
        double[][] starts = Run(Game, times: 3);
        return
        [
            new("from the start of the program to the login", starts.Min(static start => start[0]), "s", 1.5, Run(EmptyWindow, times: 3).Min(static start => start[0])),
            new("from the tap into the map", starts.Min(static start => start[1]), "s", 1),
        ];
    }

    static double[][] Run(string part, int times) => [.. Enumerable.Range(0, times).Select(_ =>
    {
        using Process process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, part) { RedirectStandardOutput = true })!;
        Task<string> output = process.StandardOutput.ReadToEndAsync();
        if (!output.Wait(s_patience))
        {
            process.Kill();
            throw new TimeoutException($"The start of \"{part}\" took longer than {s_patience.TotalSeconds} seconds. It said:\n{output.Result}");
        }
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
        Raylib.InitWindow(405, 900, "Empty");
        Raylib.BeginDrawing();
        Raylib.EndDrawing();
        Tell(SinceStart);
        Raylib.CloseWindow();
    }

    static void RunGame()
    {
        string data = Directory.CreateTempSubdirectory("pebblewick").FullName;
        using (var window = new GameWindow(new WindowSetup(Data: data, Meanwhile: MergeLoader.Prepare)))
        {
            var host = new Host(window);
            host.Scene.Load("Start");
            Task<double[]> start = EnterMap(window);
            window.Run(host, start);
            Tell(start.Result);
        }
        Directory.Delete(data, recursive: true);
    }

    static async Task<double[]> EnterMap(GameWindow window)
    {
        await Wait.Until(static () => UIWindowManager.Instance?.IsActive<UILogin>() == true);
        double login = SinceStart;
        Vector2 middle = new(window.Device.ScreenWidth / 2f, window.Device.ScreenHeight / 2f);
        window.Touch(new(InputKind.FingerDown, Position: middle));
        window.Touch(new(InputKind.FingerUp, Position: middle));
        await Wait.Until(static () => GameApp.Instance!.CurentState is MapState { IsComplete: true } && SceneObject.FindActive("UILoading(Clone)") == null);
        return [login, SinceStart - login];
    }

    static double SinceStart => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;

    static void Tell(params double[] seconds) => Console.WriteLine(string.Join(' ', seconds.Select(static part => part.ToString(CultureInfo.InvariantCulture))));
}
