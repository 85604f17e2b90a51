/*
 * Records in which order the parts of one frame run, from input to destruction. Each participant
 * calls Note, which adds to the static list s_order. The test sets them all up, runs five frames,
 * clears the list and compares what a single further frame leaves in it. Particles can't note
 * anything themselves, so others look at s_spark to tell whether their step has come.
 */
using System.Collections;
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests;

public class FrameOrderTests
{
    static readonly List<string> s_order = [];

    /// <summary>Over with the first step of the particles, which is all that can be seen of it.</summary>
    static ParticleSystem? s_spark;

    static void Note(string what)
    {
        // Immediate repeats are merged, so it doesn't matter how often the layout measures. A part
        // that came back after another one would still show up twice.
        if (s_order.Count == 0 || s_order[^1] != what)
            s_order.Add(what);
    }

    /// <summary>A picture in a layout that notes each of its turns.</summary>
    sealed class Witness : Graphic, IPointerDown, IPointerClick
    {
        public void PointerDown(PointerEvent e) => Note("press");
        public void PointerClick(PointerEvent e) => Note("click");

        protected override void OnFocus(bool focused) => Note("input");
        protected override void FixedUpdate() => Note("fixed step");
        protected override void Update() => Note("update");

        protected override void LateUpdate()
        {
            // By now the particles must have stepped and the spark be over; otherwise "early"
            // spoils the list.
            Note(s_spark is { IsPlaying: true } ? "early" : "after the frame");
            // Asks for the layout and drawing of this frame, which a still picture could do
            // without.
            ContentChanged();
        }

        protected override float Preferred(int axis)
        {
            Note("layout");
            return 100;
        }

        protected override void Draw(Painter painter) => Note("draw");
        protected override void OnRendered() => Note("after drawing");

        public static IEnumerator Steps()
        {
            while (true)
            {
                yield return null;
                Note("routine");
            }
        }
    }

    sealed class Victim : Component
    {
        /// <summary>
        /// Destroys in the middle of the frame, yet OnDestroy is expected as the very last note.
        /// </summary>
        protected override void Update() => Object.Destroy();
        protected override void OnDestroy() => Note("destruction");
    }

    static async Task Flow()
    {
        while (true)
        {
            await Wait.Frame();
            Note("awaited");
        }
    }

    [Fact]
    public void The_parts_of_a_frame_follow_each_other_in_a_fixed_order() => Fresh.Game(static game =>
    {
        new SceneObject("Camera").Add<Camera>();
        var canvas = new SceneObject("Canvas", rect: true);
        canvas.Add<Canvas>();
        canvas.Add<HorizontalLayout>().SizeAlong = true;
        Witness witness = new SceneObject("Witness", canvas.Transform, rect: true).Add<Witness>();
        witness.StartRoutine(Witness.Steps());
        Flow().Forget("flow");
        // Lasts 10 seconds, so it is still running in the frame that counts.
        Tween.Value(0, 1, 10, static _ => Note("tween")).Play();
        (game.Host.Fingers.Down, game.Host.Fingers.Tapped, game.Host.Fingers.Up) = (_ => Note("finger down"), _ => Note("tap"), _ => Note("finger up"));
        game.Frame(5);   // so that a fixed step is due in the next

        // Asked for after the first frames, when the layout has placed the witness.
        Vector2 point = game.ScreenPoint("Witness");
        game.Platform.Input.Add(new(InputKind.FocusGained));
        // Down and up at the same point within one frame make a click and a tap as well.
        game.Platform.Input.Add(new(InputKind.FingerDown, 0, point));
        game.Platform.Input.Add(new(InputKind.FingerUp, 0, point));
        new SceneObject("Victim").Add<Victim>();
        // The callback is expected within the coming frame and reads s_spark only then, so it may
        // be assigned on the next line. A spark that is already over would mean that particles run
        // before clips.
        new SceneObject("Player").Add<ClipPlayer>().Play("missing", static () => Note(s_spark!.IsPlaying ? "clip" : "late clip"));
        // With no burst and no duration it ends at its first step.
        s_spark = new SceneObject("Spark").Add<ParticleSystem>();
        (s_spark.Burst, s_spark.Duration) = (0, 0);
        s_order.Clear();
        game.Frame();
        Assert.Equal(
            ["input", "press", "finger down", "click", "tap", "finger up", "fixed step", "awaited", "update", "routine", "tween", "clip",
                "after the frame", "layout", "draw", "after drawing", "destruction"],
            s_order);
    });
}
