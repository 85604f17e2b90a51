using Pebblewick.Engine;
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
}
