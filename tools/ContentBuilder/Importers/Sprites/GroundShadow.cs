using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>The soft shadow where something stands on the ground: wide and faint, with a darker core below its feet.</summary>
static class GroundShadow
{
    /// <summary>Pixels of the picture in which it is measured.</summary>
    const int Probe = 96;

    /// <summary>It lies no further outside of the picture.</summary>
    public const float Reach = 80;

    public static void Draw(SKCanvas canvas, SKPicture strokes, SKColor colour, float strength)
    {
        if (Measure(strokes) is not var (body, feet))
            return;
        float height = Math.Clamp(body.Width * .2f, 4, 60);
        Ellipse(canvas, new(body.MidX, body.Bottom - height * .2f), new(body.Width * .54f, height * .5f), height * .16f, colour.WithAlpha((byte)(58 * strength)));
        Ellipse(canvas, new(feet.MidX, feet.Bottom - height * .12f), new(feet.Width * .5f, height * .26f), height * .14f, colour.WithAlpha((byte)(88 * strength)));
    }

    static void Ellipse(SKCanvas canvas, SKPoint middle, SKSize radius, float blur, SKColor colour)
    {
        using SKMaskFilter soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var paint = new SKPaint { IsAntialias = true, Color = colour, MaskFilter = soft };
        canvas.DrawOval(middle, radius, paint);
    }

    /// <summary>The solid part of a picture, and what of it touches the ground.</summary>
    static (SKRect Body, SKRect Feet)? Measure(SKPicture strokes)
    {
        SKRect cull = strokes.CullRect;
        if (Solid(strokes, cull, 1) is not { } rough)
            return null;
        float step = Math.Max(cull.Width, cull.Height) / Probe;
        if (Solid(strokes, SKRect.Inflate(rough, step, step)) is not { } body)
            return null;
        float feet = body.Height / 8;
        return (body, Solid(strokes, new(body.Left, body.Bottom - feet, body.Right, body.Bottom + feet)) ?? body);
    }

    /// <summary>The solid part within an area, as fine as the probe shows it.</summary>
    static SKRect? Solid(SKPicture strokes, SKRect area, byte from = 128)
    {
        float scale = (Probe - 2) / Math.Max(area.Width, area.Height);
        using var small = new SKBitmap(new SKImageInfo(Probe, Probe, SKColorType.Alpha8, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(small))
        {
            canvas.Clear();
            canvas.Translate(1, 1);
            canvas.Scale(scale);
            canvas.Translate(-area.Left, -area.Top);
            canvas.DrawPicture(strokes);
        }
        SKRectI? solid = null;
        ReadOnlySpan<byte> alpha = small.GetPixelSpan();
        for (int i = 0; i < alpha.Length; i++)
        {
            if (alpha[i] < from)
                continue;
            var pixel = SKRectI.Create(i % Probe, i / Probe, 1, 1);
            solid = solid is { } rect ? SKRectI.Union(rect, pixel) : pixel;
        }
        return solid is not { } found ? null : new SKRect(
            (found.Left - 1) / scale + area.Left, (found.Top - 1) / scale + area.Top, (found.Right - 1) / scale + area.Left, (found.Bottom - 1) / scale + area.Top);
    }
}
