using System.Collections.Concurrent;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick.Backend;

/// <summary>What the team tells all players, read from "game.json" at each request.</summary>
sealed class Services(string folder, RecordFiles records)
{
    /// <summary>A record for each user: his codes, with the keys of the requests that used them up.</summary>
    public const string UsedCodes = "codes";

    const string DataMark = "mock_";

    readonly string m_file = Path.Combine(folder, "game.json");

    readonly ConcurrentDictionary<string, bool> m_haveRead = [];

    JObject Game => File.Exists(m_file) ? JObject.Parse(File.ReadAllText(m_file)) : [];

    public Reply FindNewVersion(JObject asked) => Reply.Json(new() { ["canUpdate"] = (int?)Game["newestBuild"] > (int?)asked["clientVersion"] });

    /// <summary>Each player can use a code once.</summary>
    /// <param name="key">Tells a second attempt, after the answer to the first got lost, from a second use. Without one there is no second attempt.</param>
    public Reply Redeem(string code, string key, string caller)
    {
        if (Game["rewardCodes"]?[code] is not { } reward)
            return new(404);
        JObject used = records.Find(UsedCodes, caller) ?? [];
        if (used[code] is { } known && (key.Length == 0 || (string?)known != key))
            return new(409);
        used[code] = key;
        records.Put(UsedCodes, caller, used);
        return Reply.Json(new() { ["Data"] = reward.ToString(Formatting.None) });
    }

    /// <summary>The pages on which the team answers players. This one shows what it is told of the player.</summary>
    /// <param name="asked">The name of the player, or for the page all that it gets.</param>
    public Reply Support(string what, string asked)
    {
        switch (what)
        {
            case "check-reply":
                return Reply.Json(new() { ["hasReply"] = (bool?)Game["hasReply"] == true && !m_haveRead.ContainsKey(asked) });
            case "mark-read":
                m_haveRead[asked] = true;
                return new(200, "{}");
            case "support" when asked.StartsWith(DataMark, StringComparison.Ordinal):
                return new(200, Encoding.UTF8.GetString(Convert.FromBase64String(asked[DataMark.Length..])), IsJson: false);
            default:
                return new(404);
        }
    }

    public Reply Flags() => Reply.Json(new() { ["results"] = Game["flags"] ?? new JArray() });
}
