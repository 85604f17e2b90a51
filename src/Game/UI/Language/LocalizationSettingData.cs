namespace Pebblewick;

/// <summary>Which languages players may choose. The content tool writes the table: all that lack no text.</summary>
public sealed class LocalizationSettingData : DataSetting
{
    public List<string> sourceExcelPath = [];
    public List<GameLanguage> activeLanguages = [];

    public static LocalizationSettingData? Instance { get; private set; }

    public override Importance GetImportance() => Importance.LoadedApart;
    public override void SetInstance(object? instance) => Instance = instance as LocalizationSettingData;
}
