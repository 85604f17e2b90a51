/*
 * Plays presets through AgileManager and checks the order of their callbacks, where the flying
 * things stand, and what is destroyed, kept or given back at the end. Open must come first in a
 * test: it loads the presets "go" and "nod", builds the cameras and the layer, and waits for
 * AgileManager.Init. A play is then a chain of settings closed by Play or WaitComplete, and Run
 * moves the game on and ticks the manager. Callbacks write into the shared list s_told, which is
 * compared with the expected order.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

public class AgileManagerTests
{
    /// <summary>
    /// Static, so that static lambdas can write to it without capturing anything. The tests count
    /// on finding it empty, and those with a second part clear it in between.
    /// </summary>
    static readonly List<string> s_told = [];

    /// <summary>The layer of the flights at the side of a world with a board, and the preset "go": a second to where the game says.</summary>
    static void Open(TestGame game)
    {
        // "nod" keeps the default step, 64 units to the right of where the object stands, so it
        // needs no goal. "go" takes its goal from the chain.
        Presets.Load(game, Presets.Of("go", Presets.Move("go", static move => move.posType = MoveType.MoveToTarget)), Presets.Of("nod", Presets.Move("nod")));
        new SceneObject("MergeCamera").Add<Camera>().Object.Add<AgileWorkingCamera>();
        // The flights have a camera of their own, 20000 up and away from the world. It draws
        // nothing but the Agile layer, so positions of flying things are expected around that
        // height.
        Camera flights = new SceneObject("AgileCamera") { Transform = { Position = new(0, 20000, 0) } }.Add<Camera>();
        (flights.Mask, flights.OrthographicSize) = (1 << Layers.Agile, 600);
        _ = new SceneObject("Agile") { Layer = Layers.Agile };
        Task init = AgileManager.Init();
        // Init needs frames to finish, so the game runs until the task is done. GetResult then
        // throws if it failed, which would otherwise go unnoticed.
        game.RunUntil(() => init.IsCompleted);
        init.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Plays whole frames until the clock has reached the end, so it may run over by part of a
    /// frame, and zero seconds run none. Tests use it in place of game.Seconds because the manager
    /// has to be ticked as well.
    /// </summary>
    static void Run(TestGame game, float seconds)
    {
        for (float end = Time.Now + seconds; Time.Now < end;)
        {
            game.Frame();
            AgileManager.Update();
            AgileManager.Update();   // the game ticks it twice a frame, too
        }
    }

    /// <summary>
    /// Collects the components below the root and leaves out inactive objects.
    /// </summary>
    static List<T> All<T>(SceneObject root) where T : Component
    {
        List<T> found = [];
        root.All(found, inactive: false);
        return found;
    }

    static Action Tell(string what) => () => s_told.Add(what);

    [Fact]
    public void A_play_waits_acts_on_its_way_and_ends() => Fresh.Game(static game =>
    {
        Open(game);
        var frog = new SceneObject("Frog", active: false);
        bool may = false;
        AgileManager.BaseMode mode = AgileManager.Mode2("nod", frog).Delay(.5f).SetTimeScale(2).AutoOriginal()
            .OnStart(target => s_told.Add($"{target.Name} starts")).TimeAction(.5f, _ => s_told.Add("half")).TimeAction(.25f, _ => s_told.Add("allowed"), () => may)
            .OnSubItemComplete(step => s_told.Add($"step {step}")).OnAllComplete(Tell("end"));
        // The time scale stretches the motion and not the delay: .5 + 1 * 2 = 2.5.
        Assert.Equal(2.5f, mode.GetDuration());
        // Time that passes before Play does not count towards the delay.
        Run(game, .25f);
        mode.Play();
        Run(game, .2f);
        // The object was inactive from the start and is switched on when its delay is over, not
        // when Play is called.
        Assert.False(frog.ActiveSelf);
        Run(game, 1);
        Assert.Equal((true, true), (frog.ActiveSelf, AgileManager.IsPlaying()));
        Assert.Equal(["Frog starts"], s_told);
        Run(game, .25f);
        may = true;
        Run(game, 1);
        // The action at .25 is due before the one at .5 but is held back by its condition. It is
        // told once "may" has turned true, and so comes after "half".
        Assert.Equal(["Frog starts", "half", "allowed", "step 1", "end"], s_told);
        // AutoOriginal puts the frog back to zero; without it "nod" would leave it 64 to the
        // right.
        Assert.Equal((default, false), (frog.Transform.LocalPosition, AgileManager.IsPlaying()));
    });

    [Fact]
    public void A_flight_ends_when_it_goes_with_its_screen() => Fresh.Game(static game =>
    {
        Open(game);
        var screen = new SceneObject("Screen");
        // Depth ties the flight to the screen. "go" takes a second, so an end within .4 s can come
        // from nothing but the loss of the screen.
        AgileManager.Mode1("go").Depth(screen.Transform, 1).MoveFromTo(default, new(1000, 0, 0)).OnAllComplete(Tell("end")).Play();
        Run(game, .2f);
        Assert.Empty(s_told);
        screen.Destroy();
        Run(game, .2f);
        Assert.Equal(["end"], s_told);
    });

    [Fact]
    public void Every_play_ends() => Fresh.Game(static game =>
    {
        Open(game);
        SceneObject frog = new("Frog"), gone = new("Gone"), carried = new("Carried");
        gone.Destroy();
        // An unknown preset, an empty name and a destroyed target have nothing to play, yet their
        // callers must still hear of the end. An action that is due later is told as well.
        AgileManager.Mode2("hop", frog).OnAllComplete(Tell("missing")).TimeAction(1, _ => s_told.Add("its action")).Play();
        AgileManager.Mode2("", frog).OnAllComplete(Tell("nameless")).Play();
        AgileManager.Mode2("nod", gone).OnAllComplete(Tell("gone")).Play();
        AgileManager.Mode1("hop").Object(carried).OnAllComplete(Tell("flight")).Play();
        // Nothing may be told from inside Play; the callbacks come with the following ticks.
        Assert.Empty(s_told);
        Run(game, .1f);
        // Sorted, because the order among these four plays is not part of the rule.
        Assert.Equal(["flight", "gone", "its action", "missing", "nameless"], s_told.Order());
        // A flight owns the object it was given and destroys it at the end, even if its preset is
        // missing.
        Assert.True(carried.Destroyed);

        // Two on one object: the second hears of the end, too.
        s_told.Clear();
        AgileManager.Mode2("nod", frog).OnAllComplete(Tell("first")).Play();
        AgileManager.Mode2("nod", frog).OnAllComplete(Tell("second")).Play();
        // One second and a bit is enough for both, so the second play does not wait for its turn.
        Run(game, 1.1f);
        Assert.Equal(["first", "second"], s_told);
    });

    [Fact]
    public void Things_fly_over_the_place_where_they_are_seen() => Fresh.Game(static game =>
    {
        Open(game);
        AgileManager.Mode1Agile flight = AgileManager.Mode1("nod").ChangeAgile("go").Image("c_build_1");
        // The star is made by Play, so there is no transform to ask for before.
        Assert.Null(flight.GetTrans());
        flight.MoveFromTo(new(-400, 0, 0), new(400, 800, 0)).OnSubItemComplete(static step => s_told.Add($"step {step}"))
            .OnSubItemComplete(static (_, star) => s_told.Add($"{star.Transform.Position.Y}")).OnAllComplete(Tell("landed")).Play();
        AgileManager.Mode1("go").Image("c_build_1", new(50)).MoveFromTo(default, default).Play();
        Transform star = game.Find("Agile/AgileSprite").Transform;
        Assert.Same(star, flight.GetTrans());
        // The start of -400 in the world becomes -200 before the flights' camera, and the height
        // counts from 20000. The goal of 800 becomes 20400 in the same way.
        Assert.Equal((Layers.Agile, new Vector3(-200, 20000, 0)), (star.Object.Layer, star.Position));
        Transform next = star.Parent![star.Index + 1];
        // An image size of 50 gives half the scale of the first star, and the later flight lies
        // above the earlier one.
        Assert.Equal((.5f, true), (next.Scale.X / star.Scale.X, next.Object.Get<SortingGroup>()!.Order > star.Object.Get<SortingGroup>()!.Order));
        Run(game, .95f);
        Assert.Equal(20400, star.Position.Y, 30f);
        Run(game, .1f);
        Assert.True(star.Destroyed);
        // The step handlers run before the end is told, and while the star still exists, at its
        // exact goal.
        Assert.Equal(["step 1", "20400", "landed"], s_told);
    });

    [Fact]
    public void An_object_that_flew_goes_back_to_its_pool() => Fresh.Game(static game =>
    {
        Open(game);
        SceneObject pooled = SceneObjectPool.Instance.CreateObject(new("Frog"), SceneObjectPool.CacheLevel.NoRelease);
        AgileManager.Mode1("go").Object(pooled).Delay(.25f).MoveFromTo(default, new(100, 0, 0)).Play();
        // With a delay the object is hidden from Play until its flight begins.
        Assert.False(pooled.ActiveSelf);
        Run(game, .5f);
        Assert.Equal((true, Layers.Agile, "AgileObject(Clone)"), (pooled.ActiveInHierarchy, pooled.Layer, pooled.Transform.Parent!.Object.Name));
        Run(game, 1);
        // An object from the pool is switched off and gets its layer back where another would be
        // destroyed. A flight left on the Agile layer would spoil its next use.
        Assert.Equal((false, false, Layers.Default), (pooled.Destroyed, pooled.ActiveSelf, pooled.Layer));
        // A flight carries either an image or an object, so asking for both throws.
        Assert.Throws<InvalidOperationException>(() => AgileManager.Mode1("go").Image("c_build_1").Object(pooled));
    });

    [Fact]
    public void A_copy_can_play_in_place_of_the_object() => Fresh.Game(static game =>
    {
        Open(game);
        var frog = new SceneObject("Frog");
        AgileManager.Mode3("nod", frog).OnAllComplete(Tell("end")).Play();
        Run(game, .5f);
        // The copy is named after its object with "Agile_" in front. The object itself is hidden
        // and does not move meanwhile.
        SceneObject copy = game.Find("Agile_Frog");
        Assert.Equal((false, 0f), (frog.ActiveSelf, frog.Transform.LocalPosition.X));
        Assert.InRange(copy.Transform.LocalPosition.X, 20, 63);
        Run(game, .55f);
        Assert.Equal((true, true), (frog.ActiveSelf, copy.Destroyed));
    });

    [Fact]
    public void A_group_plays_one_after_another_and_tells_of_each() => Fresh.Game(static game =>
    {
        Open(game);
        SceneObject[] frogs = [new("A"), new("B"), new("C")];
        // At half the time a nod takes .5 s, and the starts are .25 s apart: A runs from 0 to .5,
        // B from .25 to .75, C from .5 to 1. So A ends before C starts, and C, the last one, is
        // known by IsOmega.
        AgileManager.Mode2s("nod", frogs).DelySapce(.25f).SetTimeScale(.5f)
            .OnStart(static one => s_told.Add($"{one.obj!.Name}{one.index}")).OnComplete(static one => s_told.Add(one.IsOmega ? "last" : one.obj!.Name)).Play();
        Run(game, 1.1f);
        Assert.Equal(["A0", "B1", "A", "C2", "B", "last"], s_told);

        s_told.Clear();
        // These flights are given no picture in the chain, so OnStart sets it on the object that
        // was made for each.
        AgileManager.Mode1s("go", 2).MoveTo(new(400, 800)).OnStart(static star => star.obj!.Find<SpriteRenderer>()!.SetSprite("c_build_1")).OnComplete(static _ => s_told.Add("landed")).Play();
        Run(game, .97f);
        Transform star = game.Find("Agile/AgileSprite").Transform;
        Assert.Equal(20400, star.Position.Y, 30f);
        Assert.Equal("c_build_1", star.Object.Find<SpriteRenderer>()!.Sprite!.Name);
        Run(game, .1f);
        Assert.Equal(["landed", "landed"], s_told);
    });

    [Fact]
    public void What_played_can_be_kept_for_another_preset() => Fresh.Game(static game =>
    {
        Open(game);
        AgileManager.Mode1Agile flight = AgileManager.Mode1("go").Image("c_build_1").MoveFromTo(default, new(400, 0, 0));
        // GoOn needs something that was kept, so it throws on a flight that has not been hung on
        // to.
        Assert.Throws<InvalidOperationException>(() => flight.GoOn("nod"));
        // HangOn has to be called in the end callback, before the star would be destroyed. The
        // same chain then goes on with another preset, a new delay and a new callback.
        flight.OnAllComplete(() => flight.HangOn().GoOn("nod").Delay(.5f).OnAllComplete(Tell("end")).Play()).Play();
        Transform star = game.Find("Agile/AgileSprite").Transform;
        Run(game, 1.3f);
        Vector3 kept = star.Position;
        Run(game, .8f);
        Assert.True(star.Position.X > kept.X);
        Assert.Empty(s_told);
        Run(game, .5f);
        Assert.Equal((true, "end"), (star.Destroyed, Assert.Single(s_told)));
        // HangOn itself passes here and Play throws, because nothing has been flown that could be
        // kept.
        Assert.Throws<InvalidOperationException>(AgileManager.Mode1("go").HangOn().Play);
    });

    [Fact]
    public void Flights_can_travel_on_another_and_end_with_it() => Fresh.Game(static game =>
    {
        Open(game);
        // The first entry is the carrier. Two riders in group 1 sit on it, and the rider in group
        // 2 sits on the first rider of group 1.
        var bird = new AgileComplex { datas = [new() { agileName = "go", img = "c_build_1" }, new() { agileName = "nod", group = 1, size = new(50) }, new() { agileName = "nod", group = 1 }, new() { agileName = "nod", group = 2 }] };
        Task over = AgileManager.Mode4(bird).MoveFromTo(default, new(400, 0, 0)).WaitComplete();
        Transform carrier = game.Find("Agile/AgileSprite").Transform;
        Transform[] riders = [.. All<UIAgileObject>(carrier.Object).Select(static player => player.Transform).Where(one => one != carrier)];
        Assert.Equal(3, riders.Length);
        // Sorting the parents puts the carrier first, so the check does not depend on the order in
        // which the riders were found.
        Assert.Equal([carrier, carrier, riders[0]], riders.Select(static one => one.Parent!).OrderBy(one => one == carrier ? 0 : 1));
        Run(game, .5f);
        Assert.False(over.IsCompleted);
        Run(game, .6f);
        Assert.True(over.IsCompleted && riders.All(static one => one.Destroyed));
        Assert.Throws<InvalidOperationException>(() => AgileManager.Mode1("go").MergeBrother("nod"));
    });

    [Fact]
    public void Motions_and_what_they_set_off_are_told_and_all_can_be_ended_at_once() => Fresh.Game(static game =>
    {
        Open(game);
        SceneObject frog = new("Frog"), fly = new("Fly"), bee = new("Bee");
        AgileManager.Mode2Agile nod = AgileManager.Mode2("nod", frog);
        // The target is changed in OnStart, just before the motion, so the bee moves and the frog
        // stays. OpenEndTrigger must come once and before SetTriggers; the fly's nod then follows
        // the bee's, which makes two seconds in all.
        nod.OnStart(_ => nod.ChangeTarget(bee)).OpenEndTrigger().SetTriggers("nod", fly, isMain: false)
            .OnTweenComplete(static (step, played, type) => s_told.Add($"{step} {played} {type}")).OnTriggerComplete(static agile => s_told.Add($"set off {agile}")).Play();
        Run(game, 2.1f);
        Assert.Equal(["1 1 Pos", "set off nod"], s_told);
        Assert.Equal((0f, 64f), (frog.Transform.LocalPosition.X, bee.Transform.LocalPosition.X));
        Assert.Throws<InvalidOperationException>(() => nod.ChangeTarget(frog));
        Assert.Throws<InvalidOperationException>(() => AgileManager.Mode2("nod", frog).SetTriggers("nod", fly, isMain: false));
        Assert.Throws<InvalidOperationException>(() => AgileManager.Mode2("nod", frog).OpenEndTrigger().OpenEndTrigger());

        s_told.Clear();
        AgileManager.Mode2("nod", frog).OnAllComplete(Tell("on its way")).Play();
        AgileManager.Mode2("nod", fly).Delay(5).OnAllComplete(Tell("waiting")).Play();
        AgileManager.StopAll();
        // StopAll completes what it stops, so both callbacks are told within the call: first the
        // play that still waits for its delay, then the one in motion.
        Assert.Equal(["waiting", "on its way"], s_told);
        Assert.False(AgileManager.IsPlaying());
    });

    [Fact]
    public void A_flight_can_lie_above_all_others() => Fresh.Game(static game =>
    {
        Open(game);
        foreach (AgileManager.AgileOrder order in new[] { AgileManager.AgileOrder.Middle, AgileManager.AgileOrder.Low, AgileManager.AgileOrder.Middle })
            AgileManager.Mode1("go").Image("c_build_1").Order(order).MoveFromTo(default, default).SetStartRotate(new(0, 0, 90)).Play();
        // Orders count up within a level: Middle begins at 1000 and its next flight gets 1001,
        // while Low begins at 1.
        Assert.Equal([1000, 1, 1001], All<SortingGroup>(game.Find("Agile")).Select(static group => group.Order));
        Assert.Equal(90, game.Find("Agile/AgileSprite").Transform.LocalAngles.Z, 1f);
    });
}
