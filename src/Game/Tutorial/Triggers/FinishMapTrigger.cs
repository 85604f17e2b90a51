namespace Pebblewick;

/// <summary>All buildings of a map are restored.</summary>
public sealed class FinishMapTrigger : FtueTrigger
{
    public int mapId;

    public override bool Validate() => IsMapReady && GameMapLogic.Instance is { } map && map.MapId == mapId && map.buildingManager.IsFinishAllBuildings();
    public override string DumpLogic() => $"FinishMapTrigger: {mapId}";
}
