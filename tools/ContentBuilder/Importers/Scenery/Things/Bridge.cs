/*
 * Paints a bridge in layers from back to front: the far side, the deck with its planks, the water,
 * the near wall and its rail. The local functions Arch, Bow, Opening and Wall build the outlines
 * from the same few measures, with the middle of the road as their origin. Stones then scatters
 * the masonry, which is clipped to the wall.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A stone arch over a stream. The road leads over it from left to right.</summary>
static class Bridge
{
    /// <param name="height">Of the arch above the road.</param>
    /// <param name="road">The width of the road.</param>
    public static void Stand(Scene scene, float x, float y, float width, float height, float road) => scene.Stand(y + road * .2f, brush =>
    {
        float back = -road / 2, front = road / 2, half = width / 2;
        // Drawing starts from y itself, though Stand was given a point .2 of the road further
        // down: 12.8 lower for a road of 64.
        brush.On(SKMatrix.CreateTranslation(x, y), () =>
        {
            using SKPath far = Arch(back, back - 20), deck = Arch(back, front), water = Opening(), wall = Wall();
            brush.Fill(far, Rgb(0xBFAE9E), Rgb(0x93838A));
            brush.Fill(deck, Rgb(0xF3DCA8), Rgb(0xDDBB80));
            brush.Within(deck, () =>
            {
                // Planks run past the deck at both ends and are cut to its curve.
                for (float plank = -half; plank < half; plank += 16)
                    brush.Line(plank, -road - height, plank, road, Rgb(0xB98F58, 110), 2);
            });
            brush.Fill(water, Rgb(0x1E4A78), Rgb(0x3FA4CC));
            brush.Fill(wall, Rgb(0xE6D6C0), Rgb(0xA89690));
            brush.Within(wall, () => Stones(brush, width, front, height));
            using SKPath rail = Bow(front - 18);
            brush.Stroke(rail, Rgb(0x8F7F80), 11);
            brush.On(SKMatrix.CreateTranslation(0, -3), () => brush.Stroke(rail, Rgb(0xFFF6E4), 8));
        });

        SKPath Bow(float at)
        {
            using var path = new SKPathBuilder();
            path.MoveTo(-half, at);
            // A curve rises half as far as its control point, so height 46 lifts the rail by 36.5.
            // With at = front - 18 this is exactly the wall's upper edge; change the two together.
            path.QuadTo(0, at - height * 1.5f - 4, half, at);
            return path.Detach();
        }

        SKPath Arch(float from, float to)
        {
            using var path = new SKPathBuilder();
            path.MoveTo(-half, from);
            path.QuadTo(0, from - height * 1.5f, half, from);
            path.LineTo(half, to);
            // The same curve runs back lower down, so the strip is equally deep all the way
            // across.
            path.QuadTo(0, to - height * 1.5f, -half, to);
            path.Close();
            return path.Detach();
        }

        SKPath Opening()
        {
            using var path = new SKPathBuilder();
            path.MoveTo(-width * .3f, front + 20);
            // Both halves meet level at the crown, .62 of the height above the front, so there is
            // no kink.
            path.QuadTo(-width * .27f, front - height * .62f, 0, front - height * .62f);
            path.QuadTo(width * .27f, front - height * .62f, width * .3f, front + 20);
            path.Close();
            return path.Detach();
        }

        SKPath Wall()
        {
            using var path = new SKPathBuilder();
            path.MoveTo(-half, front - 18);
            path.QuadTo(0, front - height * 1.5f - 22, half, front - 18);
            path.LineTo(half, front + 20);
            path.LineTo(-half, front + 20);
            path.Close();
            using SKPath whole = path.Detach(), opening = Opening();
            // The opening is cut out of the wall. Without this the wall and its stones would cover
            // the water painted before them.
            return whole.Op(opening, SKPathOp.Difference);
        }
    });

    static void Stones(Brush brush, float width, float front, float height)
    {
        // The width is the seed, so bridges equally wide have the same stones.
        var random = new Random((int)width);
        for (int i = 0; i < 50; i++)
        {
            float x = (random.NextSingle() - .5f) * width, y = front - height * 1.3f + random.NextSingle() * (height * 1.3f + 24);
            SKColor colour = Rgb(0xF3E6D2).Mix(Rgb(0xB8A496), random.NextSingle());
            // The lighter stone starts 1 pixel higher and is 1 shorter, which leaves a dark edge
            // of 2 below.
            brush.Box(x, y, 18, 9, colour.Darker(.2f), 3);
            brush.Box(x, y - 1, 18, 8, colour, 3);
        }
    }
}
