using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;
using Raylib_cs;

namespace Pebblewick.Bench;

/// <summary>From the start of a process to its first frame on the screen, in processes of their own.</summary>
static class Start
{
    const string Game = "game", EmptyWindow = "window";

    public static Result Measure() => new("from the start of the program to the first frame", Best(Game), "s", 1.5, Best(EmptyWindow));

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
        Tell();
        Raylib.CloseWindow();
    }

    static void RunGame()
    {
        string data = Directory.CreateTempSubdirectory("pebblewick").FullName;
        using (var window = new GameWindow(new WindowSetup(Data: data)))
        {
            ComponentKinds.Register(Assembly.Load("Pebblewick.Game"));
            var host = new Host(window);
            host.Scene.Load("Start");
            window.Run(host, TellAfterFrame());
        }
        Directory.Delete(data, recursive: true);
    }

    static async Task TellAfterFrame()
    {
        await Wait.Frame();
        Tell();
    }

    static void Tell() => Console.WriteLine((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds.ToString(CultureInfo.InvariantCulture));
}
