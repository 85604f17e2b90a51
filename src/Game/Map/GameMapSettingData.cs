namespace Pebblewick;

/// <summary>The places that can be played, in their order.</summary>
public sealed class GameMapSettingData : DataSetting<GameMapSettingData>
{
    public List<int> activeMaps = [];

    /// <summary>What is played there, in the same order. Blank: the usual piece.</summary>
    public List<string> music = [];

    public override Importance GetImportance() => Importance.Vital;

    public string GetMusic(int map) => music.ElementAtOrDefault(activeMaps.IndexOf(map)) ?? "";

    public override void Validate()
    {
        Require(activeMaps.Count > 0, "There must be a map to begin with.");
        Require(activeMaps.Distinct().Count() == activeMaps.Count, "A map stands there twice.");
    }
}
