/*
 * Checks how many quads a particle system or a trail puts on the screen, and where, by stepping a
 * test game and reading the vertices it drew last. Build supplies a system with a burst of 12 and
 * a life of half a second, and the tests change its settings before they let time pass. A frame
 * lasts 1/64 s, so that life is 32 frames, and the expected counts follow from this.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Motion;

public class ParticleTests
{
    /// <summary>In the world, where a unit is a screen pixel. Its particles stand still, 10 units large.</summary>
    static ParticleSystem Build(Transform? parent = null)
    {
        // A test may call Build several times in one game; later calls find the first camera here
        // and add no second one.
        if (Camera.All.Count == 0)
            new SceneObject("Camera").Add<Camera>();
        var system = new SceneObject("Effect", parent).Add<ParticleSystem>();
        system.Sprites.Add(Sprite.Of(new() { Width = 1, Height = 1, Pixels = new byte[4] }));
        (system.Life, system.Speed, system.StartSize, system.Burst) = (new(.5f), default, new(10), 12);
        return system;
    }

    /// <summary>
    /// A quad has four corners, so this counts particles, or the pieces of a trail. Something must
    /// have been drawn before, since LastDrawn is taken as set.
    /// </summary>
    static int Drawn(TestGame game) => game.Platform.Gpu.LastDrawn!.Vertices.Length / 4;

    /// <summary>The middle of all that was drawn, in the world.</summary>
    static Vector2 Middle(TestGame game)
    {
        Vector2 sum = default;
        foreach (Vertex vertex in game.Platform.Gpu.LastDrawn!.Vertices)
            sum += vertex.Position;
        // Math.Max keeps an empty frame from dividing by zero. Subtracting (540, 1200), the pixel
        // where the world's origin lands, turns the mean corner into a place in the world.
        return sum / Math.Max(1, game.Platform.Gpu.LastDrawn!.Vertices.Length) - new Vector2(540, 1200);
    }

    [Fact]
    public void Particles_come_and_go() => Fresh.Game(static game =>
    {
        (string What, Action<ParticleSystem> Set, int[] AfterFrames6And26And58)[] cases =
        [
            ("a burst", static _ => { }, [12, 12, 0]),
            ("later", static system => system.Delay = .25f, [0, 12, 0]),
            ("a stream", static system => (system.Burst, system.Rate) = (0, 64), [6, 26, 32]),
            ("a short stream", static system => (system.Burst, system.Rate, system.Duration) = (0, 64, .25f), [6, 16, 0]),
            ("again and again", static system => (system.Loop, system.Duration) = (true, .75f), [12, 12, 12]),
            ("without any time", static system => system.Life = default, [0, 0, 0]),
        ];
        foreach (var (what, set, expected) in cases)
        {
            ParticleSystem system = Build();
            set(system);
            system.Play();
            List<int> drawn = [];
            // These steps add up to frames 6, 26 and 58. The stream gives 64 a second, one a
            // frame: 6, then 26, then 32, because by frame 58 those older than 32 frames are gone.
            // The short stream stops after 16 frames, and the loop of .75 s bursts anew at frame
            // 48, so 12 are alive at 58.
            foreach (int frames in (int[])[6, 20, 32])
            {
                game.Frame(frames);
                drawn.Add(Drawn(game));
            }
            // The case's name stands on both sides so that a failure shows which case it was.
            Assert.Equal((what, string.Join(' ', expected)), (what, string.Join(' ', drawn)));
            // Without this the next case would count this system's particles as well.
            system.Object.Destroy();
        }
    });

    [Fact]
    public void They_play_with_those_below_until_the_last_is_gone() => Fresh.Game(static game =>
    {
        ParticleSystem parent = Build(), child = Build(parent.Transform);
        parent.AutoPlay = child.AutoPlay = false;
        (child.Loop, child.Rate) = (true, 64);
        // Switching off and on again is what would start a system with AutoPlay, so this shows
        // that the flag holds it back.
        parent.Object.SetActive(false);
        parent.Object.SetActive(true);
        game.Frame();
        Assert.False(parent.IsPlaying);
        parent.Play();
        game.Seconds(.4f);
        Assert.Equal((true, true, .5f), (parent.IsPlaying, child.IsPlaying, parent.Length));
        // At .6 s the parent's burst has outlived its .5 s, while the child loops on: IsPlaying
        // speaks for one system, not for those below it.
        game.Seconds(.2f);
        Assert.Equal((false, true), (parent.IsPlaying, child.IsPlaying));
        // Stopping reaches the child too, but only ends its supply. Its youngest particles live
        // another .5 s, so it still plays after .4 s and is done after .6 s.
        parent.Stop();
        game.Seconds(.4f);
        Assert.True(child.IsPlaying);   // some are still in the air
        game.Seconds(.2f);
        Assert.False(child.IsPlaying);
        parent.Play();
        game.Frame();
        // With clear the particles go at once, so no frame is needed before the check.
        parent.Stop(clear: true);
        Assert.False(parent.IsPlaying || child.IsPlaying);
    });

    [Fact]
    public void They_stay_behind_in_the_world_or_go_along() => Fresh.Game(static game =>
    {
        foreach (bool inWorld in (bool[])[true, false])
        {
            ParticleSystem system = Build();
            system.InWorld = inWorld;
            system.Transform.LocalPosition = new(100, 0, 0);   // put in its place after it was switched on
            game.Frame(2);
            Assert.Equal(100, Middle(game).X, .01f);
            system.Transform.LocalPosition = new(300, 0, 0);
            // The turn is about the system's own place, where its particles sit, so it must not
            // shift their middle.
            system.Transform.LocalAngles = new(0, 0, 90);
            game.Frame();
            Assert.Equal(inWorld ? 100 : 300, Middle(game).X, .01f);
            Assert.Equal(12, Drawn(game));
            system.Object.Destroy();
        }
    });

    [Fact]
    public void A_missing_sprite_shows_nothing_and_harms_nothing() => Fresh.Game(static game =>
    {
        ParticleSystem system = Build();
        system.Sprites = [Sprite.Named("nowhere")];
        ParticleSystem empty = Build();
        empty.Sprites.Clear();
        new SceneObject("Trail").Add<Trail>().Sprite = Sprite.Named("nowhere");
        game.Seconds(.25f);
        // A sprite that can't be found draws nothing, yet the system keeps its time and ends as
        // usual.
        Assert.Equal((0, true), (Drawn(game), system.IsPlaying));
        game.Seconds(1);
        Assert.False(system.IsPlaying || empty.IsPlaying);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_trail_follows_and_shrinks_when_its_object_rests() => Fresh.Game(static game =>
    {
        new SceneObject("Camera").Add<Camera>();
        var trail = new SceneObject("Reward").Add<Trail>();
        (trail.Width, trail.Seconds) = (20, .25f);
        // At 1000 units a second, a trail that remembers .25 s is about 250 units long, plus up to
        // its width of 20. That is 16 frames of movement, hence 10 to 20 pieces.
        Tween.Move(trail.Transform, new(500, 0, 0), .5f).Ease(Ease.Linear).Play();
        game.Seconds(.5f);
        Rect bounds = trail.Bounds;
        Assert.InRange(bounds.Width, 240, 300);
        Assert.InRange(Drawn(game), 10, 20);
        game.Seconds(.5f);
        Assert.InRange(trail.Bounds.Width, 0, 50);
        trail.Transform.LocalPosition = default;
        // Clear drops the points from before the jump; otherwise the trail could stretch over the
        // 500 units back to the start.
        trail.Clear();
        game.Frame(2);
        Assert.InRange(trail.Bounds.Width, 0, 50);
    });

    [Fact]
    public void Flying_particles_allocate_nothing() => Fresh.Game(static game =>
    {
        ParticleSystem system = Build();
        (system.Burst, system.Rate, system.Loop, system.Speed, system.Spin) = (40, 200, true, new(200, 400), new(50));
        Tween.Move(system.Transform, new(500, 0, 0), 5).Play();
        system.Object.Add<Trail>();
        // Two seconds of running let buffers grow to their full size before the measurement. The
        // move takes 5 s, so it is still going on during the 30 measured frames.
        game.Seconds(2);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 30; i++)
            game.Host.Frame(1 / 64f);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    });
}
