using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A great old tree: a crown of many puffs, lit from the upper left.</summary>
static class Oak
{
    /// <summary>Part of its height.</summary>
    const float Crown = .64f;

    public static void Stand(Scene scene, float x, float y, float size, SKColor[] leaves)
    {
        const float flat = .36f;   // a crown is as deep as it is wide, so its shadow is thicker than that of a picture
        (float scale, SKPoint reach) = (size / 100, scene.Light.Reach);
        scene.Shadow(x, y, size * .6f, size * .1f);
        SKMatrix laid = new(scale, -scale * reach.X, x + size * Crown * reach.X, 0, -scale * flat, y + size * Crown * reach.Y, 0, 0, 1);
        scene.Shadow(brush => brush.On(laid, () => Leaves(brush, leaves)));
        scene.Stand(y, brush =>
        {
            brush.On(SKMatrix.CreateScaleTranslation(scale, scale, x, y), () => Trunk(brush));
            brush.On(SKMatrix.CreateScaleTranslation(scale, scale, x, y - size * Crown), () => Leaves(brush, leaves));
        });
    }

    /// <summary>About the middle of the crown, of a tree that is a hundred pixels high.</summary>
    static void Leaves(Brush brush, SKColor[] leaves)
    {
        var random = new Random(leaves.Length);
        brush.Oval(0, 0, 36, 25, leaves[0].Darker(.5f));
        List<(SKPoint At, float Radius, SKColor Colour)> puffs = [];
        for (int i = 0; i < 210; i++)
        {
            float angle = random.NextSingle() * MathF.Tau, way = MathF.Sqrt(random.NextSingle()) * (1 + .12f * MathF.Sin(angle * 5));
            puffs.Add((new(MathF.Cos(angle) * way * 39, MathF.Sin(angle) * way * 28), 3.8f + random.NextSingle() * 3, leaves[random.Next(leaves.Length)]));
        }
        foreach ((SKPoint at, float radius, SKColor colour) in puffs.OrderBy(puff => puff.At.Y - puff.At.X * puff.At.X * .012f))
        {
            float lump = MathF.Sin(at.X * .21f) * MathF.Cos(at.Y * .25f + 2) * .2f, light = .52f - at.X * .008f - at.Y * .0115f + lump;
            SKColor lit = light > .5f ? colour.Lighter((light - .5f) * .55f) : colour.Darker((.5f - light) * .5f);
            brush.Ball(at.X, at.Y, radius, radius, lit);
        }
    }

    static void Trunk(Brush brush)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(-8.5f, 1.5f);
        path.QuadTo(-3.5f, -14, -5, -42);
        path.LineTo(5, -42);
        path.QuadTo(3.5f, -14, 9.5f, 1);
        path.QuadTo(0, 3.5f, -8.5f, 1.5f);
        path.Close();
        using SKPath trunk = path.Detach();
        brush.Fill(trunk, Rgb(0xB5805A), Rgb(0x5E3A40), sideways: true);
        brush.Line(0, -30, -17, -46, Rgb(0x9A6A4A), 4.5f);
        brush.Line(0, -30, 17, -46, Rgb(0x6A4444), 4.5f);
    }
}
