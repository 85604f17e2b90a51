using System.Collections.Concurrent;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick.Backend;

/// <summary>What the team tells all players, read from "game.json" at each request.</summary>
sealed class Services(string folder)
{
    const string DataMark = "mock_";

    readonly string m_file = Path.Combine(folder, "game.json");

    readonly ConcurrentDictionary<string, bool> m_haveRead = [];

    JObject Game => File.Exists(m_file) ? JObject.Parse(File.ReadAllText(m_file)) : [];

    public Reply FindNewVersion(JObject asked) => Reply.Json(new() { ["canUpdate"] = (int?)Game["newestBuild"] > (int?)asked["clientVersion"] });

    public Reply Redeem(string code) =>
        Game["rewardCodes"]?[code] is { } reward ? Reply.Json(new() { ["Data"] = reward.ToString(Formatting.None) }) : new(404);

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
