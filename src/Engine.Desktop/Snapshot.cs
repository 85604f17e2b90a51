namespace Pebblewick.Engine.Desktop;

/// <summary>
/// Looks at a scene without a window on the screen. On a machine without a display run the program with
/// <c>xvfb-run -a -s "-screen 0 1200x2500x24"</c>.
/// <code>
/// Snapshot.Save("/tmp/shop.png", () => Assets.Find&lt;Template&gt;("UIShop")!.Create(), seconds: 1);
/// </code>
/// For several pictures in a row keep one open:
/// <code>
/// using var look = new Snapshot(540, 1200);
/// … build …
/// look.Run(seconds: .5f);
/// look.Save("one.png");
/// </code>
/// </summary>
public sealed class Snapshot : IDisposable
{
    const float Step = 1f / 60;

    static readonly TimeSpan JobPatience = TimeSpan.FromSeconds(10);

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
            SpinWait.SpinUntil(() => !Host.Working, JobPatience);   // game time flies here, jobs on other threads don't
            m_window.Present();
            m_window.Step(Host, Step);
        }
    }

    /// <summary>RGBA bytes of the last frame, first row on top.</summary>
    public byte[] Pixels() => m_window.Gpu.Read(0);

    /// <summary>Writes the last frame into a PNG file.</summary>
    public void Save(string file) => File.WriteAllBytes(file, Texture.Png(m_window.Device.ScreenWidth, m_window.Device.ScreenHeight, Pixels()));

    public static void Save(string file, Action build, float seconds = .1f, int width = 720, int height = 1600)
    {
        using var look = new Snapshot(width, height);
        build();
        look.Run(seconds);
        look.Save(file);
    }

    public void Dispose()
    {
        m_window.Dispose();
        Directory.Delete(m_data, recursive: true);
    }
}
