using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick.Backend;

/// <summary>What the team tells all players, read from "game.json" at each request.</summary>
sealed class Services(string folder)
{
    readonly string m_file = Path.Combine(folder, "game.json");

    JObject Game => File.Exists(m_file) ? JObject.Parse(File.ReadAllText(m_file)) : [];

    public Reply FindNewVersion(JObject asked) => Reply.Json(new() { ["canUpdate"] = (int?)Game["newestBuild"] > (int?)asked["clientVersion"] });

    public Reply Redeem(string code) =>
        Game["rewardCodes"]?[code] is { } reward ? Reply.Json(new() { ["Data"] = reward.ToString(Formatting.None) }) : new(404);

    public Reply Flags() => Reply.Json(new() { ["results"] = Game["flags"] ?? new JArray() });
}
