using System.Diagnostics;

namespace Pebblewick.Window.Tests;

/// <summary>The program, run as a player does.</summary>
static class GameProcess
{
    public static readonly string Program = Path.Combine(AppContext.BaseDirectory, "Pebblewick.dll");

    static readonly TimeSpan s_patience = TimeSpan.FromMinutes(5);   // the machine may be busy

    /// <summary>Answers what it told.</summary>
    public static string Play(params string[] options) => Run(["dotnet", Program, .. options]);

    public static string Run(params string[] command)
    {
        (int code, string told, string errors) = Start(command);
        Assert.True(code == 0, $"The game ended with code {code}: {errors}");
        return told;
    }

    /// <summary>Runs the game until it ends by itself.</summary>
    public static (int Code, string Told, string Errors) Start(params string[] command)
    {
        using Process game = Process.Start(new ProcessStartInfo(command[0], command[1..]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        Task<string> told = game.StandardOutput.ReadToEndAsync();
        using var patience = new System.Threading.Timer(_ => game.Kill(entireProcessTree: true), null, s_patience, Timeout.InfiniteTimeSpan);
        string errors = game.StandardError.ReadToEnd();
        game.WaitForExit();
        return (game.ExitCode, told.Result, errors);
    }
}
