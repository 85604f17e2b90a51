namespace Pebblewick;

/// <summary>What the player sees of the map between the counters above and the columns of buttons at the sides.</summary>
/// <param name="Pixel">A design pixel, in lengths of the map.</param>
/// <param name="LeftEnd">Down to which height the left column reaches.</param>
public readonly record struct MapSight(float Pixel, float Left, float Right, float Top, float LeftEnd, float RightEnd)
{
    /// <summary>Design pixels that the counters and the columns take.</summary>
    const float Counters = 186, Column = 170;

    /// <summary>A label gives way so far, in design pixels. Then its house is hidden, too, and it goes with it.</summary>
    const float MostDown = 190, MostAside = 110;

    /// <summary>Below the end of a column it comes back bit by bit.</summary>
    const float Fade = 90;

    public static MapSight Of(Camera camera)
    {
        ScreenAdaption screen = ScreenAdaption.Instance;
        Vector3 middle = camera.Transform.LocalPosition;
        float zoom = camera.OrthographicSize, pixel = 2 * zoom / Math.Max(screen.GameHeight, screen.GameWidth / screen.Aspect), side = zoom * screen.Aspect, top = middle.Y + zoom;
        return new(pixel, middle.X - side + Column * pixel, middle.X + side - Column * pixel, top - Counters * pixel,
            top - HudManager.ReachOf(left: true) * pixel, top - HudManager.ReachOf(left: false) * pixel);
    }

    /// <summary>How far a label gives way that would cover this.</summary>
    public Vector2 Free(Rect label)
    {
        float down = Math.Clamp(label.Max.Y - Top, 0, MostDown * Pixel), height = label.Max.Y - down;
        float right = Math.Clamp(Left - label.Min.X, 0, MostAside * Pixel) * Beside(height, LeftEnd);
        float left = Math.Clamp(label.Max.X - Right, 0, MostAside * Pixel) * Beside(height, RightEnd);
        return new(right - left, -down);
    }

    float Beside(float height, float end) => Math.Clamp((height - end) / (Fade * Pixel) + 1, 0, 1);
}
