/*
 * Checks when the game writes its save, and what it does while the disk refuses or is slow.
 * Fresh.Game hands each test a game whose Platform.Data can be given a Fault or a Writing hook.
 * Some tests start PlainApp and look at the calls it notes in Told; the others enter the board,
 * change something and read the stored bytes back. Time is moved by hand, so what matters is the
 * order of change, fault and seconds.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Core;

public class SavingTests
{
    /// <summary>
    /// Counts attempts, as the number goes on rising while the disk throws. It is worked out anew
    /// at each read, so a baseline has to be kept in a variable.
    /// </summary>
    static int Saves => PlainApp.Told.Count(static told => told == "save");

    [Fact]
    public void A_save_that_could_not_be_made_is_made_as_soon_as_it_can() => Fresh.Game(static game =>
    {
        GameApp app = PlainApp.Start(game);
        PlainApp.Told.Clear();
        PlainApp.MaySave = false;
        // The request is made while saving is not allowed and has to be remembered: nothing for 3
        // seconds, then one save in the first frame that allows it.
        app.SaveGame(false);
        game.Seconds(3);
        Assert.Equal(0, Saves);
        PlainApp.MaySave = true;
        game.Frame();
        Assert.Equal(1, Saves);

        game.Platform.Data.Fault = new IOException("The disk is full.");
        DB.SetInt("Stars", 7);
        app.SaveGame(false);
        game.Seconds(30);
        // One save was counted before the fault, so 5 to 10 means 4 to 9 attempts in 30 seconds,
        // one about every 3 to 8 seconds.
        Assert.InRange(Saves, 5, 10);   // tries again, but not every frame
        game.Platform.Data.Fault = null;
        // The outstanding retry succeeds somewhere within these 6 seconds. The next 290 therefore
        // end 290 to 296 seconds after it, short of five minutes, and 20 more end beyond them.
        game.Seconds(6);
        int saves = Saves;
        game.Seconds(290);
        Assert.Equal(saves, Saves);
        game.Seconds(20);
        Assert.Equal(saves + 1, Saves);   // by itself after five minutes
    });

    [Fact]
    public void What_a_player_would_miss_is_on_the_disk_a_few_seconds_later() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        game.Seconds(1);
        // Nobody calls SaveGame in this test; spending has to bring about the save by itself.
        LocalUser.Current.UseDiamond(1, "Test");
        game.Seconds(5);
        Assert.Equal(LocalUser.Current.Diamond, Saved());

        // A write that failed must not count as done: the diamond reaches the disk after the fault
        // is gone, without another change.
        game.Platform.Data.Fault = new IOException("Another program holds the file.");
        LocalUser.Current.UseDiamond(1, "Test");
        game.Seconds(5);
        game.Platform.Data.Fault = null;
        game.Seconds(5);
        Assert.Equal(LocalUser.Current.Diamond, Saved());

        // Reads the stored bytes and not the live values, so it sees what the next start would
        // find.
        int Saved() => DB.ReadFromRaw(game.Platform.Data.Read("save"), "UserDiamond", -1);
    });

    [Fact]
    public void A_game_that_is_killed_loses_only_seconds_of_merging()
    {
        // The static lambdas can't capture locals, so arrays of one element carry the cell and the
        // save from the first game to the second.
        Position[] made = [default];
        byte[][] save = [[]];
        Fresh.Game((made, save), static (game, values) =>
        {
            game.EnterBoard();
            MergeLogic board = MergeLogic.Instance!;
            Position from = board.GetEmptyAreaPos();
            board.SetMergeItem(from, 4, 2);
            // Has to be asked after the first item is set, or the same cell could be found again.
            Position to = board.GetEmptyAreaPos();
            board.SetMergeItem(to, 4, 2);
            board.RefreshArea();
            game.Seconds(30);
            game.Drag(BoardHand.Over(from.x, from.y), BoardHand.Over(to.x, to.y), steps: 3);
            // No save is asked for after the drag. The bytes are taken while the game still runs,
            // as if it were killed at this moment.
            game.Seconds(21);
            (values.made[0], values.save[0]) = (to, game.Platform.Data.Read("save")!);
        });
        Fresh.Game((made, save), static (game, values) =>
        {
            game.Platform.Data.Write("save", values.save[0]);
            game.EnterBoard();
            // Two items 4, 2 make one 4, 3 on the cell that was dragged to; a lost merge would
            // leave level 2 there.
            Assert.Equal((4, 3), (MergeLogic.Instance!.GetMergeItem(values.made[0])!.groupId, MergeLogic.Instance.GetMergeItem(values.made[0])!.mergeLevel));
        });
    }

    [Fact]
    public void The_game_goes_on_while_the_disk_takes_its_time_and_the_newest_state_wins() => Fresh.Game(static game =>
    {
        using var disk = new ManualResetEventSlim();
        game.EnterBoard();
        game.Seconds(30);
        int before = LocalUser.Current.Diamond;
        // Holds a write until the event is set. The five seconds are a limit, so that a test that
        // fails can't hang.
        game.Platform.Data.Writing = () => disk.Wait(TimeSpan.FromSeconds(5));
        for (int spent = 1; spent <= 3; spent++)
        {
            LocalUser.Current.UseDiamond(1, "Test");
            GameApp.Instance!.SaveGame(false);
            game.Host.RunUntil(static () => false, seconds: 5);   // a test would wait for the disk between two frames
            Assert.Equal(before, Saved());
        }
        disk.Set();
        game.Frame(2);
        // The write that was held began after the first diamond; ending with it would leave before
        // - 1 on the disk.
        Assert.Equal(before - 3, Saved());

        int Saved() => DB.ReadFromRaw(game.Platform.Data.Read("save"), "UserDiamond", -1);
    });

    [Fact]
    public void Closing_waits_for_a_slow_disk() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        game.Seconds(30);
        game.Platform.Data.Writing = static () => Thread.Sleep(200);
        LocalUser.Current.UseDiamond(1, "Test");
        GameApp.Instance!.SaveGame(false);
        // Spent after the save was asked for, so Quit must wait for the write under way and also
        // bring this newer state to the disk.
        LocalUser.Current.UseDiamond(1, "Test");
        game.Host.Quit();
        Assert.Equal(LocalUser.Current.Diamond, DB.ReadFromRaw(game.Platform.Data.Read("save"), "UserDiamond", -1));
    });

    [Fact]
    public void A_full_disk_is_told_above_all_when_the_game_is_closed() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        game.Platform.Data.Fault = new IOException("There is no space left.");
        GameApp.Instance!.SaveGame(false);
        game.Seconds(1);
        Assert.Contains("make room", game.TextOf("UIMessageBox/TextTips"));
        game.Tap("UIMessageBox/ButtonCenter");
        game.Seconds(60);
        Assert.False(UIWindowManager.Instance!.IsActive<UIMessageBox>());   // once is enough for a while

        // The message comes again at closing although it was held back during the last minute, and
        // the game stays open until it is answered. The right button quits with the fault still
        // there.
        Close(game);
        Assert.False(game.Platform.HasQuit);
        game.Tap("UIMessageBox/ButtonLeft");   // back to the game, to make room
        game.Seconds(1);
        Assert.False(game.Platform.HasQuit);
        Close(game);
        game.Tap("UIMessageBox/ButtonRight");
        game.Seconds(1);
        Assert.True(game.Platform.HasQuit);
    });

    [Fact]
    public void A_fault_that_only_shows_when_the_game_is_closed_is_told_too() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        game.Platform.Data.Fault = new IOException("There is no space left.");
        // Nothing asked for a save before, so the fault shows first in the one that closing makes.
        Close(game);
        Assert.False(game.Platform.HasQuit);
        Assert.Contains("Close anyway", game.TextOf("UIMessageBox/TextTips"));
        game.Platform.Data.Fault = null;
        game.Tap("UIMessageBox/ButtonLeft");
        game.Seconds(10);
        Close(game);
        Assert.True(game.Platform.HasQuit);
    });

    /// <summary>
    /// Sends the close as input, the way a window does, and not through Host.Quit, so that the game
    /// can still put its question.
    /// </summary>
    static void Close(TestGame game)
    {
        game.Platform.Input.Add(new(InputKind.Close));
        game.Seconds(1);
    }

    [Fact]
    public void Closing_the_window_and_minimising_it_save() => Fresh.Game(static game =>
    {
        PlainApp.Start(game);
        PlainApp.Told.Clear();
        game.Platform.Input.Add(new(InputKind.Pause));
        game.Frame();
        game.Platform.Input.Add(new(InputKind.Resume));
        game.Frame(2);
        game.Platform.Input.Add(new(InputKind.Close));
        game.Frame();
        // Compares the whole list, so an additional entry or another order fails as well.
        Assert.Equal(["pause 1", "resume 1", "save"], PlainApp.Told);
    });
}
