using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <param name="Radius">Of its corners.</param>
readonly record struct Shape(SKPath Path, float Radius);

/// <summary>The outlines that can be painted, by the word that begins their line.</summary>
static class Shapes
{
    static readonly Dictionary<string, Func<Words, Frame, Shape>> s_all = new()
    {
        ["box"] = Box,
        ["disc"] = Disc,
        ["sparkle"] = Sparkle,
        ["rays"] = Rays,
        ["path"] = Drawn,
    };

    /// <summary>Reads a shape from its line; null when the word is none.</summary>
    public static Func<Words, Frame, Shape>? Find(string kind) => s_all.GetValueOrDefault(kind);

    /// <summary>The whole sprite, less "inset" on all sides or on the left, bottom, right and top; or a size of its own.</summary>
    static SKRect Area(Words words, Frame frame)
    {
        SKSize size = frame.Size;
        if (words.Take("size"))
        {
            float width = words.Number() ?? throw words.Error("\"size\" needs a width.");
            size = new(width, words.Number() ?? width);
        }
        var area = SKRect.Create(-size.Width / 2, -size.Height / 2, size.Width, size.Height);
        if (words.Take("inset"))
        {
            float left = words.Number() ?? throw words.Error("\"inset\" needs a number.");
            float bottom = words.Number() ?? left, right = words.Number() ?? left, top = words.Number() ?? bottom;
            area = new(area.Left + left, area.Top + top, area.Right - right, area.Bottom - bottom);
        }
        return area;
    }

    static Shape Box(Words words, Frame frame)
    {
        SKRect area = Area(words, frame);
        float radius = Math.Min(words.Number("radius", 0), Math.Min(area.Width, area.Height) / 2);
        using var path = new SKPathBuilder();
        path.AddRoundRect(area, radius, radius);
        return new(path.Detach(), radius);
    }

    static Shape Disc(Words words, Frame frame)
    {
        SKRect area = Area(words, frame);
        using var path = new SKPathBuilder();
        path.AddOval(area);
        return new(path.Detach(), area.Height / 2);
    }

    /// <summary>A star of four thin points.</summary>
    static Shape Sparkle(Words words, Frame frame)
    {
        SKRect area = Area(words, frame);
        float waist = words.Number("waist", .12f);
        using var path = new SKPathBuilder();
        path.MoveTo(0, area.Top);
        path.QuadTo(area.Right * waist, area.Top * waist, area.Right, 0);
        path.QuadTo(area.Right * waist, area.Bottom * waist, 0, area.Bottom);
        path.QuadTo(area.Left * waist, area.Bottom * waist, area.Left, 0);
        path.QuadTo(area.Left * waist, area.Top * waist, 0, area.Top);
        path.Close();
        return new(path.Detach(), 0);
    }

    /// <summary>Beams from the middle to the edge, as wide as the gaps between them.</summary>
    static Shape Rays(Words words, Frame frame)
    {
        SKRect area = Area(words, frame);
        int count = (int)words.Number("count", 12);
        using var path = new SKPathBuilder();
        for (int i = 0; i < count; i++)
        {
            path.MoveTo(0, 0);
            path.LineTo(Edge(i - .25f));
            path.LineTo(Edge(i + .25f));
            path.Close();
        }
        return new(path.Detach(), 0);

        SKPoint Edge(float beam)
        {
            (float x, float y) = MathF.SinCos(MathF.Tau * beam / count);
            return new(x * area.Width / 2, -y * area.Height / 2);
        }
    }

    /// <summary>The path language of SVG in pixels from the middle, with y upwards.</summary>
    static Shape Drawn(Words words, Frame frame)
    {
        SKPath path = SKPath.ParseSvgPathData(words.Text()) ?? throw words.Error("The path is not in the form of SVG: \"M 0 0 L 10 20 Z\".");
        path.Transform(SKMatrix.CreateScale(1, -1));
        return new(path, 0);
    }
}
