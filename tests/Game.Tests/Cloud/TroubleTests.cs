using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Cloud;

public sealed class TroubleTests : BackendTests
{
    [Theory]
    [InlineData("cut off")]
    [InlineData("status 500")]
    [InlineData("damaged")]
    [InlineData("a list")]
    [InlineData("other types")]
    [InlineData("deep")]
    [InlineData("a page")]
    [InlineData("never")]
    [InlineData("expired")]
    public void The_game_starts_with_its_own_save_whatever_the_backend_answers(string fault) => Fresh.Game($"{Server.Address}|{fault}", static (game, values) =>
    {
        (string address, string fault) = (values.Split('|')[0], values.Split('|')[1]);
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(12, 0)));
        Install.LeaveSave(3, 5);
        game.Connect(address);
        if (fault == "never")
            game.Platform.Http.Delay = static _ => new TaskCompletionSource().Task;
        else if (fault == "expired")
            game.Platform.Secrets.Set("CloudToken", "an old one");
        else
            game.Platform.Http.Network = new FaultyHttp(fault);
        game.Login();
        Assert.Equal(3, LocalUser.Current.MergeLevel);
        game.RunUntil(GameCloud.Instance!.UploadSaves());
        Assert.Equal(12, Install.ProgressInCloud(address).Level);
        Assert.Equal("", fault == "expired" ? CloudSetting.Instance!.Token : "");   // the next start logs in anew
        Assert.DoesNotContain(game.ErrorLines, static line => line.Contains(Install.Password, StringComparison.Ordinal));
    });

    [Fact]
    public void A_further_save_that_comes_too_late_is_lost_nowhere() => Fresh.Game(Server.Address, static (game, address) =>
    {
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(12, 0)));
        Install.LeaveSave(3, 5);
        game.Connect(address);
        game.Platform.Http.Delay = static call => call.Address.EndsWith("/query", StringComparison.Ordinal) ? Wait.Seconds(8) : null;
        game.Login();
        game.RunUntil(static () => GameCloud.Instance!.UserSavesSyncState == GameCloud.SyncState.SyncSuccess);
        Assert.Equal(3, LocalUser.Current.MergeLevel);
        game.RunUntil(GameCloud.Instance!.UploadSaves());
        Assert.Equal((3, 12), (Install.ProgressInCloud(address).Level, Install.ProgressInCloud(address, "FurtherData").Level));
        Assert.Equal(12, SaveProgress.Of(game.Platform.Data.Read("save.cloud")).Level);
    });

    [Fact]
    public void The_save_of_another_player_is_neither_played_nor_overwritten() => Fresh.Game(Server.Address, static (game, address) =>
    {
        const string other = "his machine";
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(12, 0)), other);
        Install.LeaveSave(3, 5);
        game.Connect(address);
        byte[] mixedUp = Encoding.UTF8.GetBytes(new JObject { ["results"] = new JArray(Install.ReadCloud(address, other)!) }.ToString(Formatting.None));
        game.Platform.Http.Answers[$"{address}/api/apps/pebblewick_test/buckets/UserBigSave/query"] = _ => new(200, [new("Content-Type", "application/json;charset=utf-8")], mixedUp);
        game.Login();
        Assert.Equal((GameCloud.SyncState.Error, 3), (GameCloud.Instance!.UserSavesSyncState, LocalUser.Current.MergeLevel));
        game.RunUntil(GameCloud.Instance.UploadSaves());
        Assert.Equal(12, Install.ProgressInCloud(address, device: other).Level);
    });

    /// <summary>The backend has made the record, and the game doesn't know it: the next upload makes another one.</summary>
    [Fact]
    public void The_furthest_of_two_records_is_played() => Fresh.Game(Server.Address, static (game, address) =>
    {
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(2, 0)));
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(12, 0)));
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(1, 0)));
        Install.LeaveSave(1, 0);
        game.Connect(address);
        game.Login();
        Assert.Equal(12, LocalUser.Current.MergeLevel);
    });
}
