namespace Pebblewick.Engine;

/// <summary>Shows the sprites below it only where its own sprite is solid.</summary>
public sealed class SpriteMask : Component
{
    public Sprite? Sprite;
}
