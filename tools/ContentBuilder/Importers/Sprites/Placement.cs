using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>Where a layer lies: x to the right and y upwards from the middle, turned clockwise.</summary>
/// <param name="Count">How often it is there, strewn over an area about its place.</param>
readonly record struct Placement(SKPoint At, float Turn, SKPoint Scale, int Count, SKSize Area)
{
    public static Placement Read(Words words)
    {
        SKPoint at = default, scale = new(1, 1);
        if (words.Take("at"))
            at = new(words.Number() ?? 0, -(words.Number() ?? 0));
        if (words.Take("scale"))
        {
            float x = words.Number() ?? 1;
            scale = new(x, words.Number() ?? x);
        }
        if (words.Take("flip"))
            scale.X = -scale.X;
        int count = 1;
        SKSize area = default;
        if (words.Take("strewn"))
        {
            count = (int)(words.Number() ?? 0);
            area = new(words.Number() ?? 0, words.Number() ?? 0);
            if (count < 1 || area.Width <= 0)
                throw words.Error("\"strewn\" needs how many, and the width and height of their area: \"strewn 20 600 90\".");
        }
        return new(at, words.Number("turn", 0), scale, count, area);
    }

    /// <summary>The room of a layer that fills this size when it has become smaller.</summary>
    public SKSize Before(SKSize size) => new(size.Width / Math.Clamp(Math.Abs(Scale.X), .01f, 1), size.Height / Math.Clamp(Math.Abs(Scale.Y), .01f, 1));

    public void Draw(SKCanvas canvas, Action draw)
    {
        foreach ((SKPoint offset, float size) in Places())
        {
            canvas.Save();
            canvas.Translate(At + offset);
            canvas.RotateDegrees(Turn);
            canvas.Scale(Scale.X * size, Scale.Y * size);
            draw();
            canvas.Restore();
        }
    }

    /// <summary>Even but without order, and from the far ones at the top to the near ones, which are larger.</summary>
    IEnumerable<(SKPoint Offset, float Size)> Places()
    {
        if (Count == 1)
            return [(default, 1)];
        // Each somewhere in the part of the area that an even order gives it.
        var random = new Random(Count);
        float room = .8f / MathF.Sqrt(Count);
        SKSize area = Area;
        return Enumerable.Range(1, Count)
            .Select(i => new SKPoint(Shift(i * .7548777f), Shift(i * .5698403f)))
            .OrderBy(place => place.Y)
            .Select(place => (new SKPoint(place.X * area.Width, place.Y * area.Height), .95f + place.Y * .5f))
            .ToList();

        float Shift(float even) => (even + random.NextSingle() * room) % 1 - .5f;
    }
}
