using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>Where a layer lies: x to the right and y upwards from the middle, turned clockwise.</summary>
readonly record struct Placement(SKPoint At, float Turn, SKPoint Scale)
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
        return new(at, words.Number("turn", 0), scale);
    }

    public void Apply(SKCanvas canvas)
    {
        canvas.Translate(At);
        canvas.RotateDegrees(Turn);
        canvas.Scale(Scale);
    }
}
