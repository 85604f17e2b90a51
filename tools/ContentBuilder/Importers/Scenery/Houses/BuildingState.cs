namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>What has become of a building, in the order in which players see it.</summary>
enum BuildingState
{
    Ruin,
    Scaffold,
    House,
    Garden,
}
