namespace Pebblewick;

/// <summary>The places of the game at which ads are shown, and how often.</summary>
public sealed partial class AdsPlaySetting : DataSetting<AdsPlaySetting>
{
    /// <summary>The names of the ads at the network. Blank: as <see cref="GamePluginSetting"/> has them.</summary>
    public string adVideoId = "", adInsertId = "";

    public AdPlayConfig normalConfig = new();

    public List<AdLogicUnit> logicUnits = [];

    public sealed class AdPlayConfig
    {
        /// <summary>Ads of all places together in a day; 0: as many as there are.</summary>
        public int perDayPlayTimes;
    }

    public override Importance GetImportance() => Importance.LoadedApart;
    public override Task<TextAsset?> GetTextAssetAsync(string assetName) => Engine.Assets.FindAsync<TextAsset>(assetName);
    public override void OnRuntimeLoadComplete() => RefreshPlayDatas();

    public override void Validate()
    {
        HashSet<string> points = [];
        foreach (AdLogicUnit unit in logicUnits)
        {
            Require(points.Add(unit.logicPoint), $"The place \"{unit.logicPoint}\" is there twice.");
            Check(unit);
        }
    }

    static void Check(AdLogicUnit unit)
    {
        Require(unit.type is AdType.Insert or AdType.Video, $"\"{unit.logicPoint}\" asks for ads that the game doesn't show.");
        Require(!string.IsNullOrWhiteSpace(unit.logicPoint) && !unit.logicPoint.Contains('_'), $"A place can't be called \"{unit.logicPoint}\".");
    }
}
