namespace Pebblewick;

/// <summary>General numbers of the game.</summary>
public sealed class MergeAppSettingData : DataSetting
{
    public static MergeAppSettingData? Instance;

    /// <summary>What a new player begins with.</summary>
    public int DefaultDiamond = 1000, DefaultStar = 1;

    public override DataMode GetMode() => DataMode.Engine;
    public override Task<TextAsset?> GetTextAssetAsync(string assetName) => GameBundleManager.GetAssetAsync<TextAsset>(assetName);
    public override void SetInstance(object? instance) => Instance = instance as MergeAppSettingData;
}
