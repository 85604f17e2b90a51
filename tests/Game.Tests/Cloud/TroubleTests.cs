/*
 * Plays the start and the uploads of the game against a backend that fails, answers wrongly,
 * answers late or mixes up its records. Each test leaves one save in the cloud and one on the
 * machine with Install, connects, puts a fault into the HTTP or secrets layer of the test
 * platform, and logs in. The fault has to be in place before the step it is meant to disturb, so
 * the order of these calls matters. What is played is then read from LocalUser, and what the cloud
 * holds from the SavedData and FurtherData fields of the record. Most of the tests share the
 * Server of the base class, and the one that expires tokens has a server of its own.
 */
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Pebblewick.Backend;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Cloud;

public sealed class TroubleTests : BackendTests
{
    /// <summary>
    /// The cloud is further (level 12) than the machine (level 3, experience 5), so a level of 3
    /// after the login shows that the answer was not used.
    /// </summary>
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
        // A task that is never completed stands for a request without an answer, so the login has
        // to end without it. A wrong token reaches the real backend, while the remaining faults
        // are produced by FaultyHttp.
        if (fault == "never")
            game.Platform.Http.Delay = static _ => new TaskCompletionSource().Task;
        else if (fault == "expired")
            game.Platform.Secrets.Set("CloudToken", "an old one");
        else
            game.Platform.Http.Network = new FaultyHttp(fault);
        game.Login();
        Assert.Equal(3, LocalUser.Current.MergeLevel);
        game.RunUntil(GameCloud.Instance!.UploadSaves());
        // A fault must not let level 3 replace level 12. With the expired token the upload does
        // get through in the end, and level 12 has then moved to FurtherData.
        Assert.Equal(12, Install.ProgressInCloud(address, fault == "expired" ? "FurtherData" : "SavedData").Level);
        Assert.Equal(fault == "expired", GameCloud.Instance.AccountRuntimeState == GameCloud.AccountRuntimeLoginState.LoginSuccess);   // anew
        Assert.DoesNotContain(game.ErrorLines, static line => line.Contains(Install.Password, StringComparison.Ordinal));
    });

    /// <summary>The network is gone from the start on, or from the login on.</summary>
    [Theory]
    [InlineData("", 2, 0)]
    [InlineData("", 12, 12)]
    [InlineData("/query", 2, 0)]
    public void A_start_without_a_network_is_made_up_for_with_the_next_upload(string missing, int cloud, int further) => Fresh.Game((Server.Address, missing, cloud, further), static (game, values) =>
    {
        (string address, string missing, int cloud, int further) = values;
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(cloud, 0)));
        Install.LeaveSave(3, 5);
        game.Connect(address);
        // The working network is kept, because Broken passes on what it doesn't block and the
        // second upload needs it back.
        IHttp network = game.Platform.Http.Network!;
        game.Platform.Http.Network = new Broken(network, missing);
        game.Login();
        game.RunUntil(GameCloud.Instance!.UploadSaves());
        // The failed upload still comes to its end, or RunUntil would not return, and it leaves
        // the cloud as it was.
        Assert.Equal(cloud, Install.ProgressInCloud(address).Level);

        game.Platform.Http.Network = network;
        game.RunUntil(GameCloud.Instance.UploadSaves());
        // Local level 3 takes SavedData in each case. A cloud save of level 12 is further and is
        // kept in FurtherData, while one of level 2 is behind, so FurtherData stays at 0.
        Assert.Equal((3, further), (Install.ProgressInCloud(address).Level, Install.ProgressInCloud(address, "FurtherData").Level));
    });

    /// <summary>A network on which some addresses can't be reached.</summary>
    sealed class Broken(IHttp network, string ending) : IHttp
    {
        /// <summary>
        /// An address that can't be reached gives a reply with status 0 and an error text, not an
        /// exception.
        /// </summary>
        public Task<HttpReply> Send(HttpCall call, CancellationToken cancel) =>
            call.Address.EndsWith(ending, StringComparison.Ordinal) ? Task.FromResult(new HttpReply(0, [], [], "no network")) : network.Send(call, cancel);
    }

    [Fact]
    public void A_login_that_expires_while_one_plays_is_made_anew() => Fresh.Game(Folder, static (game, folder) =>
    {
        using BackendServer server = Task.Run(() => new BackendServer(folder)).Result;   // it can't answer on the thread that waits for it
        Install.LeaveSave(3, 5);
        game.Connect(server.Address);
        game.Login();
        game.RunUntil(GameCloud.Instance!.UploadSaves());
        Assert.Equal(3, Install.ProgressInCloud(server.Address).Level);

        server.ExpireTokens();
        // Level 4 is further than the 3 in the cloud, so a successful upload can be told from a
        // refused one.
        Install.LeaveSave(4, 0);
        for (int upload = 1; upload <= 3; upload++)   // it is refused, so is the token, and then the password opens the account
            game.RunUntil(GameCloud.Instance.UploadSaves());
        Assert.Equal(4, Install.ProgressInCloud(server.Address).Level);
    });

    [Fact]
    public void A_further_save_that_comes_too_late_is_lost_nowhere() => Fresh.Game(Server.Address, static (game, address) =>
    {
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(12, 0)));
        Install.LeaveSave(3, 5);
        game.Connect(address);
        // Just the query is held back for 8 seconds. Null leaves the other requests without a
        // delay, so the login itself works.
        game.Platform.Http.Delay = static call => call.Address.EndsWith("/query", StringComparison.Ordinal) ? Wait.Seconds(8) : null;
        game.Login();
        // Waiting for the sync to succeed makes sure that the late answer has come. Level 3 is in
        // play by then and must stay so.
        game.RunUntil(static () => GameCloud.Instance!.UserSavesSyncState == GameCloud.SyncState.SyncSuccess);
        Assert.Equal(3, LocalUser.Current.MergeLevel);
        game.RunUntil(GameCloud.Instance!.UploadSaves());
        Assert.Equal((3, 12), (Install.ProgressInCloud(address).Level, Install.ProgressInCloud(address, "FurtherData").Level));
        // The further save also lies on the machine, in save.cloud, beside the one that is played.
        Assert.Equal(12, SaveProgress.Of(game.Platform.Data.Read("save.cloud")).Level);
    });

    [Fact]
    public void The_save_of_another_player_is_neither_played_nor_overwritten() => Fresh.Game(Server.Address, static (game, address) =>
    {
        const string other = "his machine";
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(12, 0)), other);
        Install.LeaveSave(3, 5);
        game.Connect(address);
        // The query is answered with the record of the other device, in the results array that a
        // genuine answer would have.
        byte[] mixedUp = Encoding.UTF8.GetBytes(new JObject { ["results"] = new JArray(Install.ReadCloud(address, other)!) }.ToString(Formatting.None));
        game.Platform.Http.Answers[$"{address}/api/apps/pebblewick_test/buckets/UserBigSave/query"] = _ => new(200, [new("Content-Type", "application/json;charset=utf-8")], mixedUp);
        game.Login();
        // The foreign record counts as an error of the sync, not as an empty cloud, and the local
        // save is played.
        Assert.Equal((GameCloud.SyncState.Error, 3), (GameCloud.Instance!.UserSavesSyncState, LocalUser.Current.MergeLevel));
        game.RunUntil(GameCloud.Instance.UploadSaves());
        Assert.Equal(12, Install.ProgressInCloud(address, device: other).Level);
    });

    /// <summary>The backend has made the record, and the game doesn't know it: the next upload makes another one.</summary>
    [Fact]
    public void The_furthest_of_two_records_is_played() => Fresh.Game(Server.Address, static (game, address) =>
    {
        // The furthest save is the second of three, so taking simply the first or the last record
        // would fail the test.
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(2, 0)));
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(12, 0)));
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(1, 0)));
        Install.LeaveSave(1, 0);
        game.Connect(address);
        game.Login();
        Assert.Equal(12, LocalUser.Current.MergeLevel);
    });
}
