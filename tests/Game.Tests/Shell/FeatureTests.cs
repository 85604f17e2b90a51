using System.Reflection;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class FeatureTests
{
    static MergeLogic Board => MergeLogic.Instance!;

    [Fact]
    public void A_board_that_cannot_be_saved_leaves_the_last_save_as_it_was() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        GameApp.Instance!.ForceSave();
        byte[] last = game.Platform.Data.Read("save");
        MergeLogic broken = Board;
        broken.userMergeData = null!;
        HeartManager.UseHeart("Test", 1, refresh: false);
        LocalUser.Current.UseDiamond(1, "Test");
        game.Seconds(20);
        Assert.InRange(game.ErrorLines.Count, 1, 5);   // once for each place at which it throws
        Assert.Equal(last, game.Platform.Data.Read("save"));
        Assert.Contains("open it again", game.TextOf("UIMessageBox/TextTips"));
        game.Tap("UIMessageBox/ButtonLeft");

        // Another map makes the board anew.
        GameApp.Instance.ReloadState(new MapState(GameMapSettingData.Instance.activeMaps[0], MapState.LoadingType.ReloadMap));
        game.RunUntil(() => GameWays.IsVillageReady() && Board != broken);
        game.RunUntil(static () => HudManager.Instance is { IsShowOver: true });
        Assert.False(EventStateManager.HasState(EventStateManager.EventState.LockMapEvent));
        game.OpenBoard();
        GameApp.Instance.SaveGame(false);
        Assert.Equal(HeartManager.heartCount, DB.ReadFromRaw(game.Platform.Data.Read("save"), "HeartCount", -1));
    });

    [Fact]
    public void A_feature_that_cannot_be_saved_keeps_what_it_saved_before_and_the_others_go_on() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        GameApp.Instance!.ForceSave();
        string stored = DB.GetString("ContainerStoreData");
        typeof(ContainerStoreManager).GetField("m_storeItem", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(ContainerStoreManager.Instance, null);
        HeartManager.UseHeart("Test", 1, refresh: false);
        GameApp.Instance.SaveGame(false);

        byte[] save = game.Platform.Data.Read("save");
        Assert.Equal((HeartManager.heartCount, stored), (DB.ReadFromRaw(save, "HeartCount", -1), DB.ReadFromRaw(save, "ContainerStoreData", "")));
        Assert.NotEmpty(stored);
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

        Assert.False(bar.Update());
        isOpen = true;
        Assert.False(bar.Update());   // looks once a second
        game.Seconds(1);
        Assert.True(bar.Update());
        Assert.Single(bar.Shown);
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
