namespace Pebblewick;

/// <summary>Covers the screen with a sprite of the world without distorting it.</summary>
public sealed class AdaptationSpriteBG : AdaptationBase
{
    /// <summary>Fits a new sprite to the screen.</summary>
    public void RefreshAdaptation() => OnScreenChange();

    protected override void WhenScreenChange()
    {
        if (Object.Get<SpriteRenderer>() is { Sprite.Loaded: true } renderer)
            Transform.LocalScale = new(Screen.Cover(renderer.Bounds.Size * SpriteRenderer.PixelsPerUnit) * SpriteRenderer.PixelsPerUnit);
    }
}
