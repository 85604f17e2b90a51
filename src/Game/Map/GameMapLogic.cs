namespace Pebblewick;

/// <summary>The map on which the player builds. There is none yet.</summary>
public sealed class GameMapLogic
{
    /// <summary>Null away from the map.</summary>
    public static GameMapLogic? Instance => null;

    public int MapId;
    public MapManager mapManager = new();
    public BuildingManager buildingManager = new();
    public GameMapView? mapView;
    public MissionManager_Collect? missionCollect;
    public MissionManager_Task? missionTask;
}
