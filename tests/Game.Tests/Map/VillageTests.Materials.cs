/*
 * Checks that a step paid in goods takes them from the store: the market's step gets an item cost
 * of two, three are in store, and one must be left.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Map;

partial class VillageTests
{
    [Fact]
    public void A_step_takes_the_materials_that_it_costs() => Fresh.Game(static game =>
    {
        Open(game);
        MaterialItemManager materials = MaterialItemManager.Instance!;
        int material = materials.GetMaterialIdByIndex(0);
        // The id goes in as its hundreds and its rest: 203 would be 2 and 3.
        materials.AddMaterial(material / 100, material % 100, 3);
        Map.mapView.GetBuildingItem(Market)!.GetCostItems().Add(new() { type = MapBuildingConfig.CostType.Item, itemId = material, count = 2 });
        Tip(game, Market);
        game.Tap("MapUI_BuildingInfo/m_buttonUpgrade");
        Assert.Equal((1, 0), Progress(Market));
        Assert.Equal(1, materials.GetMaterialCount(material));
    });
}
