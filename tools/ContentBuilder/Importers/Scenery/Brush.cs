using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>The strokes of which the painted world is made. Lengths are pixels, y leads downwards.</summary>
sealed class Brush(SKCanvas canvas)
{
    static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public SKCanvas Canvas => canvas;

    public void Fill(SKPath path, SKColor colour, float blur = 0)
    {
        using SKPaint paint = Paint(colour, 0, blur);
        canvas.DrawPath(path, paint);
    }

    /// <summary>From the top to the bottom, or from the left to the right.</summary>
    public void Fill(SKPath path, SKColor from, SKColor to, bool sideways = false, float blur = 0)
    {
        using SKPaint paint = Paint(SKColors.Black, 0, blur);
        paint.Shader = Gradient(path.Bounds, sideways, from, to);
        canvas.DrawPath(path, paint);
    }

    public void Fill(SKPath path, SKShader shader)
    {
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(path, paint);
    }

    public void Stroke(SKPath path, SKColor colour, float width, float blur = 0)
    {
        using SKPaint paint = Paint(colour, width, blur);
        canvas.DrawPath(path, paint);
    }

    public void Line(float x, float y, float toX, float toY, SKColor colour, float width)
    {
        using SKPaint paint = Paint(colour, width);
        canvas.DrawLine(x, y, toX, toY, paint);
    }

    public void Line(SKPoint from, SKPoint to, SKColor colour, float width) => Line(from.X, from.Y, to.X, to.Y, colour, width);

    /// <summary>The lower half of an oval's edge: a hoop around something round.</summary>
    public void Hoop(float x, float y, float radiusX, float radiusY, SKColor colour, float width)
    {
        using SKPaint paint = Paint(colour, width);
        canvas.DrawArc(new(x - radiusX, y - radiusY, x + radiusX, y + radiusY), 0, 180, false, paint);
    }

    /// <summary>About its middle.</summary>
    public void Oval(float x, float y, float radiusX, float radiusY, SKColor colour, float blur = 0)
    {
        using SKPaint paint = Paint(colour, 0, blur);
        canvas.DrawOval(x, y, radiusX, radiusY, paint);
    }

    /// <summary>A ball that the sun meets at its upper left.</summary>
    public void Ball(float x, float y, float radiusX, float radiusY, SKColor colour)
    {
        using SKShader shader = SKShader.CreateRadialGradient(new(x - radiusX * .4f, y - radiusY * .5f), Math.Max(radiusX, radiusY) * 1.5f,
            [colour.Lighter(.36f), colour, colour.Darker(.32f)], [0, .5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawOval(x, y, radiusX, radiusY, paint);
    }

    /// <summary>From its upper left corner.</summary>
    public void Box(float x, float y, float width, float height, SKColor colour, float radius = 0)
    {
        using SKPaint paint = Paint(colour);
        canvas.DrawRoundRect(SKRect.Create(x, y, width, height), radius, radius, paint);
    }

    public void Box(float x, float y, float width, float height, SKColor from, SKColor to, float radius = 0, bool sideways = false)
    {
        var area = SKRect.Create(x, y, width, height);
        using SKShader shader = Gradient(area, sideways, from, to);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawRoundRect(area, radius, radius, paint);
    }

    /// <summary>Blades of grass that spread from one point.</summary>
    public void Tuft(float x, float y, float height, int blades, SKColor colour, SKColor other, float width = 3)
    {
        for (int i = 0; i < blades; i++)
        {
            float side = i - (blades - 1) / 2f;
            Line(x + side * 3, y, x + side * 6.5f, y - height * (1 - Math.Abs(side) * .14f), i % 2 == 0 ? colour : other, width);
        }
    }

    /// <summary>A picture that stands on a point.</summary>
    /// <param name="cut">How much of it is drawn, from its top: without its own ground or water.</param>
    public void Picture(SKImage picture, float x, float y, float size, bool flip = false, float cut = 1, SKColorFilter? colours = null)
    {
        using var paint = new SKPaint { ColorFilter = colours };
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(flip ? -1 : 1, 1);
        canvas.DrawImage(picture, SKRect.Create(picture.Width, picture.Height * cut), SKRect.Create(-size / 2, -size * Standing, size, size * cut), s_smooth, paint);
        canvas.Restore();
    }

    /// <summary>How far from its top a picture touches the ground.</summary>
    public const float Standing = .94f;

    /// <summary>Strokes that stay within a shape.</summary>
    public void Within(SKPath shape, Action paint)
    {
        canvas.Save();
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        paint();
        canvas.Restore();
    }

    /// <summary>Strokes on a plane, or moved and turned.</summary>
    public void On(SKMatrix plane, Action paint)
    {
        canvas.Save();
        canvas.Concat(plane);
        paint();
        canvas.Restore();
    }

    public static SKShader Gradient(SKRect area, bool sideways, params SKColor[] colours) => SKShader.CreateLinearGradient(
        new(area.Left, area.Top), sideways ? new(area.Right, area.Top) : new(area.Left, area.Bottom), colours, SKShaderTileMode.Clamp);

    static SKPaint Paint(SKColor colour, float stroke = 0, float blur = 0) => new()
    {
        IsAntialias = true,
        Color = colour,
        Style = stroke > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill,
        StrokeWidth = stroke,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
        MaskFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null,
    };
}
