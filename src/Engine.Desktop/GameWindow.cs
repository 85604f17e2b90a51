using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

/// <param name="Size">In points of the window system; null opens as high as the screen has room.</param>
/// <param name="Data">The folder for saves; null is the player's own.</param>
/// <param name="Meanwhile">Runs on another thread while the window opens, which takes a while. Takes the game's package.</param>
/// <param name="Alone">Has the folder for saves already; null takes it.</param>
public sealed record WindowSetup((int Width, int Height)? Size = null, string? Data = null, bool Hidden = false, Action<IFiles>? Meanwhile = null, OnlyGame? Alone = null);

/// <summary>The machine that the game runs on: a window and all that belongs to it. A process has one, and it stays on its thread.</summary>
public sealed class GameWindow : IPlatform, IDisposable
{
    /// <summary>After a longer stall the game goes on where it was instead of leaping.</summary>
    const double LongestFrame = .25;

    /// <summary>While nobody sees it, the window only waits to be restored.</summary>
    const double PausedFrame = .1;

    /// <summary>The window may move to another display, but asking for its rate takes a while.</summary>
    const int FramesBetweenQuestions = 60;

    static readonly TimeSpan s_linkPause = TimeSpan.FromSeconds(.5);
    static bool s_opened;

    readonly DesktopClock m_clock = new();
    readonly RaylibGpu m_gpu;
    readonly RaylibInput m_input;
    readonly RaylibAudio m_audio = new();
    readonly CrashLog m_crashes;
    readonly OnlyGame m_alone;
    long m_frameStart = Stopwatch.GetTimestamp(), m_lookedForLink;
    TaskCompletionSource<byte[]>? m_picture;
    int m_displayRate;
    bool m_quit;
    volatile bool m_ended;

