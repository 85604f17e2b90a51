namespace Pebblewick.Engine;

/// <summary>All quads of a picture in drawing order, in as few batches as textures and clipping allow.</summary>
public sealed class DrawList
{
}
