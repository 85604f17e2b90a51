/*
 * Paints clouds, smoke, a beam, a gull, a flag, ripples and bunting, each as one painting step
 * given to the scene. Most shapes are built from shares of a size, while details such as line
 * widths and pennants often keep a fixed number of pixels. Clouds is the involved one: it collects
 * the puffs of a row, sorts them and hands each to Puff, with colours that depend on how near the
 * row is.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>What moves above the ground: clouds, smoke, birds, flags.</summary>
static class Air
{
    /// <summary>
    /// A bank of cumulus, in rows from far to near. Every puff is white at its upper left and blue below, so that it stands out against
    /// the one behind.
    /// </summary>
    public static void Clouds(Scene scene, float x, float y, float width, float height, int seed)
    {
        SKColor shade = Rgb(0xA9C3F0);
        // The seed fixes the sequence, so the same arguments give the same bank. One more or one
        // fewer draw from it changes all puffs that follow.
        var random = new Random(seed);
        const int rows = 4;
        scene.Stand(y, brush =>
        {
            for (int row = 0; row < rows; row++)
            {
                // near goes from 0 for the far row to 1; the 1f keeps the division from being
                // whole. At width 600 and height 300 the rows lie at -93, -31, 31 and 93 from y
                // and reach 216, 268, 268 and 216 to each side, so the bank bulges in the middle.
                float near = row / (rows - 1f), foot = y + height * (near - .5f) * .62f, reach = width / 2 * (.72f + .2f * MathF.Sin(near * MathF.PI));
                List<(float X, float Y, float Radius)> puffs = [];
                // The step is taken at the end of the body from the radius just drawn, so the loop
                // needs a height above zero to advance.
                for (float at = -reach; at < reach;)
                {
                    // The radius is .19 to .29 of the height, and up to two fifths less towards
                    // the ends: at height 300, 57 to 87 in the middle but 34 to 52 at the very
                    // edge.
                    float radius = height * (.19f + random.NextSingle() * .1f) * (1 - MathF.Pow(Math.Abs(at) / reach, 3) * .4f);
                    puffs.Add((x + at, foot + MathF.Sin(at * .0128f + row) * height * .05f, radius));
                    // About one puff in three gets a smaller one at its lower right, which breaks
                    // up the even row.
                    if (random.Next(3) == 0)
                        puffs.Add((x + at + radius * .82f, foot + radius * .44f, radius * (.4f + random.NextSingle() * .2f)));
                    // Less than two radii, so that neighbours overlap and leave no gap.
                    at += radius * 1.1f;
                }
                // Small puffs go first and large ones cover them. Nearer rows have whiter lights
                // and deeper shades: the share of blue in the dark colour rises from .34 to .84.
                foreach ((float left, float up, float radius) in puffs.OrderBy(puff => puff.Radius))
                    Puff(brush, left, up, radius, SKColors.White.Mix(shade, .1f * (1 - near)), SKColors.White.Mix(shade, .34f + near * .5f), near);
            }
        });
    }

    /// <summary>
    /// The gradient starts up and to the left, .62 of a radius from the middle. Its reach of 1.62
    /// radii therefore ends right at the opposite rim, where the full dark colour falls.
    /// </summary>
    static void Puff(Brush brush, float x, float y, float radius, SKColor light, SKColor dark, float near)
    {
        // A blurred blue halo, 7 pixels wider than the puff, sets it off from those behind. Its
        // alpha grows from 20 in the far row to 46 in the near one.
        brush.Oval(x + 4, y - 3, radius + 7, radius + 5, Rgb(0x7A9CE0, (byte)(20 + 26 * near)), 8);
        using SKShader round = SKShader.CreateRadialGradient(new(x - radius * .34f, y - radius * .52f), radius * 1.62f,
            [light, light, light.Mix(dark, .45f), dark], [0, .46f, .72f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = round };
        brush.Canvas.DrawCircle(x, y, radius, paint);
    }

    public static void Smoke(Scene scene, float x, float y, float size) =>
        scene.Stand(y, brush =>
        {
            brush.Oval(x, y, size * .42f, size * .36f, Rgb(0xFFFFFF, 190), size * .09f);
            // A second, smaller puff at the upper left makes that side denser. The blur grows with
            // the size.
            brush.Oval(x - size * .1f, y - size * .1f, size * .2f, size * .16f, Rgb(0xFFFFFF, 120), size * .06f);
        });

    /// <summary>The light of a lighthouse, which gets wider to the left. It turns about the lamp.</summary>
    public static void Beam(Scene scene, float x, float y, float length) => scene.Stand(y, brush =>
    {
        using SKPath beam = Outlines.Corners(x, y - 10, x - length, y - length * .11f, x - length, y + length * .11f, x, y + 10);
        // Both colours are the same but for their alpha, so the beam fades without a change of
        // hue.
        brush.Fill(beam, Rgb(0xFFE9A0, 0), Rgb(0xFFE9A0, 190), sideways: true, blur: 12);
    });

    public static void Gull(Scene scene, float x, float y, float size) => scene.Stand(y, brush =>
    {
        using SKPath wings = Outlines.Way(x - size, y - size * .1f, x - size * .45f, y - size * .42f, x, y, x + size * .5f, y - size * .46f, x + size, y - size * .2f);
        // The same wings twice: a wider, darker stroke, then a white one 2 pixels higher, which
        // leaves a dark rim below.
        brush.Stroke(wings, Rgb(0x5A6A8A, 120), size * .2f);
        brush.On(SKMatrix.CreateTranslation(0, -2), () => brush.Stroke(wings, SKColors.White, size * .17f));
        brush.Oval(x, y, size * .2f, size * .13f, SKColors.White);
        brush.Oval(x + size * .2f, y + 1, 3, 2, Rgb(0xF7A91C));
    });

    /// <summary>It hangs at a pole to its left, which is where it turns.</summary>
    public static void Flag(Scene scene, float x, float y, float size, SKColor top, SKColor bottom) => scene.Stand(y, brush =>
    {
        using SKPath cloth = Outlines.Round(x, y - size * .3f, x + size * .45f, y - size * .38f, x + size, y - size * .16f, x + size * .95f, y + size * .22f,
            x + size * .45f, y + size * .28f, x, y + size * .34f);
        brush.Fill(cloth, top, bottom);
    });

    public static void Ripple(Scene scene, float x, float y, float size) => scene.Stand(y, brush =>
    {
        using SKPath wave = Outlines.Way(x - size, y, x - size * .5f, y - 5, x, y, x + size * .5f, y - 5, x + size, y);
        brush.Stroke(wave, Rgb(0xFFFFFF, 170), 3);
    });

    /// <summary>Pennants on a line between two poles that are not part of it.</summary>
    /// <param name="up">How high it hangs above its place.</param>
    public static void Bunting(Scene scene, float x, float y, float width, float up)
    {
        SKColor[] colours = [Rgb(0xFF6B5E), Rgb(0xFFD34F), Rgb(0x4FC3DE), Rgb(0x8EDB3F), Rgb(0xFF9EC4)];
        scene.Stand(y, brush =>
        {
            using var path = new SKPathBuilder();
            path.MoveTo(x - width / 2, y - up);
            // The curve sags by half the depth of its control point: .12 of the width, or 31
            // pixels at 260.
            path.QuadTo(x, y - up + width * .24f, x + width / 2, y - up);
            using SKPath line = path.Detach();
            brush.Stroke(line, SKColors.White, 2.6f);
            int i = 0;
            // Pennants hang 23 pixels apart, so a wider line has more of them, not larger ones.
            // The first point is skipped because it is at the pole.
            foreach ((SKPoint at, _) in Outlines.Along(line, () => 23).Skip(1))
            {
                using SKPath pennant = Outlines.Corners(at.X - 8, at.Y, at.X + 8, at.Y, at.X, at.Y + 18);
                // The count wraps round the colours, so the sixth pennant has the first colour
                // again.
                SKColor colour = colours[i++ % colours.Length];
                brush.Fill(pennant, colour.Lighter(.15f), colour.Darker(.08f));
            }
        });
    }
}
