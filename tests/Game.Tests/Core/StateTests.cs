/*
 * Checks how GameApp moves from one State to another: the order of the steps, what it refuses, and
 * how loads end when something is missing or broken. PlainApp.Start brings the app into
 * FirstState, and the tests then call ChangeState or ReloadState and let Settle run frames until
 * the move is over. The result is read from PlainApp.Told and from the errors logged since the
 * start.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Core;

public class StateTests
{
    /// <summary>
    /// Both conditions are needed. Right after ChangeState the old state is still the current one
    /// and has long been complete, so IsComplete alone would end the wait at once.
    /// </summary>
    static void Settle(TestGame game) => game.RunUntil(static () => GameApp.Instance is { Flow: GameApp.AppFlow.Normal, CurentState.IsComplete: true });

    [Fact]
    public void States_change_load_anew_and_come_back() => Fresh.Game(static game =>
    {
        GameApp app = PlainApp.Start(game);
        PlainApp.Told.Clear();
        app.ChangeState(new SecondState());
        Assert.IsType<FirstState>(app.CurentState);
        Settle(game);
        // Kept to show that the later instances of SecondState don't replace it; they just hand
        // over their parameters.
        State second = app.CurentState!;
        app.ReloadState(new SecondState());
        Settle(game);
        app.ChangeState(new FirstState());
        Settle(game);
        app.ChangeState(new SecondState());
        Settle(game);

        Assert.Same(second, app.GetState<SecondState>());
        // One row for each of the four calls. A state that is new to the app loads; one that it
        // knows gets the parameters and loads again. On a change the old state leaves after the
        // load of the new one has begun, and on a reload the parameters come before the save.
        Assert.Equal(
        [
            "save", "SecondState after FirstState", "SecondState loads", "FirstState leaves", "SecondState loaded",
            "SecondState gets parameters", "save", "SecondState loads again", "SecondState reloaded", "SecondState loaded",
            "save", "FirstState gets parameters", "FirstState after SecondState", "FirstState loads again", "SecondState leaves", "FirstState loaded",
            "save", "SecondState gets parameters", "SecondState after FirstState", "SecondState loads again", "FirstState leaves", "SecondState loaded",
        ], PlainApp.Told);
        Assert.Empty(PlainApp.ErrorsSinceStart(game));
    });

    [Fact]
    public void What_can_t_be_done_now_is_refused_and_told() => Fresh.Game(static game =>
    {
        GameApp app = PlainApp.Start(game);
        app.ChangeState(new FirstState());
        app.ReloadState(new SecondState());
        app.ChangeState(new SecondState());
        app.ChangeState(new SecondState());
        app.ReloadState(new FirstState());
        Settle(game);
        app.ReloadState(new SecondState());
        app.ReloadState(new SecondState());
        app.ChangeState(new FirstState());
        Settle(game);

        Assert.IsType<SecondState>(app.CurentState);
        // Of the eight calls two go through: the first change to SecondState and the first reload
        // after it has settled. The others ask for the state that is already there, reload one
        // that isn't current, or come during a move.
        Assert.Equal(6, PlainApp.ErrorsSinceStart(game).Length);
    });

    [Fact]
    public void A_load_stays_open_until_its_time_and_its_conditions_have_come() => Fresh.Game(static game =>
    {
        GameApp app = PlainApp.Start(game);
        var state = new SecondState();
        bool[] holds = [true, false];
        state.SetMinLoadTime(1);
        state.SetLoadingFinishedCondition(() => holds[0]);
        state.SetLoadingFinishedCondition(() => holds[1]);
        app.ChangeState(state);
        game.Seconds(2);
        // The second for the minimum is over and the first condition holds, so it is the second
        // condition that keeps the load open.
        Assert.False(state.IsBlockLoadingComplete);
        // The lambdas read the variable, so they see the new array. The two conditions are never
        // true together, which must be enough.
        holds = [false, true];   // the first has held once
        game.Frame(2);
        Assert.Same(state, app.CurentState);
    });

    [Fact]
    public void A_fault_at_the_end_of_a_load_doesn_t_keep_the_next_one_from_ending() => Fresh.Game(static game =>
    {
        GameApp app = PlainApp.Start(game);
        SecondState.Fault = new InvalidOperationException("no music");
        app.ChangeState(new SecondState());
        Settle(game);
        app.ReloadState(new SecondState());
        Settle(game);
        // The fault stays set, so each of the two loads logs it once. That Settle returned shows
        // that both came to their end.
        Assert.Equal(2, PlainApp.ErrorsSinceStart(game).Length);
    });

    [Fact]
    public void A_start_that_lacks_a_core_bundle_is_told_instead_of_loading_for_ever() => Fresh.Game(static game =>
    {
        // Has to be added before the start, which then runs into its time limit; the one error
        // line names the bundle.
        PlainApp.CoreBundles.Add("datas/nowhere");
        Assert.Throws<TimeoutException>(() => PlainApp.Start(game));
        Assert.Contains("datas/nowhere", Assert.Single(game.ErrorLines));
    });

    sealed class ShopState : State
    {
        protected override void OnFirstLoadStart()
        {
            SubscribeBundle("ui/ui_common", autoLoadAtlas: false);
            SubscribeBundle(BundleTester.Shop, autoLoadAtlas: false);
            // Loads what was subscribed before, so it comes last. The sound bundle beside the shop
            // shows that one failure doesn't take the other along.
            LoadSubscribeBundles();
        }
    }

    [Fact]
    public void A_later_state_goes_on_without_a_bundle_that_is_damaged() => Fresh.Game(static game =>
    {
        game.AddBundle(BundleTester.Shop, BundleTester.ShopWith("10"), packaged: true);
        // The bundle is registered intact first and its bytes are replaced afterwards, so the game
        // knows it but can't read it.
        game.Platform.Package.Write($"bundles/{BundleTester.Shop}", "damaged"u8);
        GameApp app = PlainApp.Start(game);
        app.ChangeState(new ShopState());
        Settle(game);
        Assert.IsType<ShopState>(app.CurentState);
        Assert.True(GameBundleManager.HasLoaded("ui/ui_common"));
        Assert.Contains(PlainApp.ErrorsSinceStart(game), static line => line.Contains(BundleTester.Shop));
    });

    [Fact]
    public void Newer_content_that_can_t_be_fetched_doesn_t_keep_the_game_from_starting() => Fresh.Game(static game =>
    {
        Preferences.Set("ForceBundleVersions", $$"""{"values":[{"bundle":"ui/ui_common","hash128":"{{new string('1', 32)}}","url":"https://server/new"}]}""");
        PlainApp.Start(game);
        // Shows that the new version was really asked for; without this the test would also pass
        // if the preference were ignored.
        Assert.NotEmpty(game.Platform.Http.Calls);
        Assert.DoesNotContain(game.ErrorLines, static line => line.Contains("The start failed"));
    });
}
