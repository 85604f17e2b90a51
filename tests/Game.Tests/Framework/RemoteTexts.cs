/*
 * Serves flags from a dictionary in memory: Set hands CloudFlag a table with a single pair, and a
 * missing key gives the caller's default or an empty text.
 */
namespace Pebblewick.Tests;

/// <summary>Remote texts and numbers from a table.</summary>
sealed class RemoteTexts : Dictionary<string, string>, CloudFlagInterface
{
    public int GetIntFlag(string key, int defaultValue = 0) => TryGetValue(key, out string? text) ? int.Parse(text) : defaultValue;
    public string GetStringFlag(string key) => this.GetValueOrDefault(key, "");
    public void Update() { }

    public static void Set(string key, string text) => CloudFlag.Load(new RemoteTexts { [key] = text });
}
