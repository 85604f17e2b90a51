namespace Pebblewick;

/// <summary>How services outside know this game.</summary>
public static class GamePluginSetting
{
    public static string GetPackageName() => "com.pebblewick.game";
    public static string GetInsertId() => AndroidSetting.Instance.adUnitInsertId;
    public static string GetVideoId() => AndroidSetting.Instance.adUnitVideoId;

    public sealed class AndroidSetting : DataSetting<AndroidSetting>
    {
        /// <summary>The names of the two kinds of ads at the network.</summary>
        public string adUnitInsertId = "", adUnitVideoId = "";

        public override Importance GetImportance() => Importance.LoadedApart;
        public override Task<TextAsset?> GetTextAssetAsync(string assetName) => Engine.Assets.FindAsync<TextAsset>(assetName);
    }
}
