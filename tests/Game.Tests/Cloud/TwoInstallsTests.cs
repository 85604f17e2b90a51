/*
 * Checks which of two saves wins when the cloud and this machine differ, and that the loser is not
 * lost when it is the further one. Each test puts a save into the cloud and another on the
 * machine, logs in, uploads, and compares levels and experience on both sides. Progress made
 * elsewhere while the game runs is played by Install.SaveElsewhere, which has to come after the
 * login so that the game has not seen it. MakeCloudSave and Read turn the short texts of the test
 * cases into saves.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using Pebblewick.Tests.Core;

namespace Pebblewick.Tests.Cloud;

public sealed class TwoInstallsTests : BackendTests
{
    /// <summary>What the cloud has, what lies on this machine, and what is played.</summary>
    [Theory]
    [InlineData("further", "12 0", "1 0", 12)]
    [InlineData("further by experience", "8 41", "8 40", 8, 41)]
    [InlineData("as far", "8 40", "8 40", 8, 40)]
    [InlineData("newer, but less far", "7 500", "8 0", 8)]
    [InlineData("without progress", "0 0", "3 0", 3)]
    [InlineData("damaged", "damaged", "3 5", 3, 5)]
    [InlineData("no save at all", "???", "3 5", 3, 5)]
    [InlineData("empty", "", "3 5", 3, 5)]
    [InlineData("none", null, "3 5", 3, 5)]
    [InlineData("of another player", "12 0 of another player", "3 5", 3, 5)]
    public void The_further_save_is_played_and_reaches_the_cloud(string what, string? cloud, string local, int level, int exp = 0)
    {
        // The lambda is static and captures nothing, so the case travels as one string. A null
        // cloud becomes "none", which MakeCloudSave turns back into null.
        Fresh.Game(string.Join('|', Server.Address, cloud ?? "none", local, level, exp), static (game, values) =>
        {
            string[] value = values.Split('|');
            string address = value[0];
            SaveProgress expected = new(int.Parse(value[3]), int.Parse(value[4]));
            const string another = " of another player";
            // The suffix picks the device that owns the record and is cut off before the rest is
            // read: "12 0 of another player" becomes "12 0" under another device.
            Install.LeaveInCloud(address, MakeCloudSave(value[1].Replace(another, "")), value[1].EndsWith(another) ? "his machine" : Install.Device);
            // Clears the store after the cloud save is made, so that the local save begins from
            // nothing.
            DB.DeleteAll();
            (int localLevel, int localExp) = Read(value[2]);
            Install.LeaveSave(localLevel, localExp);
            game.Connect(address);
            game.Login();
            Assert.Equal(expected, new(LocalUser.Current.MergeLevel, LocalUser.Current.MergeExp));
            Assert.Equal(expected, SaveProgress.Local);

            game.RunUntil(GameCloud.Instance!.UploadSaves());
            Assert.Equal(expected, Install.ProgressInCloud(address));
        });
        // The name of the case is there for the test report; this line merely uses the parameter.
        Assert.NotEmpty(what);
    }

    [Fact]
    public void An_install_that_is_behind_leaves_the_further_save_of_another_one_alone() => Fresh.Game(Server.Address, static (game, address) =>
    {
        string further = Convert.ToBase64String(Install.MakeSave(12, 0));
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(3, 0)));
        Install.LeaveSave(3, 5);
        game.Connect(address);
        game.Login();
        Install.SaveElsewhere(address, further);
        // The second round shows that repeating the upload with level 3 doesn't push level 12 out
        // of FurtherData.
        for (int upload = 1; upload <= 2; upload++)
        {
            game.RunUntil(GameCloud.Instance!.UploadSaves());
            game.Frame(8);
            Assert.Equal((3, 12), (Install.ProgressInCloud(address).Level, Install.ProgressInCloud(address, "FurtherData").Level));
        }
        Assert.Equal(12, SaveProgress.Of(game.Platform.Data.Read("save.cloud")).Level);   // the next start goes on with it

        Install.SaveElsewhere(address, further);
        // Level 13 beats the 12 from elsewhere, so it takes SavedData and nothing is left in
        // FurtherData.
        DB.SetInt("MergeLevel", 13);
        DB.Save();
        game.RunUntil(GameCloud.Instance!.UploadSaves());
        Assert.Equal((13, 0), (Install.ProgressInCloud(address).Level, Install.ProgressInCloud(address, "FurtherData").Level));
    });

    /// <summary>The rule of the tests wants the save of the cloud and leaves the local one alone, which is then uploaded.</summary>
    [Fact]
    public void Which_save_wins_is_up_to_the_rule() => Fresh.Game(Server.Address, static (game, address) =>
    {
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(12, 0)));
        Install.LeaveSave(3, 5);
        game.Connect(address);
        // The answer takes 5 seconds, which leaves time to set the rule before the saves are
        // compared.
        game.Platform.Http.Delay = static call => call.Address.EndsWith("/query", StringComparison.Ordinal) ? Wait.Seconds(5) : null;
        PlainApp.Start(game);
        GameCloud.Instance!.SetSyncRule(new GameCloud.TestCloudSyncAdapter());
        game.RunUntil(static () => GameCloud.Instance.UserSavesSyncState == GameCloud.SyncState.SyncSuccess);
        game.Frame(8);
        Assert.Equal((3, 3), (SaveProgress.Local.Level, Install.ProgressInCloud(address).Level));
    });

    /// <summary>
    /// Gives the text stored in the cloud, or null for none. "" and "???" go there as they are, and
    /// "8 41" becomes a Base64 save of that progress. With level 0 the raw bytes of the present
    /// store are taken instead of a made save.
    /// </summary>
    static string? MakeCloudSave(string text)
    {
        if (text == "none")
            return null;
        if (text is "" or "???")
            return text;
        if (text != "damaged")
            return Convert.ToBase64String(Read(text) is var (level, exp) && level > 0 ? Install.MakeSave(level, exp) : DB.LoadRawBytes());
        byte[] save = Install.MakeSave(20, 0);
        // Flips one bit near the end of a level 20 save. The length and the Base64 stay valid, so
        // the damage shows only in the content, and level 20 would win if it went unnoticed.
        save[^5] ^= 1;
        return Convert.ToBase64String(save);
    }

    /// <summary>
    /// "8 41" gives (8, 41). A text without exactly two parts throws, so a mistyped case fails
    /// loudly.
    /// </summary>
    static (int, int) Read(string text) => text.Split(' ') is [var level, var exp] ? (int.Parse(level), int.Parse(exp)) : throw new ArgumentException(text);
}
