/*
 * Checks what GameCloud does with saves when builds, accounts or players meet, and how it asks for
 * a newer build; IpDetector's country is tested as well. Most tests first leave a save in the
 * cloud and another on the machine, then connect, log in and upload. They tell the saves apart by
 * their level, so each number names one origin. The cloud is read back through Install and not
 * through the game under test.
 */
using System.Text;
using Newtonsoft.Json.Linq;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Cloud;

public sealed class ServiceTests : BackendTests
{
    /// <summary>The newer build has saved before this one starts, or while it is open.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_older_build_leaves_the_save_of_a_newer_one_alone_and_says_so(bool isOpen) => Fresh.Game((Server.Address, isOpen), static (game, it) =>
    {
        (string address, bool isOpen) = it;
        // The older save is made before ClientVersion is raised and the newer one after it, so
        // only the latter comes from a higher build. DeleteAll then takes the raised version away
        // again, or the game under test would start with it.
        string older = Convert.ToBase64String(Install.MakeSave(2, 0));
        DB.SetInt("ClientVersion", GameApp.BuildVersionNum + 1);
        string newer = Convert.ToBase64String(Install.MakeSave(12, 0));
        DB.DeleteAll();
        // If the game is to be open already, the cloud holds the older save at login and the newer
        // one arrives only after it.
        Install.LeaveInCloud(address, isOpen ? older : newer);
        Install.LeaveSave(3, 5);
        game.Connect(address);
        game.Login();
        game.Seconds(1);
        if (isOpen)
            Install.SaveElsewhere(address, newer);
        // The second upload shows that the refusal lasts and that a repeated try does not
        // overwrite the save after all.
        for (int upload = 0; upload < 2; upload++)
        {
            game.RunUntil(GameCloud.Instance!.UploadSaves());
            game.Frame(8);
        }
        // The player keeps his own level 3, the newer save stays as it was to the last character,
        // and his own is not put beside it as FurtherData.
        Assert.Equal((3, newer, ""), (LocalUser.Current.MergeLevel, (string?)Install.ReadCloud(address)!["SavedData"], (string?)Install.ReadCloud(address)!["FurtherData"] ?? ""));
        // A save.cloud would be played at the next start, and this build must not play the newer
        // save.
        Assert.False(game.Platform.Data.Exists("save.cloud"));
        game.Seconds(1);
        Assert.Contains("Update this one", game.TextOf("UIMessageBox/TextTips"));
    });

    [Fact]
    public void An_older_build_changes_nothing_in_the_account_of_a_newer_one() => Fresh.Game(Server.Address, static (game, address) =>
    {
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(2, 0)));
        Install.LeaveSave(3, 5);
        game.Connect(address);
        game.Login();
        GameCloud cloud = GameCloud.Instance!;
        // The version in the account alone stops the upload, as the save in the cloud is an
        // ordinary one of level 2. Once AppVer is set back, the same call brings level 3 there, so
        // nothing else held it up.
        cloud.SetUserData("AppVer", GameApp.BuildVersionNum + 1);
        game.RunUntil(cloud.UploadSaves());
        Assert.Equal(2, Install.ProgressInCloud(address).Level);
        cloud.SetUserData("AppVer", GameApp.BuildVersionNum);
        game.RunUntil(cloud.UploadSaves());
        Assert.Equal(3, Install.ProgressInCloud(address).Level);
    });

    [Fact]
    public void Nobody_gets_the_save_of_another_player_without_his_password() => Fresh.Game(Server.Address, static (game, address) =>
    {
        const string friend = "a friend's machine";
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(12, 0)), friend);
        JObject his = Install.ReadCloud(address, friend)!;
        string hisToken = Install.Login(address, friend), hisId = (string)his["_owner"]!;
        // The friend gets a second save of level 15 beside his 12, so that a change to either
        // would show at the end.
        Install.Ask("PATCH", $"{address}/api/apps/pebblewick/buckets/UserBigSave/objects/{his["_id"]}", new() { ["FurtherData"] = Convert.ToBase64String(Install.MakeSave(15, 0)) }, hisToken, out _);
        Install.LeaveSave(3, 5);
        game.Connect(address);
        game.Login();
        string token = CloudSetting.Instance!.Token;
        // Three ways that must fail: his name with a wrong password, his id with the player's own
        // token, and his id with a made-up one.
        GameCloud.Instance!.UseOtherUserSavesByAccount(friend, "a guess");
        GameCloud.Instance.UseOtherUserSaves(hisId, token);
        GameCloud.Instance.UseOtherUserSaves(hisId, "a guess");
        game.Seconds(1);
        // A save that is taken over makes the game quit, so a game still running with level 3 and
        // its own token has taken nothing.
        Assert.Equal((false, 3, token), (game.Platform.HasQuit, SaveProgress.Local.Level, CloudSetting.Instance.Token));
        // With his real token the save of level 12 arrives, but the player's own token stays, so
        // later uploads do not go to the friend's account.
        GameCloud.Instance.UseOtherUserSaves(hisId, hisToken);
        game.RunUntil(() => game.Platform.HasQuit);
        Assert.Equal((12, token), (SaveProgress.Local.Level, CloudSetting.Instance.Token));
        Assert.Equal((12, 15), (Install.ProgressInCloud(address, device: friend).Level, Install.ProgressInCloud(address, "FurtherData", friend).Level));
        // Neither his token nor his name may turn up in the log, at whatever level.
        Assert.All(Enum.GetValues<LogLevel>(), level => Assert.DoesNotContain(game.Platform.Lines(level), line => line.Contains(hisToken) || line.Contains(friend)));
    });

    [Fact]
    public void Who_logs_in_under_another_name_saves_there() => Fresh.Game(Server.Address, static (game, address) =>
    {
        const string other = "another name";
        Install.LeaveSave(3, 5);
        game.Connect(address);
        game.Login();
        game.Seconds(1);
        string ended = "";
        game.RunUntil(GameCloud.Instance!.Login(other, () => ended = "success", () => ended = "failed"));
        game.Seconds(1);
        // Level 4 exists only after the change of account. The upload has to put it under the new
        // name and leave level 3 under the old one.
        Install.LeaveSave(4, 0);
        game.RunUntil(GameCloud.Instance.UploadSaves());
        Assert.Equal(("success", 3, 4), (ended, Install.ProgressInCloud(address).Level, Install.ProgressInCloud(address, device: other).Level));
    });

    /// <summary>The upload comes upon a further save of the account before, and has yet to decide what becomes of it.</summary>
    [Fact]
    public void Who_changes_the_account_during_an_upload_mixes_no_saves() => Fresh.Game(Server.Address, static (game, address) =>
    {
        const string other = "another name";
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(3, 0)));
        string further = Convert.ToBase64String(Install.MakeSave(12, 0));
        Install.LeaveSave(3, 5);
        game.Connect(address);
        game.Login();
        game.Seconds(1);
        Install.SaveElsewhere(address, further);
        // Each answer now takes half a second, so the upload is still waiting after two frames
        // when the login under the other name begins.
        game.Platform.Http.Delay = static _ => Wait.Seconds(.5f);
        Task upload = GameCloud.Instance!.UploadSaves();
        game.Frame(2);
        Task login = GameCloud.Instance.Login(other, null, null);
        game.RunUntil(upload);
        game.RunUntil(login);
        game.Seconds(5);
        // A further upload under the new name would carry over whatever the interrupted one had
        // left behind.
        game.RunUntil(GameCloud.Instance.UploadSaves());
        // The old account keeps both its saves, 3 and 12. The new one has the player's 3 and no
        // further save, so the 12 has not crossed over.
        Assert.Equal((3, 12), (Install.ProgressInCloud(address).Level, Install.ProgressInCloud(address, "FurtherData").Level));
        Assert.Equal((3, default), (Install.ProgressInCloud(address, device: other).Level, Install.ProgressInCloud(address, "FurtherData", other)));
        Assert.False(game.Platform.Data.Exists("save.cloud") || WendlowSyncAdapter.HasNews);   // the next start would play it under the new name
    });

    [Theory]
    [InlineData("""{ "canUpdate": true }""", true)]
    [InlineData("""{ "canUpdate": false }""", false)]
    [InlineData("{}", false)]
    [InlineData("", false)]
    public void The_backend_says_whether_there_is_a_newer_build(string reply, bool isNewer) => Fresh.Game((Server.Address, reply, isNewer), static (game, values) =>
    {
        (string address, string reply, bool isNewer) = values;
        game.Connect(address);
        game.Login();
        game.Platform.Http.Answers[$"{address}/api/apps/{CloudSetting.Instance!.AppID}/gp/version"] = _ => new(200, [new("Content-Type", GameHead.JsonType)], Encoding.UTF8.GetBytes(reply));
        Task<bool> asked = GameCloud.Instance!.FindNewVersion();
        game.RunUntil(asked);
        // Only a canUpdate that is there and true counts. A missing field and an empty body both
        // mean that there is no newer build, and neither makes the task fail.
        Assert.Equal(isNewer, asked.Result);
    });

    /// <summary>What the service answers, and what holds at the next start without it.</summary>
    [Theory]
    [InlineData("""{ "countryCode": "de", "continentCode": "eu" }""", "DE", "EU", true)]
    [InlineData("""{ "status": "fail" }""", "JP", "AS", true)]
    [InlineData("<html>", "NONE", "AS", false)]
    [InlineData("", "NONE", "AS", false)]
    [InlineData(null, "NONE", "AS", false)]
    public void The_country_comes_from_the_service_or_the_language(string? reply, string country, string continent, bool isKept) => Fresh.Game((reply, country, continent, isKept), static (game, values) =>
    {
        (string? reply, string country, string continent, bool isKept) = values;
        game.Platform.Device.Language = "ja-JP";
        // Before any answer the language decides: "ja-JP" gives JP and, from that, AS.
        Assert.Equal(("JP", "AS"), (IpDetector.GetCountryCode(), IpDetector.GetContinentCode()));
        IpDetector.Address = "https://where.example/";
        // With null no reply is set for the address, which stands for a service that cannot be
        // reached.
        if (reply != null)
            game.Platform.Http.Answers["https://where.example/json?fields=status,message,continent,continentCode,country,countryCode,region,regionName,city,timezone,offset,currency,query"] = _ => new(200, [], Encoding.UTF8.GetBytes(reply));
        game.RunUntil(IpDetector.GetIpData());
        // Codes from the service are put in capitals, "de" to DE. A readable "fail" falls back to
        // the language and is kept, while an unreadable or missing answer gives NONE and leaves no
        // UserIPData behind.
        Assert.Equal((country, continent, isKept), (IpDetector.GetCountryCode(), IpDetector.GetContinentCode(), DB.HasKey("UserIPData")));
    });
}
