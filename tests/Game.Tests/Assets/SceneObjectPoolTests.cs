/*
 * Checks how the pool hands out copies of scene objects and templates, takes them back and forgets
 * those that are gone. CreateObject or CreateTemplate gives a waiting copy or makes a new one,
 * BackToPool returns it in one of several modes, and PoolUpdate looks from time to time for copies
 * that were hidden or destroyed without being returned. Tests that depend on this check have to
 * let time pass and call PoolUpdate themselves.
 */
using System.Numerics;
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.SceneObjectPool;

namespace Pebblewick.Tests.Assets;

public class SceneObjectPoolTests
{
    /// <summary>
    /// Has a parent, a shifted child and a hidden child, so that a wrong parent, place or active
    /// state would show in a copy.
    /// </summary>
    static SceneObject Crate()
    {
        var yard = new SceneObject("Yard");
        var crate = new SceneObject("Crate", yard.Transform);
        crate.Transform.LocalPosition = new(5, 6, 7);
        var lid = new SceneObject("Lid", crate.Transform);
        lid.Transform.LocalPosition = new(1, 2, 3);
        _ = new SceneObject("Label", crate.Transform, active: false);
        return crate;
    }

    static void OpenTemplate(string name, string xml) =>
        AssetBundle.Open("test", new("test", BundleArchive.Write([(name + ".xml", Encoding.UTF8.GetBytes(xml))])));

    [Fact]
    public void The_copy_that_came_back_first_is_taken_first_and_stands_beside_its_source() => Fresh.Game(static game =>
    {
        SceneObject crate = Crate();
        var pool = new SceneObjectPool();
        // A copy stands for its source: b is asked for with a, yet belongs to the crate's copies.
        SceneObject a = pool.CreateObject(crate, CacheLevel.NoRelease), b = pool.CreateObject(a, CacheLevel.NoRelease);
        // Moved away and scaled, so that the last check can tell whether the pool puts a copy back
        // beside its source.
        a.Transform.SetParent(null);
        a.Transform.LocalScale = new(9);
        pool.BackToPool(b, BackPoolMode.Hide);
        pool.BackToPool(a, BackPoolMode.Hide);
        // A second return changes the visibility but not the queue. b keeps its place before a,
        // and the third request below gets a new copy, so b was not queued twice.
        pool.BackToPool(b, BackPoolMode.Active);

        Assert.True(b.ActiveSelf);
        Assert.Same(b, pool.CreateObject(crate, CacheLevel.NoRelease));
        Assert.Same(a, pool.CreateObject(b, CacheLevel.NoRelease));
        Assert.NotSame(b, pool.CreateObject(crate, CacheLevel.NoRelease));
        Assert.True(a.ActiveInHierarchy);
        Assert.Equal((crate.Transform.Parent, crate.Transform.World), (a.Transform.Parent, a.Transform.World));
    });

    [Fact]
    public void Copies_that_were_hidden_and_dropped_come_back_by_themselves() => Fresh.Game(static game =>
    {
        SceneObject crate = Crate();
        var pool = new SceneObjectPool();
        // The level decides what happens to a copy that is merely hidden: Cache5min lets the pool
        // take it back by itself, NoRelease leaves it to its user.
        SceneObject kept = pool.CreateObject(crate, CacheLevel.NoRelease), shown = pool.CreateObject(crate, CacheLevel.Cache5min);
        SceneObject dropped = pool.CreateObject(crate, CacheLevel.Cache5min), gone = pool.CreateObject(crate, CacheLevel.NoRelease);
        kept.SetActive(false);
        dropped.SetActive(false);
        gone.Destroy();
        // The check does not run on every update: the destroyed copy is still known after .9
        // seconds and forgotten after 1.6.
        Wait(.9f);
        Assert.True(pool.IsCacheObject(gone));
        Wait(.7f);
        Assert.False(pool.IsCacheObject(gone));
        Assert.Same(dropped, pool.CreateObject(crate, CacheLevel.NoRelease));
        Assert.NotSame(kept, pool.CreateObject(crate, CacheLevel.NoRelease));

        // A copy keeps the level at which it was made, and a hidden parent hides it, too.
        shown.Transform.Parent!.Object.SetActive(false);
        Wait(1.6f);
        Assert.Same(shown, pool.CreateObject(crate, CacheLevel.NoRelease));

        void Wait(float seconds)
        {
            for (float passed = 0; passed < seconds; passed += .1f)
            {
                game.Seconds(.1f);
                // Updates follow each small step, as the pool notices nothing between them.
                pool.PoolUpdate();
            }
        }
    });

