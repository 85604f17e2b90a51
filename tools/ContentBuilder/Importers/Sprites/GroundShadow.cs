using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>The soft shadow where something stands on the ground: wide and faint, with a darker core below its feet.</summary>
static class GroundShadow
{
    /// <summary>Pixels of the picture in which it is measured.</summary>
    const int Probe = 96;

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
        float scale = Probe / Math.Max(cull.Width, cull.Height);
        using var small = new SKBitmap(new SKImageInfo(Probe, Probe, SKColorType.Alpha8, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(small))
        {
            canvas.Clear();
            canvas.Scale(scale);
            canvas.Translate(-cull.Left, -cull.Top);
            canvas.DrawPicture(strokes);
        }
        if (Solid(small.GetPixelSpan(), 0) is not { } body)
            return null;
        SKRectI feet = Solid(small.GetPixelSpan(), body.Bottom - Math.Max(1, body.Height / 8))!.Value;
        return (InPicture(body), InPicture(feet));

        SKRect InPicture(SKRectI rect) => new(
            rect.Left / scale + cull.Left, rect.Top / scale + cull.Top, rect.Right / scale + cull.Left, rect.Bottom / scale + cull.Top);
    }

    static SKRectI? Solid(ReadOnlySpan<byte> alpha, int fromRow)
    {
        SKRectI? solid = null;
        for (int i = fromRow * Probe; i < alpha.Length; i++)
        {
            if (alpha[i] < 128)
                continue;
            var pixel = SKRectI.Create(i % Probe, i / Probe, 1, 1);
            solid = solid is { } rect ? SKRectI.Union(rect, pixel) : pixel;
        }
        return solid;
    }
}
