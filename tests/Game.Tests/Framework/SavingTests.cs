/*
 * Drives the app through frames and counts the "save" entries in PlainApp.Told, which is shared
 * and therefore cleared after the start. One test holds saving back, first by the app's refusal
 * and then by a failing disk; the other sends window events and checks the order of what was told.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Framework;

public class SavingTests
{
    static int Saves => PlainApp.Told.Count(static told => told == "save");

    [Fact]
    public void A_save_that_could_not_be_made_is_made_as_soon_as_it_can() => Fresh.Game(static game =>
    {
        GameApp app = PlainApp.Start(game);
        PlainApp.Told.Clear();
        PlainApp.MaySave = false;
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
        // Over 30 seconds this means a try about every 3 to 6 seconds.
        Assert.InRange(Saves, 5, 10);   // tries again, but not every frame
        game.Platform.Data.Fault = null;
        // Long enough for the waiting retry to succeed, after which nothing is due for 290
        // seconds; the 20 that follow cross the 300.
        game.Seconds(6);
        int saves = Saves;
        game.Seconds(290);
        Assert.Equal(saves, Saves);
        game.Seconds(20);
        Assert.Equal(saves + 1, Saves);   // by itself after five minutes
    });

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
        Assert.Equal(["pause 1", "resume 1", "save"], PlainApp.Told);
    });
}
