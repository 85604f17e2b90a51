namespace Pebblewick.Engine;

/// <summary>Draws all below it over what stands below layer roots of a lower level, as long as the sorting orders are equal.</summary>
public sealed class LayerRoot : Component
{
    public int Level;
}
