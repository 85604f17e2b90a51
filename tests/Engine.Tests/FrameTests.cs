/*
 * Checks what Host promises about a frame: a throwing hook doesn't stop it, a still scene costs no
 * memory, the clocks keep their pace and a paused game stands still. Small components count their
 * calls, throw on purpose or write down what they hear. The test game's Frame takes steps of 1/64
 * second, from which the expected times follow.
 */
using System.Collections;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests;

public class FrameTests
{
    sealed class Idler : Component
    {
        public int Updates;

        protected override void FixedUpdate() => Updates++;
        protected override void Update() => Updates++;
        protected override void LateUpdate() => Updates++;

        public static IEnumerator Sleep()
        {
            yield return new WaitSeconds(1000);
        }
    }

    /// <summary>
    /// Each hook throws its own word, by which its line in the log is recognised.
    /// </summary>
    sealed class Faulty : Component
    {
        protected override void Awake() => throw new InvalidOperationException("awake");
        protected override void Start() => throw new InvalidOperationException("start");
        protected override void Update() => throw new InvalidOperationException("update");
        protected override void OnDestroy() => throw new InvalidOperationException("destroy");
    }

    sealed class Listener : Component
    {
        public string Heard = "";

        protected override void OnPause(bool paused) => Heard += paused ? "pause " : "resume ";
        protected override void OnFocus(bool focused) => Heard += focused ? "in " : "out ";
        protected override void OnQuit() => Heard += "quit ";
    }

    [Fact]
    public void An_exception_in_a_hook_is_logged_and_the_frame_goes_on() => Fresh.Game(static game =>
    {
        Faulty faulty = new SceneObject("Faulty").Add<Faulty>();
        Idler idler = new SceneObject("Idler").Add<Idler>();
        game.Frame();
        faulty.Object.Destroy();
        game.Frame();
        // Two frames with Update and LateUpdate give 4; fixed steps may add to that.
        Assert.True(idler.Updates >= 4);
        // One for each hook. Update throws only in the first frame, since Faulty is destroyed
        // before the second and must not be updated again.
        Assert.Equal(4, game.ErrorLines.Count);
        string[] hooks = ["awake", "start", "update", "destroy"];
        Assert.All(hooks.Zip(game.ErrorLines), static pair =>
        {
            Assert.StartsWith("Faulty on \"Faulty\": ", pair.Second);
            Assert.Contains(pair.First, pair.Second);
        });
    });

    [Fact]
    public void A_frame_in_which_nothing_changes_allocates_nothing() => Fresh.Game(static game =>
    {
        new SceneObject("Camera").Add<Camera>();
        var parent = new SceneObject("Parent", rect: true);
        parent.Add<Canvas>();
        parent.Add<CanvasScaler>();
        parent.Add<VerticalLayout>();
        for (int i = 0; i < 20; i++)
        {
            SceneObject item = new("Item", parent.Transform, rect: true);
            item.Add<Idler>().StartRoutine(Idler.Sleep());
            item.Add<Image>();
            item.Add<Button>();
            new SceneObject("Sprite", item.Transform).Add<SpriteRenderer>();
        }
        // Never lifted, so the finger is held down during the measured frames too.
        game.Platform.Input.Add(new(InputKind.FingerDown, 0, new(540, 1200)));
        // This wait and the next never end within the test, so they are checked in each frame
        // along with the sleeping routines.
        Wait.Until(static () => false).Forget("never");
        Wait.Seconds(1000, parent).Forget("never");
        // Lets a second pass first, so that memory taken once at the start isn't counted.
        game.Seconds(1);
        Assert.Equal(0, game.MemoryOfFrames());
    });

    [Fact]
    public void The_scaled_clock_follows_its_scale_and_the_others_do_not() => Fresh.Game(static game =>
    {
        DateTime utc = Time.UtcNow;
        Time.Scale = .5f;
        // 64 steps make one second: half a second on the scaled clock, with a Delta of 1/128, but
        // a whole one for Real and UtcNow.
        game.Frame(64);
        Assert.Equal((.5f, 1 / 128f, 1, utc.AddSeconds(1)), (Time.Now, Time.Delta, Time.Real, Time.UtcNow));

        Time.Scale = 1;
        // 230400 steps of 1/60 second make 3840 seconds, on top of the 0.5 from before. Adding
        // such small steps in single precision would stray further than the tolerance.
        for (int i = 0; i < 64 * 3600; i++)
            game.Host.Frame(1 / 60f);
        Assert.Equal(3840.5, Time.Now, 1e-2);   // an hour of small steps doesn't wear it down
    });

    [Fact]
    public void A_minimised_game_stands_still_and_hears_of_it() => Fresh.Game(static game =>
    {
        Listener listener = new SceneObject("Listener").Add<Listener>();
        Idler idler = new SceneObject("Idler").Add<Idler>();
        game.Frame();
        int updates = idler.Updates;
        game.Platform.Input.Add(new(InputKind.FocusLost));
        game.Platform.Input.Add(new(InputKind.Pause));
        // None of these ten frames updates anything or is counted, so Time.Frame stays at 1, while
        // the news of the pause itself still arrives.
        game.Frame(10);
        Assert.Equal((updates, 1), (idler.Updates, Time.Frame));

        game.Platform.Input.Add(new(InputKind.Resume));
        game.Platform.Input.Add(new(InputKind.FocusGained));
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        // Whether the end comes from the Close above or from this call, "quit" must be heard only
        // once.
        game.Host.Quit();
        Assert.Equal("out pause resume in quit ", listener.Heard);
        Assert.True(game.Platform.HasQuit);
    });
}
