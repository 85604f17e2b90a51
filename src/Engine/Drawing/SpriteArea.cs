namespace Pebblewick.Engine;

/// <summary>
/// A sprite stretched over an area: one with borders as a nine-slice, whose corners keep their size as long as there is room.
/// </summary>
readonly struct SpriteArea(Sprite sprite, Rect area)
{
    /// <summary>A piece of one axis: where it is drawn, and the pixels of the sprite that fill it.</summary>
    readonly record struct Piece(float From, float To, float First, float Last)
    {
        public bool Empty => To <= From;

        /// <summary>The piece from other pixels of the sprite on.</summary>
        public Piece Over(float first, float last) => new(At(first), At(last), first, last);

        /// <summary>What of it lies between two pixels of the sprite.</summary>
        public Piece Within(float first, float last)
        {
            float from = Math.Max(First, first), to = Math.Min(Last, last);
            return from >= to ? default : new(At(from), At(to), from, to);
        }

        /// <summary>What of it is drawn between two places.</summary>
        public Piece Clipped(float from, float to)
        {
            float start = Math.Max(From, from), end = Math.Min(To, to);
            return start >= end ? default : new(start, end, Pixel(start), Pixel(end));
        }

        float At(float pixel) => From + (To - From) * (pixel - First) / (Last - First);
        float Pixel(float at) => First + (Last - First) * (at - From) / (To - From);
    }

    /// <summary>Cuts nothing off, since shadows may reach over the area.</summary>
    public static readonly Rect Everywhere = new(-1e6f, -1e6f, 2e6f, 2e6f);

    /// <summary>The area with the shadows that reach over it, rather too large than too small.</summary>
    public Rect Reach
    {
        get
        {
            Vector2 scale = Vector2.Max(Vector2.One, area.Size / Vector2.Max(Vector2.One, sprite.Size));
            Vector2 before = Vector2.Max(-sprite.Drawn.Min, default), after = Vector2.Max(sprite.Drawn.Max - sprite.Size, default);
            return Rect.FromMinMax(area.Min - before * scale, area.Max + after * scale);
        }
    }

    /// <summary>Draws what lies within <paramref name="clip"/>.</summary>
    public void Draw(Painter painter, Color color, Rect clip)
    {
        if (sprite.Texture is not { } texture || area.Width <= 0 || area.Height <= 0)
            return;
        Vector4 border = sprite.Border;
        float room = Math.Min(Room(border.X + border.Z, area.Width), Room(border.Y + border.W, area.Height));
        for (int column = 0; column < 3; column++)
        {
            Piece x = Cut(column, area.X, area.Right, sprite.Size.X, border.X, border.Z, room, sprite.Drawn.X, sprite.Drawn.Right).Clipped(clip.X, clip.Right);
            for (int row = 0; row < 3 && !x.Empty; row++)
            {
                Piece y = Cut(row, area.Y, area.Top, sprite.Size.Y, border.Y, border.W, room, sprite.Drawn.Y, sprite.Drawn.Top).Clipped(clip.Y, clip.Top);
                if (y.Empty)
                    continue;
                Vector2 topLeft = Uv(x.First, y.Last), bottomRight = Uv(x.Last, y.First);
                painter.Region(texture, new(x.From, y.From, x.To - x.From, y.To - y.From), Rect.FromMinMax(topLeft, bottomRight), color);
            }
        }
    }

    static float Room(float border, float length) => border <= length ? 1 : length / border;

    /// <summary>
    /// What is drawn in the first, middle or last third of an axis; without borders the middle is all. The outer ones go on as far as
    /// the sprite is drawn over its size.
    /// </summary>
    static Piece Cut(int third, float from, float to, float pixels, float before, float after, float room, float first, float last)
    {
        Piece piece = third switch
        {
            0 => new(from, from + before * room, 0, before),
            1 => new(from + before * room, to - after * room, before, pixels - after),
            _ => new(to - after * room, to, pixels - after, pixels),
        };
        if (piece.First >= piece.Last)
            return default;
        return piece.Over(piece.First == 0 ? Math.Min(0, first) : piece.First, piece.Last == pixels ? Math.Max(pixels, last) : piece.Last)
            .Within(first, last);
    }

    Vector2 Uv(float x, float y)
    {
        Rect drawn = sprite.Drawn, uv = sprite.Uv;
        return new(uv.X + (x - drawn.X) / drawn.Width * uv.Width, uv.Y + (drawn.Top - y) / drawn.Height * uv.Height);
    }

    /// <summary>
    /// Draws the sector between two parts of a turn, clockwise from the top about the middle. Borders are stretched like the rest.
    /// </summary>
    public void DrawSector(Painter painter, Color color, float from, float to)
    {
        if (sprite.Texture is not { } texture)
            return;
        Vector2 scale = area.Size / sprite.Size;
        Vector2 min = area.Min + sprite.Drawn.Min * scale, max = area.Min + sprite.Drawn.Max * scale;
        Span<Vector2> corners = stackalloc Vector2[6], rest = stackalloc Vector2[6];
        for (int quarter = 0; quarter < 4; quarter++)
        {
            float start = Math.Max(from, quarter * .25f), end = Math.Min(to, quarter * .25f + .25f);
            if (start >= end)
                continue;
            // A cut along a ray from the middle is right only within a quarter, where no other ray lies on the same line.
            bool right = quarter < 2, top = quarter is 0 or 3;
            Vector2 low = Vector2.Max(min, new(right ? area.Center.X : min.X, top ? area.Center.Y : min.Y));
            Vector2 high = Vector2.Min(max, new(right ? max.X : area.Center.X, top ? max.Y : area.Center.Y));
            if (low.X >= high.X || low.Y >= high.Y)
                continue;
            (corners[0], corners[1], corners[2], corners[3]) = (low, new(low.X, high.Y), high, new(high.X, low.Y));
            int count = Cut(corners[..4], rest, Clockwise(start));
            count = Cut(rest[..count], corners, -Clockwise(end));
            for (int i = 1; i + 1 < count; i += 2)
                painter.Quad(texture, At(corners[0], color), At(corners[i], color), At(corners[i + 1], color), At(corners[Math.Min(i + 2, count - 1)], color));
        }

        static Vector2 Clockwise(float turn) => new(MathF.Cos(turn * MathF.Tau), -MathF.Sin(turn * MathF.Tau));
    }

    Corner At(Vector2 point, Color color)
    {
        Vector2 pixel = (point - area.Min) / area.Size * sprite.Size;
        return new(point, Uv(pixel.X, pixel.Y), color);
    }

    /// <summary>Keeps the side of a convex shape towards which <paramref name="side"/> points from the middle.</summary>
    int Cut(ReadOnlySpan<Vector2> shape, Span<Vector2> to, Vector2 side)
    {
        int count = 0;
        for (int i = 0; i < shape.Length; i++)
        {
            Vector2 last = shape[(i == 0 ? shape.Length : i) - 1], next = shape[i];
            float lastIn = Vector2.Dot(last - area.Center, side), nextIn = Vector2.Dot(next - area.Center, side);
            if (lastIn >= 0 != nextIn >= 0)
                to[count++] = Vector2.Lerp(last, next, lastIn / (lastIn - nextIn));
            if (nextIn >= 0)
                to[count++] = next;
        }
        return count;
    }
}