    [Fact]
    public void A_returned_copy_can_be_put_in_order_at_once_or_for_the_next_use() => Fresh.Game(static game =>
    {
        SceneObject crate = Crate();
        var pool = new SceneObjectPool();
        // ActiveReset restores the children during the return, HideReset when the copy is next
        // taken. Label is therefore still active after the second return, but not after the next
        // CreateObject.
        foreach ((BackPoolMode mode, bool active, bool atOnce) in new[] { (BackPoolMode.ActiveReset, true, true), (BackPoolMode.HideReset, false, false) })
        {
            SceneObject copy = pool.CreateObject(crate, CacheLevel.NoRelease);
            // Disturbs the copy in both ways that a reset must undo, place and active state.
            copy.At("Lid")!.Transform.LocalPosition = default;
            copy.At("Label")!.SetActive(true);
            pool.BackToPool(copy, mode);
            Assert.Equal((active, !atOnce), (copy.ActiveSelf, copy.At("Label")!.ActiveSelf));

            Assert.Same(copy, pool.CreateObject(crate, CacheLevel.NoRelease));
            Assert.Equal((new Vector3(1, 2, 3), false), (copy.At("Lid")!.Transform.LocalPosition, copy.At("Label")!.ActiveSelf));
            pool.BackToPool(copy, BackPoolMode.Hide);
        }
    });

    [Fact]
    public void Templates_are_reused_wherever_their_last_copy_was() => Fresh.Game(static game =>
    {
        OpenTemplate("Puff", """<Node name="Puff" pos="1 2 3"><Node name="Cloud" pos="4 0 0" /></Node>""");
        var pool = new SceneObjectPool();
        var window = new SceneObject("Window");
        // One hidden copy is put under the window in advance, and the next CreateTemplate must
        // take that one.
        pool.PreLoadTemplate("Puff", window.Transform, 1, CacheLevel.NoRelease);
        SceneObject ready = window.Transform[0].Object;
        Assert.False(ready.ActiveSelf);
        SceneObject puff = pool.CreateTemplate("Puff", window.Transform, CacheLevel.NoRelease, logError: true)!;
        Assert.Same(ready, puff);
        // Under a given parent the copy stands at zero, and the template's own 1 2 3 is not used.
        // Without a parent, further down, it is.
        Assert.Equal((window.Transform, Vector3.Zero), (puff.Transform.Parent, puff.Transform.LocalPosition));
        puff.At("Cloud")!.Transform.LocalPosition = default;
        pool.BackToPool(puff, BackPoolMode.HideReset);
        // The waiting copy lies inside a hidden window. It must be taken out of it, or it would
        // stay invisible.
        window.SetActive(false);

        // Asked for in another case, the template is the same.
        Assert.Same(puff, pool.CreateTemplate("puff", null, CacheLevel.NoRelease, logError: true));
        Assert.Equal((true, new Vector3(1, 2, 3)), (puff.ActiveInHierarchy, puff.Transform.Position));
        Assert.Equal(new Vector3(4, 0, 0), puff.At("Cloud")!.Transform.LocalPosition);

        Assert.Null(pool.CreateTemplate("Nothing", null, CacheLevel.NoCache, logError: false));
        Assert.Empty(game.ErrorLines);
        Assert.Null(pool.CreateTemplate("Nothing", null, CacheLevel.NoRelease, logError: true));
        Assert.EndsWith(" res Nothing not exist!", Assert.Single(game.ErrorLines));
    });

