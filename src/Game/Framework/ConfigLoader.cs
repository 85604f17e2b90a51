namespace Pebblewick;

/// <summary>Reads configuration texts of the loaded bundles.</summary>
public static class ConfigLoader
{
    const string Tag = "ConfigDataLoader";

    /// <summary>Null when there is none, or none that can be read. That is logged.</summary>
    public static T? Load<T>(string name) where T : class
    {
        try
        {
            if (GameSerialization.FromEngineJson<T>(GameBundleManager.GetAsset<TextAsset>(name)?.Text) is { } config)
                return config;
            GameDebug.LogError(Tag, "没有找到配置数据，请检查配置数据文件：" + name);
        }
        catch (InvalidDataException error)
        {
            GameDebug.LogError(Tag, $"{name}: {error.Message}");
        }
        return null;
    }
}
