namespace Pebblewick;

/// <summary>The table of which the project record is read.</summary>
public abstract class GameProjectSetting<T> : DataSetting where T : GameProject
{
    const string Asset = "CurrentProject";

    static T? s_current;

    /// <summary>The record of this run: the remote one if it can be used, else the packaged one, or null without either.</summary>
    public static T? GetCurrent() => s_current ??= ReadRemote() ?? GameSerialization.FromEngineJson<T>(GameBundleManager.GetAsset<TextAsset>(Asset)?.Text);

    public override Task<TextAsset?> GetTextAssetAsync(string assetName) => GameBundleManager.GetAssetAsync<TextAsset>(Asset);
    public override void OnRuntimeLoadComplete() => GetCurrent();

    static T? ReadRemote()
    {
        string text = CloudFlag.GetString(Asset);
        if (string.IsNullOrWhiteSpace(text))
            return null;
        try
        {
            // The game doesn't start without a server, so such a record would lock out everybody.
            if (GameSerialization.FromEngineJson<T>(text) is { } project && project.GetServer() != null)
                return project;
        }
        catch (InvalidDataException)
        {
            // Told below.
        }
        GameDebug.LogError("GameProjectSetting", "远程CurrentProject配置错误：" + text);
        return null;
    }
}
