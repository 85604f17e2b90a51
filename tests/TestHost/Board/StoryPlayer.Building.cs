/*
 * Spends stars on the building steps of one village and moves on once it is done. OpenBuildings,
 * StepOf and NextSteps work out afresh what can be built, Build pays for the cheapest step until
 * the stars run short, and Pay books the progress and the rewards. OpenMap has to run first, since
 * both managers are null until then. RiseToNextZone helps when the open zones are finished but a
 * later one still asks for a higher level.
 */
namespace Pebblewick.TestHost;

/// <summary>Mends the village: always the cheapest step, as soon as the stars are there.</summary>
partial class StoryPlayer
{
    MapManager m_map = null!;
    BuildingManager m_buildings = null!;
    int m_mapId, m_spent;

    /// <summary>Stars for the cheapest step that can be built next; 0 while there is none.</summary>
    public int NextPrice => NextSteps().Select(static step => step.Price).DefaultIfEmpty().Min();

    static IEnumerable<int> BuildingsOf(MapDataConfig.ZoneConfig zone) => zone.buildingGroups.SelectMany(static group => group.buildings);

    void OpenMap(int map)
    {
        (m_mapId, m_map, m_buildings) = (map, new(), new());
        m_map.LoadData(map);
        m_buildings.LoadData(map);
    }

    void Build()
    {
        // The query runs again in each round, since a payment changes the stars, the progress and
        // perhaps the level that opens zones. With nothing to build, FirstOrDefault gives a pair
        // with price 0, which ends the loop.
        while (NextSteps().OrderBy(static step => step.Price).FirstOrDefault() is { Price: > 0 } step && step.Price <= User.Star)
            Pay(step.Building, step.Price);
    }

    IEnumerable<int> OpenBuildings() =>
        from zone in m_map.GetConfig().zones.Values
        where zone.unLockLevel <= User.MergeLevel
        from building in BuildingsOf(zone)
        where !m_buildings.IsFinish(building) && !m_buildings.IsWaiting(zone, building)
        select building;

    /// <summary>Whether stars are there for a step, and nothing else can be built for want of materials.</summary>
    bool WaitsForMaterials() => OpenBuildings().Any(building => Stars(StepOf(building).items) <= User.Star) && !NextSteps().Any(static step => step.Price <= User.Star);

    /// <summary>The next step of each building that stands open, as far as the materials are there.</summary>
    IEnumerable<(int Building, int Price)> NextSteps() =>
        from building in OpenBuildings()
        let costs = StepOf(building).items
        where costs.TrueForAll(static cost => cost.type == MapBuildingConfig.CostType.Coin || MaterialItemManager.Instance!.GetMaterialCount(cost.itemId) >= cost.count)
        select (building, Stars(costs));

    static int Stars(List<MapBuildingConfig.CostItem> costs) => costs.Where(static cost => cost.type == MapBuildingConfig.CostType.Coin).Sum(static cost => cost.count);

    MapBuildingConfig.LevelCost StepOf(int building)
    {
        MapBuildingArchive.BuildingData? progress = m_buildings.GetArchive(building);
        // A building without an archive stands at level 0, step 0. Callers pass only what
        // OpenBuildings lists, which leaves finished ones out.
        return m_buildings.GetConfig(building)!.levels[progress?.level ?? 0].costs[progress?.index ?? 0];
    }

    /// <summary>
    /// Checks neither stars nor materials: NextSteps has compared the materials and Build the
    /// price.
    /// </summary>
    void Pay(int building, int price)
    {
        const string source = "BuildingUpgrade";
        // Read before SetLevel, after which StepOf would give the following step.
        MapBuildingConfig.LevelCost step = StepOf(building);
        (int level, int index) = m_buildings.GetArchive(building) is { } progress ? (progress.level, progress.index) : (0, 0);
        MapBuildingConfig.LevelConfig config = m_buildings.GetConfig(building)!.levels[level];
        User.UseStar(price, source);
        foreach (MapBuildingConfig.CostItem cost in step.items.Where(static cost => cost.type == MapBuildingConfig.CostType.Item))
            MaterialItemManager.Instance!.UseMaterial(cost.itemId, cost.count);
        m_spent += price;
        Day.Steps++;
        First("step of a building");
        new MergeReward { type = MergeReward.RewardType.Exp, count = step.exp }.Accept(source);
        // With three steps in a level, index goes from 0 to 1 and from 1 to 2; from 2 it reaches
        // 3, so the rewards of the level are paid and the next one starts at step 0.
        if (++index < config.costs.Count)
            m_buildings.SetLevel(building, level, index);
        else
        {
            foreach (MergeReward reward in config.rewards)
                reward.Accept(source);
            m_buildings.SetLevel(building, level + 1, 0);
        }
        GameRewardManager.Instance!.Finished();
        if (!m_buildings.IsFinish(building))
            return;
        Day.Buildings++;
        First("building");
        if (!m_buildings.IsFinishAllBuildings())
            return;
        Firsts.Add((Played, $"village {m_mapId} done"));
        if (m_map.GetNextMapId() is > 0 and var next)
        {
            Day.Maps++;
            // Saved while m_buildings still holds the finished map, since OpenMap puts a new
            // manager in its place.
            m_buildings.SaveArchive();
            if (IsInVillage)
                TravelOn();
            else
                OpenMap(next);
        }
    }

    /// <summary>Who has built all that is open rises to the level of the next zone, as the map sees to it.</summary>
    void RiseToNextZone()
    {
        while (m_map.GetConfig().zones.Values.All(zone => zone.unLockLevel > User.MergeLevel || BuildingsOf(zone).All(m_buildings.IsFinish)) && !m_buildings.IsFinishAllBuildings())
        {
            Day.Waits++;
            // Just what one level lacks: of 100 with 70 in hand, 30. The loop repeats, as the next
            // zone may lie several levels higher.
            int missing = MergeLevelManager.Instance!.GetLevelExp(User.MergeLevel) - User.MergeExp;
            new MergeReward { type = MergeReward.RewardType.Exp, count = missing }.Accept("FixedUnlockZone");
            GameRewardManager.Instance!.Finished();
        }
    }
}
