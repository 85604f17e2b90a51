using System.Diagnostics;
using Xunit.v3;

// Each game takes half a gigabyte, and the tests of the other projects run at the same time.
[assembly: Parallelization(MaxThreads = 3)]

namespace Pebblewick.Window.Tests;

/// <summary>The program, run as a player does.</summary>
static class GameProcess
{
    /// <summary>Frames for each drawing, as in tests without a window. Drawing without a graphics card takes more time than all else.</summary>
    public const string Unseen = "8";

    public static readonly string Program = Path.Combine(AppContext.BaseDirectory, "Pebblewick.dll");

    /// <summary>For a game that hangs. Scripts wait for each line by themselves, in the game's own time, which passes slowly on a busy machine.</summary>
    static readonly TimeSpan s_patience = TimeSpan.FromMinutes(15);

    /// <summary>Answers what it told. With the path of a published program in GAME, that one is played.</summary>
    public static string Play(params string[] options) => Run(Environment.GetEnvironmentVariable("GAME") is { Length: > 0 } published ? [published, .. options] : ["dotnet", Program, .. options]);

    public static string Run(params string[] command)
    {
        (int code, string told, string errors) = Start(command);
        Assert.True(code == 0, $"The game ended with code {code}: {errors}");
        return told;
    }

    /// <summary>Runs the game until it ends by itself.</summary>
    public static (int Code, string Told, string Errors) Start(params string[] command)
    {
        using Process game = Process.Start(new ProcessStartInfo(command[0], command[1..])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["LP_NUM_THREADS"] = "1" },   // without a graphics card all processors paint, and mostly wait for each other
        })!;
        Task<string> told = game.StandardOutput.ReadToEndAsync();
        bool hangs = false;
        using var patience = new System.Threading.Timer(_ =>
        {
            hangs = true;
            game.Kill(entireProcessTree: true);
        }, null, s_patience, Timeout.InfiniteTimeSpan);
        string errors = game.StandardError.ReadToEnd();
        game.WaitForExit();
        Assert.False(hangs, $"The game didn't end in {s_patience.TotalMinutes} minutes.");
        return (game.ExitCode, told.Result, errors);
    }
}
