using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class FeatureTests
{
    static MergeLogic Board => MergeLogic.Instance!;

    [Fact]
    public void A_feature_that_throws_is_told_once_and_the_others_go_on() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Board.userMergeData = null!;
        HeartManager.UseHeart("Test", 1, refresh: false);
        game.Seconds(20);
        Assert.InRange(game.ErrorLines.Count, 1, 5);   // once for each place at which it throws

        GameApp.Instance!.SaveGame(false);
        GameApp.Instance.ForceSave();
        DB.Init();   // what the file holds
        Assert.Equal(HeartManager.heartCount, DB.GetInt("HeartCount"));

        MergeLogic broken = Board;
        GameApp.Instance.ReloadState(new MapState(GameMapSettingData.Instance.activeMaps[0], MapState.LoadingType.ReloadMap));
        game.RunUntil(() => GameApp.Instance is { CurentState: MapState { IsComplete: true }, Flow: GameApp.AppFlow.Normal } && Board != broken);
        game.RunUntil(static () => HudManager.Instance is { IsShowOver: true });
        game.OpenBoard();
    });

    [Fact]
    public void Ways_into_features_come_and_go_with_them() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        bool isOpen = false;
        int waiting = 2, taps = 0;
        var entry = new Entry(Entry.Place.Board, () => taps++)
        {
            IsShown = () => isOpen,
            Icon = static () => "c_tile_coin",
            Reminders = () => waiting,
            Time = static () => "2d 4h",
        };
        var bar = new EntryBar([entry], UIMergeTop.Current!.transform, static (button, open) => UIMergeTop.Current.AddClickEvent(button, open));
        List<SceneObject> shown = [];

        Assert.False(bar.Update());
        isOpen = true;
        Assert.False(bar.Update());   // looks once a second
        game.Seconds(1);
        Assert.True(bar.Update());
        bar.AddShown(shown, waiting: true);
        Assert.Single(shown);
        Assert.Equal(("2", "2d 4h"), (game.TextOf("EntryButton/RedDotCount"), game.TextOf("EntryButton/Time")));
        game.Tap("EntryButton/Icon");
        Assert.Equal(1, taps);

        (waiting, isOpen) = (0, true);
        bar.Refresh();
        Assert.False(bar.Update());
        Assert.Null(SceneObject.FindActive("EntryButton/RedDot"));
        isOpen = false;
        bar.Refresh();
        Assert.True(bar.Update());
        Assert.Null(SceneObject.FindActive("EntryButton"));
    });
}
