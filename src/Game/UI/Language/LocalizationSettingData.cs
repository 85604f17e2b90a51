namespace Pebblewick;

/// <summary>Which languages players may choose. The content tool writes the table: all that lack no text.</summary>
public sealed class LocalizationSettingData : DataSetting
{
    public List<string> sourceExcelPath = [];
    public List<GameLanguage> activeLanguages = [];

    public static LocalizationSettingData? Instance { get; private set; }

    public override DataMode GetMode() => DataMode.Engine;
    public override Task<TextAsset?> GetTextAssetAsync(string assetName) => GameBundleManager.GetAssetAsync<TextAsset>(assetName);
    public override void SetInstance(object? instance) => Instance = instance as LocalizationSettingData;
}
