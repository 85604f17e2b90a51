/*
 * The start is played from the login window through the loading screen into a map, and from there
 * on to other maps or out of the game. Login loads the start scene and waits for its window; InMap
 * tells when the way is finished. Values for an earlier run must be put into DB before Login,
 * since the start reads them. Stored looks into the save file, so the tests that close the window
 * see what really reached the disk.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Shell;

/// <summary>The way from the login into a map, on the real content.</summary>
public class EnterMapTests
{
    /// <summary>
    /// The map can be ready while the loading screen still covers it, so both are needed before a
    /// test may tap.
    /// </summary>
    static bool InMap => GameWays.IsVillageReady() && SceneObject.FindActive("UILoading(Clone)") == null;

    static void Login(TestGame game)
    {
        game.Host.Scene.Load("Start");
        game.RunUntil(static () => UIWindowManager.Instance?.IsActive<UILogin>() == true, seconds: 1);
    }

    /// <summary>What the next start would find.</summary>
    static int Stored(TestGame game, string key) =>
        (int)SafeFile.Read<object>(game.Platform.Data, "save", bytes => DB.ReadFromRaw(bytes, key, 0))!;

    [Fact]
    public void An_early_tap_leads_into_the_last_map_once() => Fresh.Game(static game =>
    {
        Login(game);
        game.Tap("UILogin/BtnLogin");
        // The second tap falls into the loading that the first began, and must not begin another.
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(static () => InMap, seconds: 1);
        game.Seconds(.5f);
        Assert.False(UIWindowManager.Instance!.HasLoad<UILogin>());
        Assert.Equal(GameMapSettingData.Instance.activeMaps[0], GameMapLogic.Instance!.MapId);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void An_update_takes_neither_lessons_nor_free_skips() => Fresh.Game(static game =>
    {
        DB.SetBool("GameInstalled", true);
        DB.SetInt("ClientVersion", GameApp.BuildVersionNum);
        // One build above the stored version, on a game marked as installed: that makes this start
        // an upgrade.
        game.SetBuild(GameApp.BuildVersionNum + 1);
        DB.SetIntArray("FtueFinishedList", [1, 2]);
        DB.SetBool("UpgradeNoFtue", true);   // as earlier versions left it
        Login(game);
        // The old UpgradeNoFtue is still set but must no longer switch the lessons off.
        Assert.Equal((GameApp.InstallState.Upgrade, false), (GameApp.installState, LocalUser.Current.CloseFTUE));
        Assert.Equal(MergeAppSettingData.Instance.FreeCdChance, LocalUser.Current.FreeCDChance);
    });

    [Fact]
    public void Deleted_data_leaves_nothing_behind() => Fresh.Game(static game =>
    {
        DB.SetBool("UpgradeNoFtue", true);
        Login(game);
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(static () => InMap);
        game.Seconds(1);
        GameMapUtils.ClearLocalData();
        game.Seconds(1);
        game.Tap("UIMessageBox/ButtonRight");
        // The message box has to be confirmed before the data goes. Quitting must not write the
        // save again, or the old player would be back.
        game.RunUntil(() => game.Platform.HasQuit);
        Assert.False(game.Platform.Data.Exists("save"));
    });

    [Fact]
    public void Another_map_gets_managers_of_its_own() => Fresh.Game(static game =>
    {
        Login(game);
        LocalUser.Current.CloseFTUE = true;
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(static () => InMap);
        ItemBagManager bag = ItemBagManager.Instance!;
        for (int map = 2; map < 4; map++)
        {
            GameApp.Instance!.ReloadState(new MapState(map, MapState.LoadingType.SwitchMap));
            // Right after the change the old map would still satisfy InMap. Seeing the loading
            // screen first makes sure that the wait below is for the new map.
            game.Frame(2);
            Assert.NotNull(SceneObject.FindActive("UILoading(Clone)"));
            game.RunUntil(static () => InMap, seconds: 1);
            Assert.Equal(map, GameMapLogic.Instance!.MapId);
        }
        Assert.NotSame(bag, ItemBagManager.Instance);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Energy_is_as_the_last_run_left_it() => Fresh.Game(static game =>
    {
        DB.SetInt("HeartCount", 37);
        // The time until the energy is full is 63 intervals less 30 seconds, so part of the wait
        // for the next heart is already over. The stored 37 must be neither topped up nor lowered
        // by that.
        long full = GameApp.ProtectLocalTime.AddSeconds(63 * new HeartConfig().interval - 30).Ticks;
        ArchiveLoader.Save("CountDownString", new JsonTemplate<CountDownManager.CountDownItem> { values = [new() { key = "HeartFullCountdown", endTime = full }] });
        Login(game);
        // The end time above was reckoned with the default interval, so the maximum is set to its
        // default too.
        HeartConfig.Instance.maxCount = new HeartConfig().maxCount;
        LocalUser.Current.CloseFTUE = true;
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(static () => InMap);
        Assert.Equal(37, HeartManager.heartCount);
        HeartManager.UseHeart("Test", 5, refresh: true);
        // Closing is an input like others and takes effect in the next frame. Until then nothing
        // is saved on its account: 37 less 5 has to be on the disk right after it.
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        Assert.Equal(32, Stored(game, "HeartCount"));
        Assert.Contains("HeartFullCountdown", DB.GetString("CountDownString"));
    });

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(20)]
    [InlineData(40)]
    [InlineData(100)]
    public void Closing_the_window_on_the_way_into_a_map_loses_nothing(int frames) => Fresh.Game(frames, static (game, frames) =>
    {
        Login(game);
        LocalUser.Current.CloseFTUE = true;   // a lesson begins anew, and keeps the save of before
        game.Tap("UILogin/BtnLogin");
        // The numbers of frames stop the way at different points, from the very tap to well into
        // the loading.
        game.Frame(frames);
        // Given just before the close, so only a save made by closing can bring the diamonds to
        // the disk.
        LocalUser.Current.AddDiamond(7, "x");
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        Assert.Equal(LocalUser.Current.Diamond, Stored(game, "UserDiamond"));
    });

    [Fact]
    public void Closing_the_window_with_an_item_in_the_hand_keeps_the_board() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        MergeLogic board = MergeLogic.Instance!;
        Position cell = BoardGrid.Cells.First(cell => board.GetMergeItem(cell) is { IsFree: true });
        // A known item, kind 24 at level 2, whose id is 24 * 100 + 2 = 2402. It is looked for
        // under that id in the save below.
        board.SetMergeItem(cell, 24, 2);
        game.Press(BoardHand.Over(cell.x, cell.y));
        // Far enough to the side that the press becomes a drag, which the next line makes sure of.
        game.MoveTo(BoardHand.Over(cell.x, cell.y, right: 200));
        Assert.True(board.IsDragging);
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();

        UserMergeData stored = SafeFile.Read(game.Platform.Data, "save", static bytes =>
            GameSerialization.FromEngineJson<UserMergeData>(DB.ReadFromRaw(bytes, UserMergeData.TAG, ""))!)!;
        // The item hangs on the pointer at the moment of closing, yet the save must have it in the
        // cell it came from.
        Assert.Equal(2402, stored[cell]!.Id);
    });

    [Fact]
    public void Who_won_t_wait_for_a_download_begins_on_the_first_map() => Fresh.Game(static game =>
    {
        Login(game);
        LocalUser.Current.CloseFTUE = true;
        game.Tap("UILogin/BtnLogin");
        game.Seconds(.3f);
        // A map other than the first, so that the stored number at the end can only come from
        // skipping.
        LocalUser.Current.LastViewMapId = 9;
        // Switched on by hand, as no real download runs here that would offer it.
        game.Find("UILoading").Find("SkipDownloadBtn")!.SetActive(true);
        game.Frame();
        game.Tap("SkipDownloadBtn");
        game.Seconds(1);
        game.Tap("UIMessageBox/ButtonRight");
        game.Seconds(2);
        Assert.Equal(GameMapSettingData.Instance.activeMaps[0], Stored(game, "LastViewMapId"));
    });
}
