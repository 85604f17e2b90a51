/*
 * Pins down when a component's hooks run as objects are switched on, switched off and destroyed.
 * Recorder and Waker write their calls into static lists, which the tests compare with the
 * expected order. Nothing empties Recorder.Calls, so the tests count on each game starting with
 * fresh statics; Waker.Calls is cleared on the way to leave out calls that a later check does not
 * want.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests;

public class HookTests
{
    sealed class Recorder : Component
    {
        public static readonly List<string> Calls = [];

        protected override void Awake() => Calls.Add("awake");
        protected override void OnEnable() => Calls.Add("enable");
        protected override void Start() => Calls.Add("start");
        protected override void Update() => Calls.Add("update");
        protected override void OnDisable() => Calls.Add("disable");
        protected override void OnDestroy() => Calls.Add("destroy");
    }

    [Fact]
    public void Hooks_run_in_order_and_a_destroyed_object_is_gone_at_once() => Fresh.Game(static game =>
    {
        var item = new SceneObject("Item", active: false);
        var recorder = item.Add<Recorder>();
        game.Frame();
        // Awake waits as well: a component on an inactive object gets no hook, even when a frame
        // passes.
        Assert.Empty(Recorder.Calls);

        item.SetActive(true);
        game.Frame();
        item.Destroy();
        Assert.False(item.Alive());
        Assert.False(recorder.Alive());
        game.Frame();
        Assert.Equal(["awake", "enable", "start", "update", "disable", "destroy"], Recorder.Calls);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>Notes what it sees of its tree when it wakes, and may then do something.</summary>
    sealed class Waker : Component
    {
        public static readonly List<string> Calls = [];
        public Action? Then;

        protected override void Awake()
        {
            // FindActive shows whether Last already counts as active while an earlier object is
            // still waking.
            Calls.Add($"{Object.Name} {SceneObject.FindActive("Last")?.Name}");
            Then?.Invoke();
        }

        protected override void OnEnable() => Calls.Add($"{Object.Name} on");
        protected override void Start() => Calls.Add($"{Object.Name} start");
        protected override void LateUpdate() => Calls.Add($"{Object.Name} late");
        protected override void OnDisable() => Calls.Add($"{Object.Name} off{(Object.Alive() ? "" : " gone")}");
        protected override void OnDestroy() => Calls.Add($"{Object.Name} destroy");
    }

    static Waker Add(string name, Transform? parent) => new SceneObject(name, parent).Add<Waker>();

    [Fact]
    public void A_tree_counts_as_active_as_a_whole_before_its_first_hook() => Fresh.Game(static game =>
    {
        var root = new SceneObject("Root", active: false);
        Waker first = Add("First", root.Transform);
        Waker second = Add("Second", root.Transform);
        Waker last = Add("Last", root.Transform);
        first.Then = second.Object.Destroy;
        last.Then = () => last.Enabled = false;
        root.SetActive(true);
        // First already finds Last when it wakes, then destroys Second, which therefore gets no
        // hook, not even OnDestroy. Last switches itself off in Awake, so its OnEnable stays away
        // until Enabled is set again.
        Assert.Equal(["First Last", "First on", "Last Last"], Waker.Calls);

        Waker.Calls.Clear();
        last.Enabled = true;
        game.Frame();
        Assert.Equal(["Last on", "First start", "Last start", "First late", "Last late"], Waker.Calls);
    });

    [Fact]
    public void What_is_destroyed_while_it_is_switched_off_ends_once() => Fresh.Game(static game =>
    {
        Waker waker = Add("It", null);
        Recorder sleeping = new SceneObject("Sleeping", waker.Transform, active: false).Add<Recorder>();
        Waker.Calls.Clear();
        waker.Object.Destroy();
        waker.Object.Destroy();
        // OnDisable runs within Destroy, when the object no longer counts as alive, and the second
        // Destroy adds nothing. OnDestroy waits for the next frame.
        Assert.Equal(["It off gone"], Waker.Calls);
        game.Frame();
        Assert.Equal(["It off gone", "It destroy"], Waker.Calls);
        Assert.False(sleeping.Alive());
        Assert.Empty(Recorder.Calls);

        // A destroyed parent is not taken: the new object becomes a root and so is active by
        // itself.
        var orphan = new SceneObject("Orphan", waker.Transform);
        Assert.Null(orphan.Transform.Parent);
        Assert.True(orphan.ActiveInHierarchy);
    });
}
