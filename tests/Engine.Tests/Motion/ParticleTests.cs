using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Motion;

public class ParticleTests
{
    static ParticleSystem Make(Action<ParticleSystem> set, Transform? parent = null)
    {
        var item = new SceneObject("Effect", parent, active: false);
        item.Transform.LocalScale = new(100);
        var system = item.Add<ParticleSystem>();
        system.Sprites = [Sprite.Named("spark")];
        (system.Speed, system.StartSize, system.Life) = (default, new(10), new(1));
        set(system);
        item.SetActive(true);
        return system;
    }

    [Fact]
    public void It_plays_until_the_last_particle_is_gone() => Fresh.Game(static game =>
    {
        ParticleSystem burst = Make(static system => (system.Burst, system.Duration, system.Delay) = (3, .25f, .5f));
        game.Seconds(.25f);
        Assert.Equal((true, 0), (burst.IsPlaying, burst.Bounds.Width));
        game.Seconds(1.125f);
        Assert.True(burst.IsPlaying);
        game.Seconds(.25f);
        Assert.False(burst.IsPlaying);

        ParticleSystem loop = Make(static system => (system.Burst, system.Duration, system.Loop) = (1, .25f, true));
        game.Seconds(3);
        Assert.True(loop.IsPlaying);
        loop.Stop();
        game.Seconds(.5f);
        Assert.True(loop.IsPlaying);
        game.Seconds(.75f);
        Assert.False(loop.IsPlaying);
        loop.Play();
        game.Frame();
        loop.Stop(clear: true);
        Assert.False(loop.IsPlaying);
        loop.Play();
        loop.Object.SetActive(false);
        Assert.False(loop.IsPlaying);
    });

    [Fact]
    public void Systems_below_play_and_stop_along() => Fresh.Game(static game =>
    {
        ParticleSystem main = Make(static system => system.AutoPlay = false), below = Make(static system => system.AutoPlay = false, main.Transform);
        game.Frame();
        Assert.False(below.IsPlaying);
        main.Play();
        Assert.True(below.IsPlaying);
        main.Stop(clear: true);
        Assert.False(below.IsPlaying);
    });

    [Fact]
    public void Particles_stay_in_the_world_or_go_along() => Fresh.Game(static game =>
    {
        ParticleSystem left = Make(static system => system.Burst = 1), taken = Make(static system => (system.Burst, system.InWorld) = (1, false));
        game.Frame();
        foreach (ParticleSystem system in new[] { left, taken })
            system.Transform.LocalPosition = new(300, 0, 0);
        game.Frame();
        Assert.Equal(-3.1f, left.Bounds.X, .001f);   // a particle of 10 pixels, 300 to the left of its system, in units of 100
        Assert.Equal(-.1f, taken.Bounds.X, .001f);
    });
}
