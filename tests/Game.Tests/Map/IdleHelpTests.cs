/*
 * Checks that the building help opens by itself once a player below the experienced level has done
 * nothing for the set pause, over the village as well as on the board. Start prepares a village at
 * a given level with the early lessons finished and nothing left to answer. After that the tests
 * only let time pass, tap, and look at the current window.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Map;

public class IdleHelpTests
{
    const int LastLesson = 6;
    const float Pause = 20;

    static void Start(TestGame game, int level)
    {
        game.Login();
        MergeAppSettingData.Instance.popHelpDuration = Pause;
        DB.SetInt("MergeLevel", LocalUser.Current.MergeLevel = level);
        game.EnterVillage();
        Assert.True(FtueManager.Instance!.IsFinishedFTUE(LastLesson));
        game.AnswerAll();
    }

    static void Pass(TestGame game, float seconds) => game.Seconds(seconds);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_does_nothing_for_long_is_shown_how_one_builds(bool isOnBoard) => Fresh.Game(isOnBoard, static (game, isOnBoard) =>
    {
        Start(game, 5);
        if (isOnBoard)
            game.OpenBoard();
        game.Tap(new System.Numerics.Vector2(5, 5));
        Pass(game, Pause - 3);
        game.Tap(new System.Numerics.Vector2(5, 5));
        // Twice 17 seconds make 34, more than the pause of 20, so the window stays away only if
        // the second tap began the count anew. Five more seconds make 22 since that tap.
        Pass(game, Pause - 3);
        Assert.Null(Windows.CurrentPop);
        Pass(game, 5);
        Assert.IsType<UIBuildingHelp>(Windows.CurrentPop);
        Pass(game, Pause * 2 + 5);
        game.Tap("UIBuildingHelp/m_buttonClose");
        // The time the window stood open must not count: 17 seconds after closing it, nothing may
        // have come.
        Pass(game, Pause - 3);
        Assert.Null(Windows.CurrentPop);
    });

    [Fact]
    public void Who_knows_the_game_is_left_alone() => Fresh.Game(static game =>
    {
        Start(game, 10);
        Pass(game, 45);
        Assert.Null(Windows.CurrentPop);
    });
}
