using System.Numerics;
using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>A running engine without a window, and the hands and eyes of a test on it.</summary>
public sealed class TestGame : IDisposable
{
    const float Step = 1f / 64;

    readonly SynchronizationContext? m_context = SynchronizationContext.Current;

    public TestGame()
    {
        Platform = new TestPlatform();
        Host = new Host(Platform);
        Dice.Seed(1);
    }

    public TestPlatform Platform { get; }
    public Host Host { get; }

    /// <summary>What was logged as an error so far.</summary>
    public IReadOnlyList<string> ErrorLines => Platform.Lines(LogLevel.Error);

    /// <summary>Runs frames. Jobs on other threads are waited for before each, since game time flies here.</summary>
    public void Frame(int count = 1)
    {
        for (int i = 0; i < count; i++)
        {
            SpinWait.SpinUntil(() => !Host.Working, TimeSpan.FromSeconds(10));
            Platform.Clock.Advance(Step);
            Host.Frame(Step);
        }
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
