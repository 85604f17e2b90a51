/*
 * Checks effects from creation to their return to the pool, in real frames of a test game. Effects
 * opens a bundle of small templates and makes the manager, CreateEffect hands out a handle whose
 * EffectObj is the pooled copy, and Run moves time on while ticking the manager. Handles are set
 * up by chained calls and begin with Play; when an effect is over, its copy is hidden and
 * EffectObj becomes null. Run reaches the manager through EffectManager.Instance, so a manager has
 * to be made before it.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Assets;

public class EffectManagerTests
{
    /// <summary>Effects that last for half a second: "Puff" of particles and "Nod" of a clip.</summary>
    static EffectManager Effects()
    {
        // The depth of 7 on Puff's root matters to the test of targets, which expects it to
        // survive SetPosition.
        AssetBundle.Open("test", new("test", BundleArchive.Write([
            ("Puff.xml", """<Node pos="0 0 7"><ParticleSystem sprites="sprite:puff" burst="1" duration=".5" life=".5 .5" /></Node>"""u8.ToArray()),
            ("Nod.xml", """<Node><ClipPlayer default="clip:nodding" autoPlay="false" /></Node>"""u8.ToArray()),
            ("nodding.clip", "length 30"u8.ToArray()),
        ])));
        return new EffectManager();
    }

    static void Run(TestGame game, float seconds)
    {
        // Ends with the first frame that reaches the time, so it can overshoot by part of a frame.
        // Checks therefore keep some distance from the moment at which something is due.
        for (float end = Time.Now + seconds; Time.Now < end;)
        {
            game.Frame();
            EffectManager.Instance!.Update();
            EffectManager.Instance.Update();   // the game ticks it twice a frame, too
        }
    }

    [Fact]
    public void An_effect_goes_back_to_its_pool_when_it_is_over() => Fresh.Game(static game =>
    {
        EffectManager effects = Effects();
        // Both kinds of effect go through the same steps; the delegate lets the second half ask
        // for another of the same kind.
        foreach (Func<EffectBase> create in new Func<EffectBase>[] { () => effects.CreateEffect<ParticleEffect>("Puff"), () => effects.CreateEffect<AnimationEffect>("Nod") })
        {
            int completed = 0;
            EffectBase effect = create();
            // Kept apart from the handle, because EffectObj is null once the effect is over.
            SceneObject copy = effect.EffectObj!;
            Assert.False(copy.ActiveSelf);
            effect.OnComplete(() => completed++).Play();
            Assert.True(copy.ActiveSelf);
            // After .4 seconds the half second is not yet up; after .75 in all it is, and the
            // completion has come exactly once.
            Run(game, .4f);
            Assert.Equal((copy, 0), (effect.EffectObj, completed));
            Run(game, .35f);
            Assert.Equal((null, false, 1), (effect.EffectObj, copy.ActiveSelf, completed));

            // What is over has no say in what its copy shows next.
            EffectBase next = create();
            next.Play();
            // The old handle has lost its copy, which now belongs to next. If these calls still
            // reached it, the copy would be hidden or shrunk to nothing.
            effect.ForceRecovery();
            effect.SetScale(default);
            Run(game, .1f);
            Assert.Equal((copy, true, Vector3.One), (next.EffectObj, copy.ActiveSelf, copy.Transform.LocalScale));
        }
    });

    [Fact]
    public void A_trail_stays_until_it_has_faded() => Fresh.Game(static game =>
    {
        AssetBundle.Open("tail", new("tail", BundleArchive.Write([("Tail.xml", """<Node><Trail seconds=".5" /></Node>"""u8.ToArray())])));
        EffectBase tail = new EffectManager().CreateEffect<ParticleEffect>("Tail");
        tail.Play();
        // Ten moves of .1 seconds make a full second, twice the trail's own .5. The effect lives
        // on because every move lays fresh trail; .7 seconds at rest then let it fade.
        for (int i = 0; i < 10; i++)
        {
            tail.SetPosition(new(i * 100, 0, 0));
            Run(game, .1f);
        }
        Assert.NotNull(tail.EffectObj);
        Run(game, .7f);
        Assert.Null(tail.EffectObj);
    });

    [Fact]
    public void It_stands_on_its_target_or_beside_it_and_follows() => Fresh.Game(static game =>
    {
        EffectManager effects = Effects();
        var board = new SceneObject("Board");
        Transform cell = new SceneObject("Cell", board.Transform) { Layer = Layers.Map }.Transform;
        (cell.LocalPosition, cell.LocalScale) = (new(10, 20, 0), new(100));

        // The offset of 1 shows in three of the four results: as the child's local x, as 50 + 1 =
        // 51 beside the moved cell, and as 10 + 1 = 11 where following is off.
        EffectBase Puff() => effects.CreateEffect<ParticleEffect>("Puff").SetOffset(new(1, 0, 0));
        Transform child = Puff().SetTarget(cell, asChild: true).EffectObj!.Transform;
        Transform kept = Puff().SetPosition(new(3, 4, 99)).SetTarget(cell, asChild: true, keepWorld: true).EffectObj!.Transform;
        EffectBase beside = Puff().SetTarget(cell), left = Puff().SetTarget(cell).SetSyncPosition(false);
        beside.Play();
        left.Play();
        // The cell moves by 40 after Play, which tells those that follow from the one that stays.
        cell.LocalPosition = new(50, 20, 0);
        Run(game, .05f);

        Assert.Equal((cell, new Vector3(1, 0, 0), Layers.Map), (child.Parent, child.LocalPosition, child.Object.Layer));
        // With keepWorld the copy stays at x 3 and y 4 when it is attached and then moves along by
        // 40, hence the subtraction. Its z is the template's 7 and not the 99 passed to
        // SetPosition.
        Assert.Equal((cell, 3f, 4f, 7f), (kept.Parent, kept.Position.X - 40, kept.Position.Y, kept.Position.Z));
        // Without asChild the copy hangs under the target's parent, so its place is measured in
        // the board's space and is not scaled by the cell's 100.
        Assert.Equal((board.Transform, new Vector3(51, 20, 0)), (beside.EffectObj!.Transform.Parent, beside.EffectObj.Transform.LocalPosition));
        Assert.Equal(new Vector3(11, 20, 0), left.EffectObj!.Transform.LocalPosition);
    });

    [Fact]
    public void A_delayed_effect_starts_late_or_not_at_all() => Fresh.Game(static game =>
    {
        EffectManager effects = Effects();
        List<string> told = [];
        // One completion is registered before SetDelay and one after it. The first comes between
        // .25 and .55 seconds after Play, the second between .55 and .85, so the order of the
        // chained calls matters.
        EffectBase Late(string name) => effects.CreateEffect<ParticleEffect>("Puff").OnComplete(() => told.Add(name + " early")).SetDelay(.25f)
            .OnStart(() => told.Add(name + " starts")).OnComplete(() => told.Add(name + " ends"));

        Late("a").Play();
        EffectBase cancelled = Late("b");
        SceneObject copy = cancelled.EffectObj!;
        cancelled.Play();
        // Recovery during the delay prevents the start and frees the copy at once, yet both
        // completions of "b" still come at their times.
        cancelled.ForceRecovery();
        Run(game, .25f);
        Assert.Empty(told);
        Assert.Same(copy, effects.CreateEffect<ParticleEffect>("Puff").EffectObj);
        Run(game, .3f);
        Assert.Equal(["a starts", "a early", "b early"], told);
        Run(game, .3f);
        Assert.Equal(["a starts", "a early", "b early", "a ends", "b ends"], told);
    });

    [Fact]
    public void Completions_come_whatever_is_missing() => Fresh.Game(static game =>
    {
        EffectManager effects = Effects();
        List<string> told = [];
        // This one is not played, so its completion must not run.
        effects.CreateEffect<ParticleEffect>("").OnComplete(static () => throw new InvalidOperationException("mine"));
        // Without a template there is nothing to wait for, and the completion comes within the
        // first .05 seconds. The next effect has no name either, but its extra .25 seconds hold it
        // back until the second check.
        effects.CreateEffect<AnimationEffect>("Nothing").SetScale(Vector3.One).OnComplete(() => told.Add("missing")).Play();
        effects.CreateEffect<ParticleEffect>("").OnComplete(() => told.Add("no name"), .25f).Play();
        // The condition is false as soon as anything has been told, and the completion is then
        // dropped, not postponed.
        effects.CreateEffect<ParticleEffect>("Puff").OnComplete(() => told.Add("refused"), 0, () => told.Count == 0).Play();
        Assert.Throws<ArgumentException>(() => effects.CreateEffect<ParticleEffect>("Puff").OnComplete(() => { }, -1));
        Run(game, .05f);
        Assert.Equal(["missing"], told);
        Run(game, .7f);
        Assert.Equal(["missing", "no name"], told);
    });

    [Fact]
    public void An_effect_without_a_template_shows_nothing_and_says_so() => Fresh.Game(static game =>
    {
        EffectBase effect = Effects().CreateEffect<ParticleEffect>("Effect_c_chest_3");
        Assert.Null(effect.EffectObj);
        // The one error line comes from the creation. The calls that follow find no copy and add
        // nothing to it.
        Assert.Single(game.ErrorLines);
        effect.SetScale(Vector3.One).SetPosition(default).Play();
        effect.Stop(immediate: true);
        Assert.Single(game.ErrorLines);
    });

    [Fact]
    public void All_effects_can_be_ended_without_a_word() => Fresh.Game(static game =>
    {
        EffectManager effects = Effects();
        // Three states are ended together: playing, waiting for its delay, and already recovered
        // without having been played.
        EffectBase playing = effects.CreateEffect<ParticleEffect>("Puff"), waiting = effects.CreateEffect<ParticleEffect>("Puff");
        EffectBase unplayed = effects.CreateEffect<ParticleEffect>("Puff");
        SceneObject[] copies = [playing.EffectObj!, waiting.EffectObj!, unplayed.EffectObj!];
        playing.OnComplete(static () => throw new InvalidOperationException()).Play();
        waiting.SetDelay(.1f).Play();
        unplayed.ForceRecovery();
        effects.RecoveryEffect();
        Run(game, 1);
        Assert.All(copies, static copy => Assert.False(copy.ActiveSelf));
        // Three new effects must get the three old copies, in whatever order. A copy that had been
        // put back twice would turn up twice and leave the set too small.
        Assert.Equal(copies.ToHashSet(), copies.Select(_ => effects.CreateEffect<ParticleEffect>("Puff").EffectObj!).ToHashSet());
    });

    [Fact]
    public void An_effect_plays_whenever_its_house_comes_into_view() => Fresh.Game(static game =>
    {
        Effects();
        var house = new SceneObject("House", active: false).Add<BuildingEffectModule>();
        // Set while the house is still inactive, so that the name is there when it is first shown.
        house.m_effectName = "Puff";
        for (int i = 0; i < 3; i++)
        {
            house.Object.SetActive(true);
            Run(game, .25f);
            // One child on every pass means that copies do not pile up. The first pass hides the
            // house in the middle of the effect, the second after its end, and the pass after each
            // must play again.
            Assert.Equal((1, true), (house.Transform.Count, house.Transform[0].Object.ActiveInHierarchy));
            if (i == 1)
                Run(game, 1);   // over, and back in its pool
            house.Object.SetActive(false);
        }
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_red_dot_glows_as_long_as_it_is_seen() => Fresh.Game(static game =>
    {
        AssetBundle.Open("dots", new("dots", BundleArchive.Write([("BattlePassDotEffect_Idle.xml", "<Node><ParticleSystem sprites=\"sprite:glow\" loop=\"true\" /></Node>"u8.ToArray())])));
        Effects();
        Transform dot = new SceneObject("Dot").Add<UIHudDotModule>().Transform;
        // Two seconds are far more than Puff lasts; the looping glow must still be there.
        Run(game, 2);
        Assert.Equal((1, UIEffectModule.ITEM_SCALE), (dot.Count, dot[0].LocalScale));
        dot.Object.SetActive(false);
        Run(game, .1f);
        // ActiveSelf is asked for, because the hidden parent alone would make ActiveInHierarchy
        // false.
        Assert.False(dot[0].Object.ActiveSelf);
    });
}
