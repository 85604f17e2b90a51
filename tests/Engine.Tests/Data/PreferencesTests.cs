/*
 * Runs Preferences against the in-memory disk of a test game and looks for the values in
 * preferences.json. Changes reach the file by quitting, by Flush or, without waiting, by
 * FlushBeside. The disk can be made to fail through Fault or to stall through Writing.
 */
using System.Text;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Data;

public class PreferencesTests
{
    [Fact]
    public void Values_keep_their_kind_and_reach_the_disk_when_the_game_quits() => Fresh.Game(static game =>
    {
        game.Platform.Data.Write("preferences.json", """{"level":3,"volume":0.25,"name":"Pip","gone":1}"""u8);

        Assert.Equal((3, .25f, "Pip"), (Preferences.GetInt("level"), Preferences.GetFloat("volume"), Preferences.GetText("name")));
        // A number asked for as text, or a text as a number, gives the fallback, but a whole
        // number may be read as a float.
        Assert.Equal((9, 3f, "none"), (Preferences.GetInt("name", 9), Preferences.GetFloat("level"), Preferences.GetText("level", "none")));
        Preferences.Set("level", 4);
        Preferences.Set("volume", 1f);
        Preferences.Delete("gone");
        Assert.False(Preferences.Has("gone"));
        game.Host.Quit();

        // White space is stripped, so the check doesn't hang on the indentation.
        Assert.Equal("""{"level":4,"volume":1,"name":"Pip"}""", string.Concat(Encoding.UTF8.GetString(game.Platform.Data.Read("preferences.json")).Split([' ', '\r', '\n'])));
    });

    [Fact]
    public void A_full_disk_is_told_and_tried_again() => Fresh.Game(static game =>
    {
        Preferences.Set("name", "Pip");
        game.Platform.Data.Fault = new IOException("The disk is full.");
        Preferences.Flush();
        Assert.Single(game.ErrorLines);
        game.Platform.Data.Fault = null;
        // Nothing was set since the failure, so this writes only if the failed flush left the
        // change pending.
        Preferences.Flush();
        Assert.Contains("Pip", Encoding.UTF8.GetString(game.Platform.Data.Read("preferences.json")));
    });

    [Fact]
    public void Nobody_waits_for_a_slow_disk_until_the_game_quits_and_the_newest_value_stays() => Fresh.Game(static game =>
    {
        using var disk = new ManualResetEventSlim();
        // Holds each write until the event is set; the limit of five seconds keeps a failing test
        // from hanging.
        game.Platform.Data.Writing = () => disk.Wait(TimeSpan.FromSeconds(5));
        Preferences.Set("name", "Pip");
        Task first = Preferences.FlushBeside();
        Preferences.Set("name", "Poppy");
        Task second = Preferences.FlushBeside();
        Assert.False(first.IsCompleted || game.Platform.Data.Exists("preferences.json"));
        // Set after both flushes were asked for, so quitting must write it, and neither "Pip" nor
        // "Poppy" may land on top of it afterwards.
        Preferences.Set("name", "Posy");
        disk.Set();
        game.Host.Quit();
        game.RunUntil(Task.WhenAll(first, second));
        Assert.Contains("Posy", Encoding.UTF8.GetString(game.Platform.Data.Read("preferences.json")));
    });
}
