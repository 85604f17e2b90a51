namespace Pebblewick.GenData;

/// <summary>What a building of a map costs and brings. The columns named "nouse" are only there for the form.</summary>
public sealed class BuildingConfig
{
    public int nouse1;
    public string name = "";
    public int exp, nouse2;
    public string nouse3 = "";
    [Names("item")] public string reward_id = "";
    public int reward_count, cost_coin;
    public int cost_item72, cost_item73, cost_item74, cost_item75;
    public int map_id, building_id, nouse99, nouse100;
}
