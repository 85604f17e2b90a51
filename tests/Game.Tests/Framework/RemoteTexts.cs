namespace Pebblewick.Tests;

/// <summary>Remote texts from a table.</summary>
sealed class RemoteTexts : Dictionary<string, string>, CloudFlagInterface
{
    public int GetIntFlag(string key, int defaultValue = 0) => defaultValue;
    public string GetStringFlag(string key) => this.GetValueOrDefault(key, "");
    public void Update() { }

    public static void Set(string key, string text) => CloudFlag.Load(new RemoteTexts { [key] = text });
}
