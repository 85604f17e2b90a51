/*
 * Checks the hot air balloon that brings items which the current orders lack. The tests of its
 * rules build a small world in Begin, fill the shared Orders list and call GetItemId or OnUpdate
 * by hand, while a Bar notes what the balloon asks of the bottom bar. The tests of its looks play
 * the real game and aim at the balloon on the screen. Balloon and Orders read static instances, so
 * in the small world they can be used only after Begin has made the managers.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class HotAirBalloonTests
{
    static HotAirBalloonManager Balloon => HotAirBalloonManager.Instance!;
    static List<MergeTask.TaskItem> Orders => MergeTaskManager.Instance!.currentTasks;

    /// <summary>Notes what the balloon asks of it.</summary>
    sealed class Bar : UIMergeBottom
    {
        /// <summary>
        /// In the order of the calls. The overrides don't call their base, so nothing flies or
        /// falls here.
        /// </summary>
        public readonly List<string> Calls = [];

        public override void StartDownBalloon() => Calls.Add("start");
        public override void SlowDownBalloon() => Calls.Add("slow");
        public override void CrashBalloon() => Calls.Add("crash");
    }

    /// <summary>A player whose game has run long enough, with items worth what their values say.</summary>
    static Bar Begin(TestGame game, params (int MergeId, int Value)[] values)
    {
        // The values go into the data before ItemValueManager is made below.
        TestBoard.Start(data =>
        {
            foreach ((int mergeId, int value) in values)
                data.valueConfig.Add(mergeId, value);
        });
        TestBoard.Publish(new ModuleSwitch { HotAirBalloon = new() { cloudKey = "Balloon", state = true } });
        // The limit for what counts as cheap; the cases of the first test are built around 100.
        TestBoard.Publish(new HotAirBloonSettingData { valueLine = 100 });
        LocalUser.Current.MergeLevel = 6;
        _ = new ItemValueManager();
        _ = new MergeTaskManager();
        new CountDownManager().Load();
        _ = new EffectManager();
        _ = new HotAirBalloonManager();
        // The balloon stays away in the first time of a game, and this puts the clock just past
        // two minutes.
        game.Platform.Clock.Advance(121);
        // A small bundle in place of the real one, with just the button and the picture that the
        // last test looks up by name.
        AssetBundle.Open("ui/ui_balloon", new("ui/ui_balloon", BundleArchive.Write([("BalloonTemplate.xml", """
            <Node name="BalloonTemplate" rect="center 0 0 100 100">
              <Node name="Button" rect="fill"><Button /></Node>
              <Node name="Balloon1" rect="fill"><Image /></Node>
            </Node>
            """u8.ToArray())])));
        var bar = new Bar();
        UIMergeBottom.Current = bar;
        return bar;
    }

    /// <summary>
    /// Each number becomes a need of its own with count 1, so an item named three times is three
    /// needs and not one of three.
    /// </summary>
    static MergeTask.TaskItem Order(int id, params int[] needs) => new() { id = id, collects = [.. needs.Select(static need => new MergeTask.CollectItem { mergeId = need, count = 1 })] };

    [Fact]
    public void It_brings_what_the_order_lacks_as_far_as_that_is_cheap() => Fresh.Game(static game =>
    {
        _ = Begin(game, (404, 250), (504, 150), (403, 90), (503, 60), (402, 30), (401, 250));
        (int[] needs, int[] brought)[] cases =
        [
            ([404], [402]),
            ([504], [503]),
            ([401], [401]),
            ([403, 503], [403]),
            ([503, 402], [503, 402]),
            ([402, 402, 402], [402, 402]),
            ([400], []),
        ];
        // Item 400 lies on the board already, so the last order lacks nothing and nothing is
        // brought.
        TestBoard.Put(0, 0, 400);
        // Worth 250 and 150, 404 and 504 come in lower levels, while 401 comes as it is. 403 and
        // 503 are worth 150 together, so only the first comes; 503 and 402 make 90 and both come.
        // Three times 402 would also make 90, but two items are the most.
        foreach ((int[] needs, int[] brought) in cases)
        {
            Orders.Clear();
            // The first need serves as the order's number, which differs in each case, so the
            // limits on serving one order again don't disturb the next case.
            Orders.Add(Order(needs[0], needs));
            Assert.Equal(brought, Balloon.GetItemId() ?? []);
        }
    });

    [Fact]
    public void An_order_is_served_twice_a_day_and_not_twice_in_a_row() => Fresh.Game(static game =>
    {
        _ = Begin(game, (404, 50), (504, 40));
        Orders.AddRange([Order(1, 404), Order(2, 504)]);
        List<int?> served = [];
        // Each call that finds something counts as a service, even if no balloon flies. Two orders
        // at two services each are used up after four calls, so the fifth gives null.
        for (int i = 0; i < 5; i++)
            served.Add(Balloon.GetItemId() == null ? null : Balloon.TaskItem!.id);
        Assert.Equal([1, 2, 1, 2, null], served);
        // The daily reset gives the orders their services back.
        HotAirBalloonManager.PerDayLogic();
        Assert.NotNull(Balloon.GetItemId());
    });

    [Fact]
    public void It_comes_when_nothing_is_in_its_way_and_then_not_for_some_minutes() => Fresh.Game(static game =>
    {
        Bar bar = Begin(game, (404, 50), (504, 40));
        Orders.AddRange([Order(1, 404), Order(2, 504)]);
        // One below the level that Begin sets; with all else ready, the level alone keeps the
        // balloon away.
        LocalUser.Current.MergeLevel = 5;
        Balloon.OnUpdate();
        Assert.False(Balloon.IsPlaying());
        LocalUser.Current.MergeLevel = 8;
        Balloon.OnUpdate();
        Assert.True(Balloon.IsPlaying());
        CountDownManager.Instance!.StartWork();
        // The pause starts when the balloon comes, not when it vanishes: 360 seconds at this
        // level.
        Assert.Equal(360, CountDownManager.Instance.GetCountDownTimeSpan("GenerateHotAirBloonTime", CountDownManager.CountDownType.Local).TotalSeconds, 1);

        Balloon.BalloonVanish();
        game.Platform.Clock.Advance(10);
        Balloon.OnUpdate();
        Assert.False(Balloon.IsPlaying());
        game.Platform.Clock.Advance(360);
        // The countdown has to notice its end before the balloon asks for it.
        CountDownManager.Instance.Update();
        Balloon.OnUpdate();
        // One call to the bar for each of the two flights.
        Assert.Equal((true, 2), (Balloon.IsPlaying(), bar.Calls.Count));
    });

    [Fact]
    public void It_goes_on_when_its_order_is_done_and_serves_no_other_one_of_the_same_number() => Fresh.Game(static game =>
    {
        _ = Begin(game, (404, 50), (504, 40));
        Orders.Add(Order(1, 404));
        Balloon.OnUpdate();
        Assert.True(Balloon.IsPlaying());
        MergeTask.TaskItem served = Orders[0];
        Assert.NotNull(Balloon.GetMark(served));
        // The new order has the same number but is another object. The flight goes on, but the new
        // order must get no mark.
        Orders[0] = Order(1, 504);
        Balloon.OnUpdate();
        Assert.True(Balloon.IsPlaying());
        Assert.Null(Balloon.GetMark(Orders[0]));
    });

    [Fact]
    public void It_waits_for_the_end_of_a_lesson() => Fresh.Game(static game =>
    {
        game.Login();
        LocalUser.Current.MergeLevel = 8;
        game.EnterVillage();
        game.OpenBoard();
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_balloon"));
        game.Platform.Clock.Advance(121);
        game.RunUntil(static () => Aim.At("BalloonTemplate/Ani").Count > 0);
        // Run directly, without a whole lesson, so it lasts until EndFtue is run below.
        new StartFtue().Execute(static () => { });
        Balloon.RebackBalloon();   // the board has come, or a window has gone
        game.Seconds(1);
        Assert.Empty(Aim.At("BalloonTemplate/Ani"));
        new EndFtue().Execute(static () => { });
        game.Seconds(1);
        Assert.NotEmpty(Aim.At("BalloonTemplate/Ani"));
    });

    [Fact]
    public void It_passes_before_the_buttons_below_the_board_and_behind_rewards() => Fresh.Game(static game =>
    {
        const string Crate = "BalloonTemplate/a_balloon_7", Button = "UIMergeTop/ButtonSkin";
        game.Login();
        LocalUser.Current.MergeLevel = 8;
        game.EnterVillage();
        game.OpenBoard();
        game.AnswerAll();
        game.RunUntil(static () => Aim.At(Crate).Count > 0, 300);
        game.Find(Button).SetActive(true);
        // Waits until the crate flies close to the button, where a tap could meet either of them.
        game.RunUntil(() => Vector2.Distance(Aim.PointOf(game.Find(Crate)), game.ScreenPoint(Button)) < 60, 60);
        new MergeReward { type = MergeReward.RewardType.Diamond, count = 5 }.Accept("Test");
        GameRewardManager.Instance!.Show(UIWindowManager.WindowMode.Normal);
        game.Seconds(.5f);
        // The reward window is open now, so this tap must not reach the crate. The same tap opens
        // the balloon's window once the rewards have gone.
        game.Tap(Crate);
        game.Seconds(1);
        Assert.False(Windows.IsActive<UIHotAirBalloon>());
        game.RunUntil(static () => !Windows.IsActive<UINewItem>());
        game.Tap(Crate);
        game.Seconds(1);
        Assert.True(Windows.IsActive<UIHotAirBalloon>());
    });

    [Fact]
    public void Bursting_its_balloons_slows_it_and_brings_it_down() => Fresh.Game(static game =>
    {
        Bar bar = Begin(game, (404, 50));
        Orders.Add(Order(1, 404));
        Balloon.OnUpdate();
        Balloon.SetBalloonPos(1, 2, 3);
        Assert.Equal(new(1, 2, 3), Balloon.GetBalloonPos());
        SceneObject balloon = game.Find("BalloonTemplate");
        for (int i = 0; i < 4; i++)
        {
            balloon.Find("Button")!.Get<Button>()!.Click();
            // Lets the effect of a click go on before the next click comes.
            EffectManager.Instance!.Update();
        }
        Assert.False(balloon.Find("Balloon1")!.Get<Image>()!.Enabled);
        // Four clicks lead to only two calls for slowing and one for the crash.
        Assert.Equal(["start", "slow", "slow", "crash"], bar.Calls);

        // When its object is destroyed from outside, the manager must not go on believing that it
        // flies.
        balloon.Destroy();
        Assert.False(Balloon.IsPlaying());
    });
}
