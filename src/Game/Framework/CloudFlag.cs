namespace Pebblewick;

/// <summary>Where the flags come from.</summary>
public interface CloudFlagInterface
{
    int GetIntFlag(string key, int defaultValue = 0);
    string GetStringFlag(string key);
    void Update();
}

/// <summary>Numbers and texts that the team can change from afar. Without a provider each has its default, and texts are blank.</summary>
public static class CloudFlag
{
    public static CloudFlagInterface? Instance { get; private set; }

    /// <summary>Installs a provider in place of any earlier one.</summary>
    public static void Load(CloudFlagInterface provider) => Instance = provider;

    public static int GetInt(string key, int defaultValue = 0) => Instance?.GetIntFlag(key, defaultValue) ?? defaultValue;
    public static string GetString(string key) => Instance?.GetStringFlag(key) ?? "";
    public static void Update() => Instance?.Update();
}
