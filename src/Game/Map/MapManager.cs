namespace Pebblewick;

/// <summary>The zones of a map.</summary>
public sealed class MapManager
{
    public MapDataConfig m_config = new();
    public MapArchive m_archive = new();

    public sealed class MapArchive
    {
        /// <summary>Ids.</summary>
        public List<int> openZones = [];
    }
}
