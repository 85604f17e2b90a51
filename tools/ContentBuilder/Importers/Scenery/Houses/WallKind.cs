namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>What walls are made of.</summary>
enum WallKind
{
    None,
    Plaster,
    Planks,
    Timber,
    Brick,
    Stone,
    Glass,
}
