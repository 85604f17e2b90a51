using System.Diagnostics;
using System.Globalization;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;
using Raylib_cs;

namespace Pebblewick.Bench;

/// <summary>From the start of a process to what it shows first, in processes of their own.</summary>
static class Start
{
    const string Game = "game", EmptyWindow = "window";

    /// <summary>Half a second of it belongs to the loading screen. The limit leaves the rest of 1.5 s to the first window.</summary>
    public static Result Measure() => new("from the start of the program to its first state", Best(Game), "s", 1.2, Best(EmptyWindow));

    static double Best(string part) => Enumerable.Range(0, 3).Min(_ =>
    {
        using Process process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, part) { RedirectStandardOutput = true })!;
        return double.Parse(process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries)[^1], CultureInfo.InvariantCulture);
    });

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
        using (var window = new GameWindow(new WindowSetup(Data: data)))
        {
            ComponentKinds.Register(typeof(GameApp).Assembly);
            var host = new Host(window);
            host.Scene.Load("Start");
            Task<double> start = FirstState();
            window.Run(host, start);
            Tell(start.Result);
        }
        Directory.Delete(data, recursive: true);
    }

    static async Task<double> FirstState()
    {
        await Wait.Until(static () => GameApp.Instance?.CurentState is { IsComplete: true });
        return SinceStart;
    }

    static double SinceStart => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;

    static void Tell(double seconds) => Console.WriteLine(seconds.ToString(CultureInfo.InvariantCulture));
}
