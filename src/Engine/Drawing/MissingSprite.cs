using SkiaSharp;

namespace Pebblewick.Engine;

/// <summary>Stands in for sprites that no open atlas has, once they had time to come.</summary>
static class MissingSprite
{
    /// <summary>Side of the placeholder in the world, where a missing sprite has no size.</summary>
    public const float Side = 100;

    const float Patience = 3;

    /// <summary>When each sprite was first asked for in a row of frames, and last.</summary>
    static readonly Dictionary<Sprite, (float First, float Last)> s_asked = [];

    static Texture? s_picture;

    public static void Draw(Painter painter, Sprite sprite, Rect area)
    {
        if (!s_asked.TryGetValue(sprite, out var asked) || Time.Now - asked.Last > 1)
            asked.First = Time.Now;
        asked.Last = Time.Now;
        s_asked[sprite] = asked;
        if (Time.Now - asked.First < Patience)
            return;
        Log.WarnOnce($"No open atlas has the sprite \"{sprite.Name}\".");
        float side = Math.Min(area.Width, area.Height);
        s_picture ??= Paint();
        painter.Region(s_picture, new(area.Center.X - side / 2, area.Center.Y - side / 2, side, side), new(0, 0, 1, 1), Color.White);
    }

    /// <summary>A question mark on a card.</summary>
    static Texture Paint()
    {
        const int side = 128;
        var info = new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xFB, 0xEF, 0xD5) };
        var card = new SKRect(8, 8, side - 8, side - 8);
        surface.Canvas.DrawRoundRect(card, 20, 20, paint);
        (paint.Style, paint.Color, paint.StrokeWidth, paint.StrokeCap) = (SKPaintStyle.Stroke, new(0xE0, 0x44, 0x2F), 8, SKStrokeCap.Round);
        surface.Canvas.DrawRoundRect(card, 20, 20, paint);
        paint.StrokeWidth = 12;
        using SKPath mark = SKPath.ParseSvgPathData("M46 50 A18 18 0 1 1 64 68 L64 78 M64 97 L64 97.1")!;
        surface.Canvas.DrawPath(mark, paint);
        byte[] pixels = new byte[info.BytesSize];
        using SKPixmap painted = surface.PeekPixels();
        painted.GetPixelSpan().CopyTo(pixels);
        return Texture.Shrinking("missing", side, side, pixels);
    }
}
