/*
 * Validate can hold only while the building's map is the current one and ready.
 */
namespace Pebblewick;

/// <summary>A building has reached a level.</summary>
public sealed class UpgradeBuildingTrigger : FtueTrigger
{
    public int mapId, buildingId, buildingLevel;

    /// <summary>
    /// Without an archive the level is null, and the comparison fails even for buildingLevel 0.
    /// </summary>
    public override bool Validate() =>
        IsMapReady && GameMapLogic.Instance is { } map && map.MapId == mapId && map.buildingManager.GetArchive(buildingId)?.level >= buildingLevel;

    public override string DumpLogic() => $"UpgradeBuildingTrigger: {mapId} {buildingId} {buildingLevel}";
}
