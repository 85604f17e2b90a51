namespace Pebblewick;

/// <summary>What the player sees of the map between the counters above and the buttons at the sides.</summary>
/// <param name="Pixel">A design pixel, in lengths of the map.</param>
/// <param name="LabelTop">Up to where labels stand. The player's level hangs below the counters.</param>
public readonly record struct MapSight(float Pixel, float Top, float LabelTop, MapSight.Side Left, MapSight.Side Right)
{
    /// <summary>Design pixels that the counters and the columns take.</summary>
    const float Counters = 186, Column = 170;

    /// <summary>With the player's level. In a wide window it stands right where most houses are, and not in a corner.</summary>
    const float CountersAndLevel = 240;

    /// <summary>Up to which height the row of buttons in the left corner reaches, and how much room it wants beside it.</summary>
    const float RowHeight = 210, RowMargin = 26;

    /// <summary>What the way to the board takes of the right corner.</summary>
    static readonly Vector2 s_board = new(336, 356);

    /// <summary>A label gives way so far, in design pixels. Then its house is hidden, too.</summary>
    const float MostDown = 190, MostAside = 140;

    /// <summary>Below the end of a column it comes back bit by bit.</summary>
    const float Fade = 90;

    /// <summary>So much of a label may lie under buttons.</summary>
    const float Covered = 40;

    /// <summary>Between a label and the edge of the window.</summary>
    const float Margin = 12;

    /// <summary>An edge of the screen with a column of buttons that hangs from the top, and a button in the corner below.</summary>
    /// <param name="Edge">How far out labels may stand.</param>
    /// <param name="Column">How far the column reaches into the map.</param>
    /// <param name="End">Down to which height.</param>
    /// <param name="Corner">How far the button below reaches into the map, and up to which height.</param>
    public readonly record struct Side(float Edge, float Column, float End, Vector2 Corner)
    {
        /// <summary>How much of what lies between two heights is under the buttons or outside.</summary>
        /// <param name="inwards">1 at the left edge and -1 at the right one.</param>
        /// <param name="edge">The outer end of it.</param>
        public float Over(float inwards, float edge, float low, float high, float fade) => Math.Max((Edge - edge) * inwards, Math.Max(
            (Column - edge) * inwards * Math.Clamp((high - End) / fade + 1, 0, 1),
            (Corner.X - edge) * inwards * Math.Clamp((Corner.Y - low) / fade, 0, 1)));
    }

    public static MapSight Of(Camera camera)
    {
        ScreenAdaption screen = ScreenAdaption.Instance;
        Vector3 middle = camera.Transform.LocalPosition;
        float zoom = camera.OrthographicSize, pixel = 2 * zoom / Math.Max(screen.GameHeight, screen.GameWidth / screen.Aspect), top = middle.Y + zoom;
        return new(pixel, top - (screen.IsWide ? CountersAndLevel : Counters) * pixel, top - CountersAndLevel * pixel, At(left: true), At(left: false));

        Side At(bool left)
        {
            float inwards = left ? pixel : -pixel, edge = middle.X + (left ? -zoom : zoom) * screen.Aspect;
            Vector2 corner = left ? new(HudManager.RowReach + RowMargin, RowHeight) : s_board;
            return new(edge + Margin * inwards, edge + Column * inwards, top - HudManager.ReachOf(left) * pixel, new(edge + corner.X * inwards, middle.Y - zoom + corner.Y * pixel));
        }
    }

    /// <summary>How far a label gives way that would cover this.</summary>
    /// <param name="isFree">Whether that is enough.</param>
    public Vector2 Free(Rect label, out bool isFree)
    {
        float above = label.Max.Y - LabelTop, down = Math.Clamp(above, 0, MostDown * Pixel);
        float low = label.Min.Y - down, high = label.Max.Y - down, fade = Fade * Pixel, most = MostAside * Pixel;
        float atLeft = Left.Over(1, label.Min.X, low, high, fade), atRight = Right.Over(-1, label.Max.X, low, high, fade);
        bool isInside = Math.Max(Left.Edge - label.Min.X, label.Max.X - Right.Edge) <= most;
        isFree = isInside && above <= MostDown * Pixel && Math.Max(atLeft, atRight) - most < Covered * Pixel;
        return new(Math.Clamp(atLeft, 0, most) - Math.Clamp(atRight, 0, most), -down);
    }
}
