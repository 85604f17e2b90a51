namespace Pebblewick;

/// <summary>Reads configuration texts of the loaded bundles.</summary>
public static class ConfigLoader
{
    const string Tag = "ConfigDataLoader";

    /// <summary>The table of this name; null when there is none, or none that can be read. That is logged.</summary>
    public static T? Load<T>(string name) where T : class => Load<T>(name, Tag, "没有找到配置数据，请检查配置数据文件：" + name);

    /// <param name="missing">What is logged when there is none.</param>
    public static T? Load<T>(string name, string tag, string missing) where T : class
    {
        try
        {
            if (GameSerialization.FromEngineJson<T>(GameBundleManager.GetAsset<TextAsset>(name)?.Text) is { } config)
                return config;
            GameDebug.LogError(tag, missing);
        }
        catch (InvalidDataException error)
        {
            GameDebug.LogError(tag, $"{name}: {error.Message}");
        }
        return null;
    }
}
