namespace Pebblewick;

/// <summary>Which builds should be replaced by a newer one. Nobody asks it: the backend tells of new builds, see <see cref="GameCloud.FindNewVersion"/>.</summary>
public sealed class VersionUpgradeSettingData : DataSetting<VersionUpgradeSettingData>
{
    /// <summary>Builds before this one should be replaced; 0: none.</summary>
    public int targetVersion;

    /// <summary>The first and the last build that can't be played any more.</summary>
    public int minForceVersion, maxForceVersion;

    public bool NeedUpgrade(int build) => targetVersion != 0 && build < targetVersion;
    public bool IsForceUpgrade(int build) => NeedUpgrade(build) && build >= minForceVersion && build <= maxForceVersion;

    public override Task<TextAsset?> GetTextAssetAsync(string assetName) =>
        Task.FromResult<TextAsset?>(new() { Bytes = GameSerialization.ToGraphJson(new VersionUpgradeSettingData(), false) });
}
