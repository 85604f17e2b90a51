namespace Pebblewick.Engine;

/// <summary>A page of sprites.</summary>
public sealed class SpriteAtlas : Asset
{
    public IReadOnlyList<Sprite> Sprites { get; init; } = [];
}
