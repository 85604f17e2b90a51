namespace Pebblewick;

/// <summary>Colours all sprites on and below its object.</summary>
public sealed class SpriteColorGroup : Component
{
    public void SetColor(Color color)
    {
        List<SpriteRenderer> sprites = [];
        Object.All(sprites);
        foreach (SpriteRenderer sprite in sprites)
            sprite.Color = color;
    }
}
