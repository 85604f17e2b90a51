/*
 * Places one table entry: the base constructor creates the object on its layer, then position,
 * depth and effect follow.
 */
namespace Pebblewick;

/// <summary>Something that the table of the map puts there.</summary>
public sealed class MapItem_Deco : MapItem
{
    const float LayerDepth = 50;

    public readonly MapDataConfig.DecoConfig config;

    public MapItem_Deco(MapDataConfig.DecoConfig config) : base(config.template, config.mapLayer)
    {
        this.config = config;
        SetMapPosition(config.mapPos, order: true);
        if (IsItemNull())
            return;
        Transform transform = Object!.Transform;
        // Added after SetMapPosition, which overwrites Z; a decoLayer value of 2 adds 100.
        transform.LocalPosition += new Vector3(0, 0, LayerDepth * (int)config.decoLayer);
        // Last, because the effect copies the final position.
        Object.Find<MapEffectLoadModule>()?.SetPosition();
    }
}
