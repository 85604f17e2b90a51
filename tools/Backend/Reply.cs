using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick.Backend;

/// <param name="Text">On one line; null without a body.</param>
readonly record struct Reply(int Status, string? Text = null, bool IsJson = true)
{
    public static Reply Json(JObject body) => new(200, body.ToString(Formatting.None));
}
