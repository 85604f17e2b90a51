namespace Pebblewick.Engine.Desktop;

/// <summary>
/// Looks at a scene without a window on the screen:
/// <code>Snapshot.Save("/tmp/shop.png", () => Assets.Find&lt;Template&gt;("UIShop")!.Create(), seconds: 1);</code>
/// On a machine without a display run the program with <c>xvfb-run -a -s "-screen 0 1200x2500x24"</c>. For more than one look at the
/// same scene, make one with <c>new</c>, build something, and call <see cref="Run"/> and <see cref="Save(string)"/> in turn. A process has one
/// window, so it has one of these, too.
/// </summary>
public sealed class Snapshot : IDisposable
{
    const float Step = 1f / 60;

    static readonly TimeSpan s_patience = TimeSpan.FromMinutes(2);   // all cores may be busy
    static Snapshot? s_shared;

    readonly GameWindow m_window;
    readonly string m_data = Directory.CreateTempSubdirectory("pebblewick").FullName;

    public Snapshot(int width = 720, int height = 1600)
    {
        m_window = new GameWindow(new WindowSetup((width, height), m_data, Hidden: true));
        Host = new Host(m_window);
    }

    public Host Host { get; }

    /// <summary>Lets game time pass, as fast as it can.</summary>
    public void Run(float seconds)
    {
        for (float passed = 0; passed < seconds; passed += Step)
        {
            if (!SpinWait.SpinUntil(() => !Host.Working, s_patience))   // game time flies here, jobs on other threads don't
                throw new TimeoutException("A job on another thread doesn't end.");
            m_window.Present();
            m_window.Step(Host, Step);
        }
    }

    public void Resize(int width, int height)
    {
        if (!m_window.Resize(width, height, s_patience))
            throw new TimeoutException($"The window did not take the size {width} × {height}.");
    }

    /// <summary>Takes away all objects, for another scene.</summary>
    public void Clear()
    {
        foreach (SceneObject root in Host.Scene.Roots.ToArray())
            root.Destroy();
    }

    /// <summary>RGBA bytes of the last frame, first row on top.</summary>
    public byte[] Pixels() => m_window.Gpu.Read(0);

    /// <summary>Writes the last frame into a PNG file.</summary>
    public void Save(string file) => File.WriteAllBytes(file, Texture.Png(m_window.Device.ScreenWidth, m_window.Device.ScreenHeight, Pixels()));

    /// <summary>Builds a scene, lets it run and writes what it looks like into a PNG file.</summary>
    public static void Save(string file, Action build, float seconds = .1f, int width = 720, int height = 1600)
    {
        s_shared ??= new Snapshot(width, height);
        s_shared.Resize(width, height);
        s_shared.Clear();
        build();
        s_shared.Run(seconds);
        s_shared.Save(file);
    }

    public void Dispose()
    {
        m_window.Dispose();
        Directory.Delete(m_data, recursive: true);
    }
}
