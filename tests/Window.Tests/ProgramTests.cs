using System.Diagnostics;
using SkiaSharp;

namespace Pebblewick.Window.Tests;

/// <summary>Starts the program as a player does and looks at its window.</summary>
public sealed class ProgramTests : IDisposable
{
    const int Width = 540, Height = 1200;

    static readonly string s_program = Path.Combine(AppContext.BaseDirectory, "Pebblewick.dll");
    static readonly TimeSpan s_patience = TimeSpan.FromMinutes(1);

    readonly string m_folder = Directory.CreateTempSubdirectory("pebblewick-").FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [WindowFact]
    public void The_game_opens_a_window_and_gets_to_its_first_state()
    {
        string shot = Path.Combine(m_folder, "window.png"), script = Path.Combine(m_folder, "script.txt");
        File.WriteAllLines(script, ["until VideoPlayer", "tap 890 2282", "until UIMainLoading", "wait 3", $"shot {shot}"]);
        string told = Play("--size", $"{Width}x{Height}", "--data", m_folder, "--play", script);
        Assert.Contains("<StartState>---", told);
        Assert.Contains("ChangeFlow:Complete", told);

        using var picture = SKBitmap.Decode(shot);
        Assert.Equal((Width, Height), (picture.Width, picture.Height));
        var colours = picture.Pixels.CountBy(colour => colour).ToList();
        Assert.True(colours.Count > 2000, $"The window shows only {colours.Count} colours.");
        Assert.True(colours.Max(colour => colour.Value) < Width * Height / 4, "Much of the window is empty.");
    }

    [WindowFact]
    public void A_system_that_ends_the_program_closes_the_window()
    {
        if (OperatingSystem.IsLinux())
            Run("timeout", "--preserve-status", "--signal=TERM", "5", "dotnet", s_program, "--data", m_folder);
    }

    [WindowFact]
    public void A_second_game_with_the_same_saves_does_not_open()
    {
        using var first = new FileStream(Path.Combine(m_folder, "open"), FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        (int code, _, string errors) = Start("dotnet", s_program, "--data", m_folder, "--shot", Path.Combine(m_folder, "window.png"));
        Assert.Equal(2, code);
        Assert.Contains("open already", errors);
    }

    static string Play(params string[] options) => Run(["dotnet", s_program, .. options]);

    static string Run(params string[] command)
    {
        (int code, string told, string errors) = Start(command);
        Assert.True(code == 0, $"The game ended with code {code}: {errors}");
        return told;
    }

    /// <summary>Runs the game until it ends by itself, on a screen of its own where there is no other.</summary>
    static (int Code, string Told, string Errors) Start(params string[] command)
    {
        if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")))
            command = ["xvfb-run", "-a", "-s", "-screen 0 1200x2500x24", .. command];
        using Process game = Process.Start(new ProcessStartInfo(command[0], command[1..]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        Task<string> told = game.StandardOutput.ReadToEndAsync();
        using var patience = new System.Threading.Timer(_ => game.Kill(entireProcessTree: true), null, s_patience, Timeout.InfiniteTimeSpan);
        string errors = game.StandardError.ReadToEnd();
        game.WaitForExit();
        return (game.ExitCode, told.Result, errors);
    }
}
