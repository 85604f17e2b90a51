using System.Text;
using Newtonsoft.Json.Linq;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Cloud;

/// <summary>A copy of the game on a machine of its own, with a backend.</summary>
static class Install
{
    public const string Device = "the player's machine", Password = "only for tests";

    const string Table = "UserBigSave";

    /// <summary>Tells the game of a backend, before it starts.</summary>
    public static void Connect(this TestGame game, string address, string device = Device)
    {
        (game.Platform.Device.UniqueId, game.Platform.Device.Secret) = (device, Password);
        game.Platform.Http.Network = new NetworkHttp();
        game.Platform.Data.Write("backend.json", Encoding.UTF8.GetBytes(new JObject { ["url"] = address, ["appid"] = "Pebblewick", ["signUpPassword"] = Password }.ToString()));
    }

    /// <summary>Makes the save that this machine finds at its start.</summary>
    public static void LeaveSave(int level, int exp)
    {
        MakeSave(level, exp);
        DB.Save();
    }

    /// <summary>The bytes of a save.</summary>
    public static byte[] MakeSave(int level, int exp)
    {
        DB.SetInt("MergeLevel", level);
        DB.SetInt("MergeExp", exp);
        return DB.LoadRawBytes();
    }

    /// <summary>What another machine of the same player has left in the cloud.</summary>
    public static void LeaveInCloud(string address, string? savedData, string device = Device)
    {
        JObject account = new() { ["account"] = device, ["password"] = Password };
        Ask("POST", $"{address}/api/apps/pebblewick/users", account, "");
        string token = Login(address, device);
        if (savedData != null)
            Ask("POST", $"{address}/api/apps/pebblewick/buckets/{Table}/objects", new() { ["SavedData"] = savedData }, token);
    }

    /// <summary>The player's record, or null without one.</summary>
    public static JObject? ReadCloud(string address, string device = Device)
    {
        string token = Login(address, device);
        string id = (string)Ask("GET", $"{address}/api/apps/pebblewick/users/me", null, token)["_id"]!;
        JObject query = new() { ["bucketQuery"] = new JObject { ["clause"] = new JObject { ["type"] = "eq", ["field"] = "_owner", ["value"] = id } } };
        return Ask("POST", $"{address}/api/apps/pebblewick/buckets/{Table}/query", query, token)["results"]!.SingleOrDefault() as JObject;
    }

    /// <summary>Another install of the player saves while this one is open.</summary>
    public static void SaveElsewhere(string address, string savedData)
    {
        string record = $"{address}/api/apps/pebblewick/buckets/{Table}/objects/{ReadCloud(address)!["_id"]}";
        Ask("PATCH", record, new() { ["SavedData"] = savedData }, Login(address, Device));
    }

    /// <summary>How far the save is that the cloud has.</summary>
    public static SaveProgress ProgressInCloud(string address, string field = "SavedData", string device = Device) =>
        (string?)ReadCloud(address, device)?[field] is { Length: > 0 } save ? SaveProgress.Of(Convert.FromBase64String(save)) : default;

    public static string Login(string address, string device = Device) =>
        (string)Ask("POST", $"{address}/api/oauth2/token", new() { ["username"] = device, ["password"] = Password }, "")["access_token"]!;

    /// <param name="status">0 when no answer came.</param>
    public static JObject Ask(string method, string url, JObject? body, string token, out int status)
    {
        byte[]? bytes = body == null ? null : Encoding.UTF8.GetBytes(body.ToString());
        HttpReply reply = new NetworkHttp { Patience = TimeSpan.FromSeconds(10) }.Send(new(method, url, [new("token", token)], bytes), default).GetAwaiter().GetResult();
        status = reply.Status;
        return reply.Body.Length == 0 ? [] : JObject.Parse(Encoding.UTF8.GetString(reply.Body));
    }

    static JObject Ask(string method, string url, JObject? body, string token) => Ask(method, url, body, token, out _);
}