    [Fact]
    public void What_was_destroyed_is_forgotten() => Fresh.Game(static game =>
    {
        SceneObject crate = Crate();
        var pool = new SceneObjectPool();
        SceneObject[] copies = [.. Enumerable.Range(0, 4).Select(_ => pool.CreateObject(crate, CacheLevel.NoRelease))];
        (SceneObject lost, SceneObject free, SceneObject taken, SceneObject last) = (copies[0], copies[1], copies[2], copies[3]);
        // Taken out of the yard, which is destroyed below and would else take the copies with it.
        foreach (SceneObject copy in copies)
            copy.Transform.SetParent(null);
        pool.BackToPool(free, BackPoolMode.Hide);
        lost.Destroy();
        crate.Transform.Parent!.Object.Destroy();
        game.Seconds(2);
        pool.PoolUpdate();
        // With the source gone, the waiting copy is dropped and destroyed. Those in use stay known
        // until they are returned.
        Assert.Equal([false, false, true, true], copies.Select(pool.IsCacheObject));
        // A return finds no source to wait for, so the copy is destroyed instead of queued.
        pool.BackToPool(taken, BackPoolMode.Hide);
        Assert.Equal([true, true, true, false], copies.Select(static copy => copy.Destroyed));
        Assert.False(pool.IsCacheObject(taken));
        // The last copy can still serve as a source, but it is not handed out as its own copy.
        Assert.NotSame(last, pool.CreateObject(last, CacheLevel.NoRelease));
    });

    [Fact]
    public void A_copy_that_is_destroyed_while_it_waits_is_forgotten() => Fresh.Game(static game =>
    {
        SceneObject crate = Crate();
        var pool = new SceneObjectPool();
        SceneObject[] copies = [.. Enumerable.Range(0, 3).Select(_ => pool.CreateObject(crate, CacheLevel.NoRelease))];
        foreach (SceneObject copy in copies)
            pool.BackToPool(copy, BackPoolMode.Hide);
        // The middle one of the queue goes, and the other two must still come out in their order.
        copies[1].Destroy();
        game.Seconds(1);
        pool.PoolUpdate();
        Assert.Equal([true, false, true], copies.Select(pool.IsCacheObject));
        Assert.Equal([copies[0], copies[2]], [pool.CreateObject(crate, CacheLevel.NoRelease), pool.CreateObject(crate, CacheLevel.NoRelease)]);
    });

    [Fact]
    public void An_emptied_pool_leaves_nothing_behind() => Fresh.Game(static game =>
    {
        SceneObject crate = Crate();
        var pool = new SceneObjectPool();
        pool.PreLoadSceneObject(crate, 3, null, CacheLevel.NoRelease, BackPoolMode.Hide);
        // The yard and three copies, which stand at the root because no parent was given.
        Assert.Equal(1 + 3, game.Host.Scene.Roots.Count);
        SceneObject taken = pool.CreateObject(crate, CacheLevel.NoRelease), plain = pool.CreateObject(crate, CacheLevel.NoCache);
        // Releases the copy from the pool's care, so DisposeAll leaves it standing while it
        // destroys the other one in use.
        pool.FreeToDispose(plain);
        pool.DisposeAll();
        Assert.Equal((true, false), (taken.Destroyed, plain.Destroyed));
        Assert.Equal([crate, plain], [crate.Transform.Parent![0].Object, crate.Transform.Parent[1].Object]);
        // Returned to a pool that has let it go, the copy is destroyed even though the mode asks
        // for it to stay active.
        pool.BackToPool(plain, BackPoolMode.Active);
        Assert.True(plain.Destroyed);
        // Just the yard is left, so the waiting copies are gone as well.
        Assert.Single(game.Host.Scene.Roots);
    });
}
