using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;

namespace Pebblewick.Window.Tests;

/// <summary>A test that looks at the real window; skipped where none can be opened.</summary>
public sealed class WindowFactAttribute : FactAttribute
{
    public const string NoDisplay = "There is no display to open a window on. Xvfb provides one: apt-get install xvfb";

    public WindowFactAttribute([CallerFilePath] string? file = null, [CallerLineNumber] int line = -1) : base(file, line)
    {
        if (!TestWindow.IsPossible)
            Skip = NoDisplay;
    }
}

/// <summary>The same for a table of cases.</summary>
public sealed class WindowTheoryAttribute : TheoryAttribute
{
    public WindowTheoryAttribute([CallerFilePath] string? file = null, [CallerLineNumber] int line = -1) : base(file, line)
    {
        if (!TestWindow.IsPossible)
            Skip = WindowFactAttribute.NoDisplay;
    }
}

/// <summary>The window that the tests share, on a thread of its own, as the GPU wants it.</summary>
static partial class TestWindow
{
    public const int Width = 270, Height = 600;

    static readonly BlockingCollection<Action> s_tests = [];

    public static bool IsPossible { get; } = !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 } || StartDisplay();

    static TestWindow()
    {
        var thread = new Thread(static () =>
        {
            foreach (Action test in s_tests.GetConsumingEnumerable())
                test();
        });
        thread.IsBackground = true;
        thread.Start();
    }

    static Snapshot? s_look;

    /// <summary>Runs a test with an empty scene before a camera that sees one unit in each pixel.</summary>
    public static void Run(Action<Snapshot> test)
    {
        var done = new TaskCompletionSource();
        s_tests.Add(() =>
        {
            try
            {
                s_look ??= new Snapshot(Width, Height);
                s_look.Resize(Width, Height);
                s_look.Clear();
                var camera = new SceneObject("Camera").Add<Camera>();
                (camera.OrthographicSize, camera.Background) = (Height / 2, Color.White);
                test(s_look);
                done.SetResult();
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        });
        done.Task.GetAwaiter().GetResult();
    }

    /// <summary>Opens a display of its own, which ends with its last guest.</summary>
    static bool StartDisplay()
    {
        try
        {
            using Process server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1200x2500x24 -nolisten tcp -terminate") { RedirectStandardOutput = true, RedirectStandardError = true })!;
            if (server.StandardOutput.ReadLine() is not { } number)
                return false;
            Environment.SetEnvironmentVariable("DISPLAY", ":" + number);   // only reaches the programs that tests start
            return SetVariable("DISPLAY", ":" + number, 1) == 0
                && Desk.IsThere;   // a first guest, without whom it would stay for ever
        }
        catch (System.ComponentModel.Win32Exception)
        {
            return false;
        }
    }

    /// <summary>For the windowing library of this one.</summary>
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);
}
