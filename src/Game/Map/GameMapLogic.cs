namespace Pebblewick;

/// <summary>The map on which the player builds. There is none yet.</summary>
public class GameMapLogic
{
    /// <summary>Null away from the map.</summary>
    public static GameMapLogic? Instance { get; set; }

    public int MapId;
    public MapManager mapManager = new();
    public BuildingManager buildingManager = new();
    public GameMapView? mapView = new();
    public MissionManager_Collect? missionCollect;
    public MissionManager_Task? missionTask;

    /// <summary>Complete buildings on all open maps.</summary>
    public static int GetAllFinishedBuildingCount() => 0;

    /// <summary>The first one that is open and not complete.</summary>
    public virtual MapItem_Building? GetNextBuilding() => null;

    /// <summary>Where the effects of decorations stand; null while there is no view of the map.</summary>
    public virtual Transform? GetWaterEffectRoot() => null;

    /// <summary>How many steps of buildings the player can pay now.</summary>
    public virtual int GetCanUpgradeBuildingCount() => 0;
}
