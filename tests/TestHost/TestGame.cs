using System.Numerics;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>A running engine without a window, and the hands and eyes of a test on it.</summary>
public sealed class TestGame : IDisposable
{
    /// <summary>Frames for each drawing where nobody looks: drawing takes more time than all else.</summary>
    public const int Unseen = 8;

    /// <summary>Jobs take parts of a second, but all cores may be busy.</summary>
    static readonly TimeSpan s_patience = TimeSpan.FromMinutes(2);

    readonly SynchronizationContext? m_context = SynchronizationContext.Current;

    /// <param name="tests">Its components can be named in templates, as those of the game can.</param>
    public TestGame(Assembly? tests = null)
    {
        ComponentKinds.Register(Assembly.Load("Pebblewick.Game"));
        if (tests != null)
            ComponentKinds.Register(tests);
        Platform = new TestPlatform();
        HideTools(Platform.Package);
        Host = new Host(Platform);
        Dice.Seed(1);
    }

    public TestPlatform Platform { get; }
    public Host Host { get; }

    /// <summary>Seconds of game time that a frame lasts.</summary>
    public float Step { get; set; } = 1f / 64;

    /// <summary>Runs after each frame.</summary>
    public Action? FrameEnded { get; set; }

    /// <summary>What was logged as an error so far.</summary>
    public IReadOnlyList<string> ErrorLines => Platform.Lines(LogLevel.Error);

    /// <summary>Players see no tools of the team, also where a package for developers was built.</summary>
    static void HideTools(MemoryFiles package)
    {
        if (package.Exists(BundleReleaseManifest.FileName))
            package.Write(BundleReleaseManifest.FileName, Encoding.UTF8.GetBytes(Encoding.UTF8.GetString(package.Read(BundleReleaseManifest.FileName)).Replace("\"developPackage\": true", "\"developPackage\": false")));
    }

    /// <summary>Lets the package be of another build, before the game starts.</summary>
    public void SetBuild(int number)
    {
        string manifest = Encoding.UTF8.GetString(Platform.Package.Read(BundleReleaseManifest.FileName));
        Platform.Package.Write(BundleReleaseManifest.FileName, Encoding.UTF8.GetBytes(Regex.Replace(manifest, "(?<=\"cdnVersion\": )\\d+", $"{number}")));
    }

    /// <summary>Runs frames. Jobs on other threads are waited for before each, since game time flies here.</summary>
    public void Frame(int count = 1)
    {
        for (int i = 0; i < count; i++)
        {
            if (!SpinWait.SpinUntil(() => !Host.Working, s_patience))
                throw new TimeoutException("A job on another thread doesn't end.");
            Platform.Clock.Advance(Step);
            Host.Frame(Step);
            FrameEnded?.Invoke();
        }
    }

    /// <summary>
    /// Bytes that some frames take on this thread. Of several tries the least counts, since tables of the runtime grow now and then.
    /// </summary>
    public long MemoryOfFrames(int count = 20)
    {
        Host.FramesPerDrawing = 1;
        long least = long.MaxValue;
        for (int i = 0; i < 16 && least > 0; i++)   // what is looked at each second falls into some of them
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int frame = 0; frame < count; frame++)
                Host.Frame(Step);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }

    public void Seconds(float seconds) => Frame((int)MathF.Ceiling(seconds / Step));

    /// <summary>Runs frames until the condition holds, and fails the test when that takes longer than this much game time.</summary>
    public void RunUntil(Func<bool> done, float seconds = 10)
    {
        for (float passed = 0; !done(); passed += Step)
        {
            if (passed >= seconds)
                throw new TimeoutException($"Nothing came of it in {seconds} s. Errors: {string.Join('\n', ErrorLines)}");
            Frame();
        }
    }

    /// <summary>The same until some work has ended. When that failed, the test fails with it.</summary>
    public void RunUntil(Task ended, float seconds = 10)
    {
        RunUntil(() => ended.IsCompleted, seconds);
        ended.GetAwaiter().GetResult();
    }

    /// <summary>Gives the window another size.</summary>
    public void Resize(int width, int height)
    {
        (Platform.Device.ScreenWidth, Platform.Device.ScreenHeight) = (width, height);
        Platform.Input.Add(new(InputKind.Resize));
        Frame();
    }

    /// <summary>Presses the back key.</summary>
    public void Back()
    {
        Platform.Input.Add(new(InputKind.KeyDown, Key: Key.Back));
        Platform.Input.Add(new(InputKind.KeyUp, Key: Key.Back));
        Frame();
    }

    /// <summary>The first of the objects that <see cref="Aim.At"/> finds.</summary>
    public SceneObject Find(string path) => Aim.At(path) is [var found, ..] ? found : throw new ArgumentException($"There is no active \"{path}\".");

    /// <summary>The text of the first label on an object or below it.</summary>
    public string TextOf(string path) =>
        Find(path).Find<Label>(inactive: false)?.Text ?? throw new ArgumentException($"\"{path}\" shows no text.");

    /// <summary>Where the middle of an object is on the screen.</summary>
    public Vector2 ScreenPoint(string path)
    {
        Vector2 point = Aim.PointOf(Find(path));
        if (point.X < 0 || point.Y < 0 || point.X >= Platform.Device.ScreenWidth || point.Y >= Platform.Device.ScreenHeight)
            throw new ArgumentException($"\"{path}\" is outside of the screen, at {point}.");
        return point;
    }

    /// <summary>What an object of the interface takes of the screen.</summary>
    public Rect ScreenRect(string path)
    {
        RectTransform item = Find(path).Rect;
        Camera camera = item.Object.FindUp<Canvas>()?.SeenBy ?? Camera.ThatDraws(item.Object.Layer)!;
        Vector3 low = camera.WorldToScreen(item.ToWorld(new(item.Rect.Min, 0))), high = camera.WorldToScreen(item.ToWorld(new(item.Rect.Max, 0)));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    public void Press(Vector2 screen, int finger = 0)
    {
        Platform.Input.Add(new(InputKind.FingerDown, finger, screen));
        Frame();
    }

    public void MoveTo(Vector2 screen, int finger = 0)
    {
        Platform.Input.Add(new(InputKind.FingerMove, finger, screen));
        Frame();
    }

    public void Release(Vector2 screen, int finger = 0)
    {
        Platform.Input.Add(new(InputKind.FingerUp, finger, screen));
        Frame();
    }

    public void Tap(Vector2 screen)
    {
        Press(screen);
        Release(screen);
    }

    /// <summary>Touches the middle of an object as a finger does: what lies over it gets the tap.</summary>
    public void Tap(string path) => Tap(ScreenPoint(path));

    public void Drag(string from, string to) => Drag(ScreenPoint(from), ScreenPoint(to));

    public void Drag(Vector2 from, Vector2 to, int steps = 8)
    {
        Press(from);
        for (int i = 1; i <= steps; i++)
            MoveTo(Vector2.Lerp(from, to, i / (float)steps));
        Release(to);
    }

    public void Dispose()
    {
        SynchronizationContext.SetSynchronizationContext(m_context);
        Platform.Dispose();
    }
}
