namespace Pebblewick;

/// <summary>What the buildings of the newest map still lack, also while the player visits another one.</summary>
partial class MaterialItemManager
{
    /// <summary>The group that buildings which can be built lack most, and that boxes don't give yet; -1 for none.</summary>
    public int GetNeedMaterial()
    {
        if (GameMapLogic.Instance is not { } map)
            return -1;
        (MapManager zones, BuildingManager buildings) = map.GetLastOpenMap();
        int best = -1, lowest = -1;
        foreach (MapBuildingConfig.CostItem cost in GetOpenBuildings(zones, buildings).SelectMany(building => GetNextCosts(buildings, building)))
        {
            MergeDataManager.ParseMergeId(cost.itemId, out int group, out int level);
            if (cost.type != MapBuildingConfig.CostType.Item || !IsMaterialGroup(group) || m_archive.usingMaterials.Contains(group))
                continue;
            int left = GetTotalMaterialValue(cost.itemId) - (cost.count << level);
            if (left <= lowest)
                (best, lowest) = (group, left);
        }
        return best;
    }

    /// <summary>What the player has of a material up to this level, in items of level 0.</summary>
    public int GetTotalMaterialValue(int itemId)
    {
        MergeDataManager.ParseMergeId(itemId, out int group, out int highest);
        int value = Math.Max(0, GetMaterialCount(itemId)) << highest;
        for (int level = 0; level <= highest; level++)
            value += Board.GetAreaItemCount(MergeDataManager.GetMergeId(group, level)) << level;
        foreach (UserMergeData.RewardItem reward in Board.GetRewardItems())
        {
            if (MergeDataManager.GetMergeGroupId(reward.mergeId) == group)
                value += 1 << MergeDataManager.GetMergeLevel(reward.mergeId);
        }
        return value;
    }

    static IEnumerable<int> GetOpenBuildings(MapManager zones, BuildingManager buildings) =>
        from id in zones.GetOpenZones()
        let zone = zones.GetConfig().zones.GetValueOrDefault(id)
        where zone != null
        from buildingGroup in zone.buildingGroups
        from building in buildingGroup.buildings
        where !buildings.IsFinish(building) && !buildings.IsWaiting(zone, building)
        select building;

    static List<MapBuildingConfig.CostItem> GetNextCosts(BuildingManager buildings, int building)
    {
        MapBuildingArchive.BuildingData? archive = buildings.GetArchive(building);
        return buildings.GetConfig(building)?.levels.ElementAtOrDefault(archive?.level ?? 0)?.costs.ElementAtOrDefault(archive?.index ?? 0)?.items ?? [];
    }
}
