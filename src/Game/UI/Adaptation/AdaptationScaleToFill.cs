/*
 * Derives one uniform scale from two rectangles' sizes, on enabling and on screen changes.
 */
namespace Pebblewick;

/// <summary>Covers a canvas without being distorted.</summary>
public sealed class AdaptationScaleToFill : AdaptationBase
{
    public Canvas? canvas;

    protected override void OnEnable() => OnScreenChange();

    protected override void WhenScreenChange()
    {
        if (!canvas.Alive())
            return;
        Vector2 factors = canvas.Object.Rect.Size / Object.Rect.Size;
        // The larger ratio wins: 100×100 on a 200×300 canvas gets 3, overhanging sideways.
        Transform.LocalScale = new(Math.Max(factors.X, factors.Y));
    }
}
