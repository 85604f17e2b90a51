namespace Pebblewick.Engine;

/// <summary>Pixels for drawing. They reach the GPU when they are first drawn.</summary>
public sealed class Texture : Asset
{
    public required int Width { get; init; }
    public required int Height { get; init; }

    /// <summary>The number that <see cref="IGpu"/> gave; 0 before the first drawing.</summary>
    public int Gpu { get; internal set; }
}
