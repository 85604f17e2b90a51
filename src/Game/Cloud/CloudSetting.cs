namespace Pebblewick;

/// <summary>The address of the game's backend, and the name under which the game asks it.</summary>
public sealed class CloudSetting
{
    public CloudSetting(string appid, string url)
    {
        if (Instance != null)
            throw new InvalidOperationException("CloudInitializing is a singleton!");
        Instance = this;
        AppID = appid.ToLowerInvariant();
        Url = url;
    }

    public static CloudSetting? Instance { get; private set; }

    public string AppID { get; }

    /// <summary>Blank when there is no backend; then nothing is asked.</summary>
    public string Url { get; }
}