    public GameWindow(WindowSetup setup)
    {
        if (s_opened)
            throw new InvalidOperationException("This process has had its window. Textures stay with it, so there can't be another one.");
        s_opened = true;
        if (!Directory.Exists(Places.Package))
            throw new InvalidOperationException("Pebblewick can't find its folder \"content\". If you started it inside an archive, unpack all of that first, and start it there.");
        if (!Desk.IsThere)
            throw new InvalidOperationException("No window can be opened, because there is no display. On a machine without one start the game with xvfb-run.");
        string data = setup.Data ?? Places.Data;
        m_alone = setup.Alone ?? new OnlyGame(data);
        LargeBlocks.GoBackAtOnce();
        Libraries.Find();
        Package = new FolderFiles(Places.Package);
        Task meanwhile = setup.Meanwhile == null ? Task.CompletedTask : Task.Run(() => setup.Meanwhile(Package));
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow
            | (setup.Hidden ? 0 : ConfigFlags.VSyncHint)
            | (OperatingSystem.IsMacOS() ? ConfigFlags.HighDpiWindow : 0));   // elsewhere a window has all pixels of the screen anyway
        if (OperatingSystem.IsMacOS())
            MacDesk.HearLinks();
        (int width, int height) = setup.Size ?? (WindowPlace.FirstWidth, WindowPlace.FirstHeight);
        unsafe
        {
            Raylib.SetTraceLogCallback(&HearLog);
        }
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.InitWindow(width, height, "Pebblewick");
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        if (!Raylib.IsWindowReady())
            throw new InvalidOperationException("No window can be opened: the graphics driver lacks OpenGL 3.3.");
        if (setup.Size == null)
            WindowPlace.FillHeight();
        WindowIcon.Show();
        Raylib.SetExitKey(KeyboardKey.Null);
        m_gpu = new RaylibGpu();
        m_input = new RaylibInput();
        m_crashes = new CrashLog(data);
        Data = new FolderFiles(data);
        Cache = new FolderFiles(setup.Data == null ? Places.Cache : Path.Combine(data, "cache"));
        Secrets = new UserSecrets(data);
        Device = new DesktopDevice(Data, new(data));
        meanwhile.GetAwaiter().GetResult();
    }

    /// <summary>
    /// After these errors Raylib would not fail but crash. One of the system may well come from a gamepad that can't be asked: Raylib does that
    /// before it opens the window, and then takes the error for one of the window.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    static unsafe void HearLog(int level, sbyte* form, sbyte* values)
    {
        const int apiUnavailable = 65542, ofSystem = 65544, formatUnavailable = 65545;
        string[] words = Logging.GetLogMessage((nint)form, (nint)values).Split(' ', 5);
        if (words is not ["GLFW:", "Error:", var number, _, var reason] || !int.TryParse(number, out int code) || code is < apiUnavailable or > formatUnavailable)
            return;
        Desk.Tell("No window can be opened: " + (code == ofSystem ? $"{reason}. If a gamepad is plugged in, try without it." : "the graphics driver lacks OpenGL 3.3."));
        Environment.Exit(2);
    }

    public IClock Clock => m_clock;
    public IFiles Package { get; }
    public IFiles Data { get; }
    public IFiles Cache { get; }
    public IHttp Http { get; } = new NetworkHttp();
    public IDevice Device { get; }
    public IInput Input => m_input;
    public IGpu Gpu => m_gpu;
    public IAudioOut Audio => m_audio;
    public ISecrets Secrets { get; }

    public void Log(LogLevel level, string line)
    {
        m_crashes.Add(line);
        (level == LogLevel.Info ? Console.Out : Console.Error).WriteLine(line);
    }

    public void OpenUrl(string address)
    {
        if (!Browser.IsPage(address))
            return;
        try
        {
            Process.Start(new ProcessStartInfo(new Uri(address).AbsoluteUri) { UseShellExecute = true })?.Dispose();
        }
        catch (Win32Exception)
        {
            Log(LogLevel.Warning, "There is no browser.");   // the error itself names the address, which may hold who the player is
        }
    }

    /// <summary>Lets links of this scheme open the game. It can be played without.</summary>
    public void RegisterLinks(string scheme)
    {
        try
        {
            Registration.Write(scheme, Places.Data);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or System.Security.SecurityException)
        {
            Log(LogLevel.Warning, $"Links won't open the game: {error.Message}");
        }
    }

    public void CopyText(string text) => Raylib.SetClipboardText(text);

    public void Quit() => m_quit = true;

    /// <summary>Adds to what the player does.</summary>
    public void Touch(InputEvent e) => m_input.Add(e);

    /// <summary>Runs the game until it quits or the window is closed.</summary>
    /// <param name="until">Something that runs beside the game, and whose end is the end of it.</param>
    public void Run(Host host, Task? until = null)
    {
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);
        if (OperatingSystem.IsWindows())
            WindowMessages.Listen(host.Quit, moving: () => GoOn(host));
        m_input.Look();   // the window may have got its size only now
        Step(host, 0);
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);   // from now on there is something to see
        Present();
        while (!m_quit)
        {
            Step(host, Wait(host.Paused));
            if (!host.Paused && host.IsDrawn)
                Present();
            LookForLink(host);
            if (m_ended || until is { IsCompleted: true })
                host.Quit();
        }
        if (until is { IsCompleted: true })
            until.GetAwaiter().GetResult();
    }

    /// <summary>A frame while the player drags the window or its edge; the loop waits for the end of that.</summary>
    void GoOn(Host host)
    {
        m_input.LookAtWindow();
        float passed = Pass();
        if (host.Paused)
            return;
        Step(host, passed);
        Present();
    }

    /// <summary>A page leads back to this game by starting another one, which hands over its link.</summary>
    void LookForLink(Host host)
    {
        if (Stopwatch.GetElapsedTime(m_lookedForLink) < s_linkPause)
            return;
        m_lookedForLink = Stopwatch.GetTimestamp();
        string? heard = OperatingSystem.IsMacOS() ? MacDesk.TakeLink() : null;
        if ((heard ?? m_alone.TakeLink()) is not { } link)
            return;
        if (Raylib.IsWindowMinimized())
            Raylib.RestoreWindow();
        Raylib.SetWindowFocused();
        if (link.Length > 0)
            host.OpenLink(link);
    }

    /// <summary>A terminal or a system that ends the program closes the window, so that the game saves.</summary>
    void Close(PosixSignalContext signal) => signal.Cancel = m_ended = true;

    /// <summary>One frame, drawn but not yet shown.</summary>
    internal void Step(Host host, float seconds)
    {
        host.Frame(seconds);
        m_clock.SetPaused(host.Paused);
        m_audio.Update(seconds);
        if (!host.IsDrawn || m_picture is not { } picture)
            return;
        m_picture = null;
        picture.SetResult(m_gpu.Read(0));
    }

    /// <summary>Writes the next frame that is drawn into a PNG file.</summary>
    public async Task SavePicture(string file)
    {
        m_picture ??= new();
        byte[] pixels = await m_picture.Task;
        File.WriteAllBytes(file, Texture.Png(Device.ScreenWidth, Device.ScreenHeight, pixels));
    }

    /// <summary>Answers whether the window took the size in time; it never gets larger than the screen.</summary>
    internal bool Resize(int width, int height, TimeSpan patience)
    {
        Raylib.SetWindowSize(width, height);
        return SpinWait.SpinUntil(() =>
        {
            m_input.Look();
            return (Device.ScreenWidth, Device.ScreenHeight) == (width, height);
        }, patience);
    }

    internal void Present() => Raylib.SwapScreenBuffer();

    /// <summary>Looks for input until the next frame is due, and answers how long the last one took.</summary>
    float Wait(bool paused)
    {
        // The display itself sets the pace, at a whole part of its rate. This only leaves it the last bit of the wait.
        if (Time.Frame % FramesBetweenQuestions == 0)
            m_displayRate = Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor());
        double wish = Math.Max(1, Time.TargetFrameRate), rate = m_displayRate > 0 ? m_displayRate : wish;
        double frame = paused ? PausedFrame : Math.Max(1, Math.Round(rate / wish)) / rate;
        m_input.Look();
        while (Stopwatch.GetElapsedTime(m_frameStart).TotalSeconds < frame * .95)
        {
            Thread.Sleep(1);
            m_input.Look();
        }
        return Pass();
    }

    /// <summary>Begins a frame and answers how long the last one took.</summary>
    float Pass()
    {
        double passed = Stopwatch.GetElapsedTime(m_frameStart).TotalSeconds;
        m_frameStart = Stopwatch.GetTimestamp();
        return (float)Math.Min(passed, LongestFrame);
    }

    /// <summary>Tells the player why there is no game, when there is no window to tell it in.</summary>
    public static void Tell(string text) => Desk.Tell(text);

    /// <summary>Writes down what ended the game and answers where, in a sentence for the player.</summary>
    public string WriteCrash(Exception error) => m_crashes.Write(error);

    public void Dispose()
    {
        m_audio.Dispose();
        m_gpu.Dispose();
        Raylib.CloseWindow();
        m_alone.Dispose();
    }
}
