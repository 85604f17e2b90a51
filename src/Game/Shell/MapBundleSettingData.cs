namespace Pebblewick;

/// <summary>Which bundles to fetch before the player needs them.</summary>
public sealed class MapBundleSettingData : DataSetting
{
    public enum PreLoadCondition : byte
    {
        None,

        /// <summary>Once the player's merge level is high enough.</summary>
        ByLevel,

        /// <summary>Left to the dialogs.</summary>
        DialogAudio,
    }

    public sealed class PreLoadBundleItem
    {
        public string bundleName = "";
        public PreLoadCondition condition;
        public int level;
    }

    public static MapBundleSettingData? Instance;

    public List<PreLoadBundleItem> preLoadBundles = [];

    public override DataMode GetMode() => DataMode.Engine;
    public override Task<TextAsset?> GetTextAssetAsync(string assetName) => Engine.Assets.FindAsync<TextAsset>(assetName);
    public override void SetInstance(object? instance) => Instance = instance as MapBundleSettingData;
}
