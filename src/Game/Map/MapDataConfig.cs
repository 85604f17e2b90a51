namespace Pebblewick;

/// <summary>The table of a map: its zones, how the camera moves over it, and what stands where.</summary>
public sealed class MapDataConfig
{
    public enum DecoType : byte { Deco, MissionCollect, Building, MissionTask }

    public bool isUserWater;

    /// <summary>Where the camera begins.</summary>
    public Vector3 defaultPosition;

    /// <summary>The size of the tips above buildings.</summary>
    public float mapUIScale = 1;

    public CameraZoom cameraZoom = new();

    /// <summary>How far the camera may go, by the level from which that holds.</summary>
    public List<BorderConfig> borderConfigs = [];

    /// <summary>So much farther it may go to the left and to the right in a window that is too wide for the land between the borders.</summary>
    public float sides;

    /// <summary>The zones by their ids, which run on from 0.</summary>
    public SerializableDictionary<int, ZoneConfig> zones = [];

    public List<DecoConfig> decos = [];

    /// <summary>Half of the height that the camera sees.</summary>
    public sealed class CameraZoom
    {
        public float defaultHeight = 1200;

        /// <summary>The heights at which the camera comes to rest.</summary>
        public float idleMaxHeight = 1920, idleMinHeight = 960;

        /// <summary>The heights that the camera sees as long as fingers hold it.</summary>
        public float zoomMaxHeight = 2020, zoomMinHeight = 860;
    }

    public sealed class BorderConfig
    {
        public int openLevel;
        public float MinX, MaxX, MinY, MaxY;
    }

    public sealed class ZoneConfig
    {
        public int id;

        /// <summary>The player's level that opens it.</summary>
        public int unLockLevel;

        /// <summary>Nothing here can be built before this building is complete; 0 for none.</summary>
        public int unlockBuildingId;

        public Vector2 cloudPos;
        [Names("tpl")] public string cloudTemplate = "";
        public Vector2 cloudUIPos;

        /// <summary>Where the camera looks when it opens; (0, 0): at the label of its cloud.</summary>
        public Vector2 unlockPos;

        public float unlockZoom;
        public List<BuildingGroup> buildingGroups = [];
    }

    public sealed class BuildingGroup
    {
        /// <summary>The ids of the buildings.</summary>
        public List<int> buildings = [];
    }

    public sealed class DecoConfig
    {
        public DecoType type;

        /// <summary>The building or the mission.</summary>
        public int configId;

        [Names("tpl")] public string template = "";
        public Vector2 mapPos;
        public EMapLayer mapLayer = EMapLayer.DecoBottom;
        public EMapDecoLayer decoLayer;
        public int zoneId;
    }
}
