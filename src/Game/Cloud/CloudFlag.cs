namespace Pebblewick;

/// <summary>Texts that the team can change from afar. No provider is installed, so every key is blank.</summary>
public static class CloudFlag
{
    public static string GetString(string key) => "";
    public static void Update() { }
}
