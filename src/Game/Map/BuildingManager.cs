using System.Globalization;

namespace Pebblewick;

/// <summary>
/// The buildings of a map and how far each of them is. Besides that of the map in sight, others are made to look something up; only the
/// former is ever saved.
/// </summary>
public sealed class BuildingManager
{
    const string Tag = nameof(BuildingManager), PATH_CONFIG = "MapBuildingConfig_", PATH_ARCHIVE = "MapBuildingArchive_", Sheet = "BuildingConfigNormal";

    /// <summary>An update took a step from the last level of one building.</summary>
    const int ShortenedMap = 322, ShortenedBuilding = 26;

    /// <summary>The building that a developer leaves to finish; on a smaller map its last one.</summary>
    const int LeftOpen = 11;

    int m_mapId;
    MapBuildingConfig m_config = new();
    MapBuildingArchive m_archive = new();

    public static BuildingManager Of(int mapId)
    {
        var manager = new BuildingManager();
        manager.LoadData(mapId);
        return manager;
    }

    public void LoadData(int mapId)
    {
        m_mapId = mapId;
        m_config = ConfigLoader.Load<MapBuildingConfig>(PATH_CONFIG + mapId) ?? new();
        m_archive = ArchiveLoader.Load<MapBuildingArchive>(PATH_ARCHIVE + mapId);
        LoadExcel();
        TryFixedArchive();
    }

    public void SaveArchive() => ArchiveLoader.Save(PATH_ARCHIVE + m_mapId, m_archive);

    public MapBuildingConfig.BuildingConfig? GetConfig(int buildingId) => m_config.buildings.GetValueOrDefault(buildingId);

    /// <summary>Null for one that nobody has begun.</summary>
    public MapBuildingArchive.BuildingData? GetArchive(int configId) => m_archive.buildings.GetValueOrDefault(configId);

    public void SetLevel(int buildingId, int level, int index)
    {
        if (GetArchive(buildingId) is { } building)
        {
            (building.level, building.index) = (level, index);
            return;
        }
        m_archive.buildings.Add(buildingId, new() { id = buildingId, level = level, index = index });
        m_archive.lastBuildingId = buildingId;
    }

    public bool IsFinish(int buildingId) => GetArchive(buildingId) is { } building && GetConfig(buildingId) is { } config && building.level >= config.levels.Count;

    /// <summary>Whether a building of this zone needs another one first. What was begun before an update asked for that goes on.</summary>
    public bool IsWaiting(MapDataConfig.ZoneConfig zone, int buildingId) => zone.unlockBuildingId > 0 && !IsFinish(zone.unlockBuildingId) && GetArchive(buildingId) == null;

    public bool IsFinishAllBuildings()
    {
        foreach (int building in m_config.buildings.Keys)
        {
            if (!IsFinish(building))
                return false;
        }
        return true;
    }

    /// <summary>How much of the map is built, from 0 to 1.</summary>
    public float MapBuildingPercent() => m_config.buildings.Count == 0 ? 0 : (float)GetFinishedBuildingCount() / m_config.buildings.Count;

    /// <summary>How many buildings are finished. Those that the table has lost since don't count.</summary>
    public int GetFinishedBuildingCount() => m_archive.buildings.Keys.Count(IsFinish);

    /// <summary>How many buildings were begun.</summary>
    public int GetBuildingCount() => m_archive.buildings.Count;

    public int GetLastBuildingId() => m_archive.lastBuildingId;

    public void DevFinishAllBuilding()
    {
        if (!GameApp.DevelopMode)
            return;
        int leftOpen = Math.Min(LeftOpen, m_config.buildings.Keys.Max());
        foreach ((int id, MapBuildingConfig.BuildingConfig config) in m_config.buildings)
            SetLevel(id, config.levels.Count - (id == leftOpen ? 1 : 0), 0);
    }

    /// <summary>Reads the steps. A row with a name begins a level, and one without belongs to the level above it.</summary>
    void LoadExcel()
    {
        if (GameSerialization.FromEngineJson<JsonTemplate<GenData.BuildingConfig>>(GameBundleManager.GetAsset<TextAsset>(Sheet)?.Text) is not { } sheet)
        {
            GameDebug.LogError(Tag, "没有配置表：BuildingConfig");
            return;
        }
        MapBuildingConfig.BuildingConfig? building = null;
        MapBuildingConfig.LevelConfig? level = null;
        for (int row = 0; row < sheet.values.Count; row++)
        {
            GenData.BuildingConfig values = sheet.values[row];
            if (values.map_id != m_mapId)
                continue;
            building = GetConfig(values.building_id) ?? building;
            if (building == null)
            {
                TellMistake($"读取Excel配置时发生错误，建筑ID：{values.building_id}", row);
                return;
            }
            if (level == null || !string.IsNullOrWhiteSpace(values.name))
                building.levels.Add(level = new());
            AddReward(level, values, row);
            level.costs.Add(new() { exp = values.exp, items = [.. Costs(values)] });
        }
    }

    void AddReward(MapBuildingConfig.LevelConfig level, GenData.BuildingConfig values, int row)
    {
        if (string.IsNullOrWhiteSpace(values.reward_id))
            return;
        if (level.rewards.Count > 0)
            TellMistake($"同一建筑配置了多个奖励：{values.name}", row);
        if (int.TryParse(values.reward_id, CultureInfo.InvariantCulture, out int item))
            level.rewards.Add(new() { type = MergeReward.RewardType.MergeItem, mergeId = item, count = values.reward_count });
        else
            TellMistake($"奖励配置错误：{values.reward_id}", row);
    }

    static IEnumerable<MapBuildingConfig.CostItem> Costs(GenData.BuildingConfig values)
    {
        (int Item, int Count)[] costs =
        [
            (0, values.cost_coin),
            (Items.Wood, values.cost_item72),
            (Items.Brick, values.cost_item73),
            (Items.Stone, values.cost_item74),
            (Items.Glass, values.cost_item75),
        ];
        foreach ((int item, int count) in costs)
        {
            if (count != 0)
                yield return new() { type = item == 0 ? MapBuildingConfig.CostType.Coin : MapBuildingConfig.CostType.Item, itemId = item, count = count };
        }
    }

    void TellMistake(string what, int row) => GameDebug.LogError(Tag, $"{what} (MapId = {m_mapId}, 行数 = {row})");

    void TryFixedArchive()
    {
        if (m_mapId != ShortenedMap || GetArchive(ShortenedBuilding) is not { } building || GetConfig(ShortenedBuilding)?.levels is not { } levels || levels.Count != building.level + 1)
            return;
        int steps = levels[^1].costs.Count;
        if (building.index < steps)
            return;
        building.index = steps - 1;
        GameDebug.Log(Tag, "FixedBuilding26");
    }
}
