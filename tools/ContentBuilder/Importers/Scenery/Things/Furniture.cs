/*
 * Paints street and beach furniture, one public method for one kind of thing. They cast shadows at
 * once and leave the painting to a callback for scene.Stand, where later strokes cover earlier
 * ones. Bench works in the turned coordinates of a View, the others directly in pixels around the
 * foot at x and y. Table and Parasol share Canopy.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>What a village puts into its streets.</summary>
static class Furniture
{
    static readonly SKColor s_iron = Rgb(0x3E4A66);

    /// <summary>
    /// Only the post grows with size; lantern, foot and glow keep their pixels.
    /// </summary>
    public static void Lamp(Scene scene, float x, float y, float size)
    {
        scene.Shadow(x, y, size * .9f, 6);
        scene.Stand(y, brush =>
        {
            brush.Box(x - 7, y - 7, 14, 9, s_iron, 4);
            brush.Box(x - 3, y - size, 6, size, Rgb(0x6B7A9C), s_iron, 3, sideways: true);
            // The glow comes before the lantern, which would otherwise be veiled by it.
            brush.Oval(x, y - size, 30, 30, Rgb(0xFFE9A0, 70), 12);
            brush.Box(x - 9, y - size - 13, 18, 20, Rgb(0xFFF8D0), Rgb(0xFFC95A), 6);
            brush.Box(x - 11, y - size - 17, 22, 6, s_iron, 3);
            brush.Oval(x, y - size - 18, 3, 4, s_iron);
        });
        // Registers the light with the scene itself, outside the callback, near the middle of the
        // lantern.
        scene.Lamp(x, y - size - 2, 92);
    }

    public static void Bench(Scene scene, float x, float y, float scale, float turn)
    {
        var view = new View(new(x, y), turn, scale);
        BodyShadow.Cast(scene, view, new(new(60, 18, 20), 0));
        // Placed a little nearer than its middle, as the seat reaches forward of y.
        scene.Stand(y + 4, brush =>
        {
            // Positions are along, forward and up. The legs end at 14, where the seat begins; the
            // seat ends at 18, where the back begins. The seat comes last because it is in front
            // of the back.
            Post.Paint(brush, view, new(-24, 0, 0), new(6, 16, 14), Rgb(0x5E6A86));
            Post.Paint(brush, view, new(24, 0, 0), new(6, 16, 14), Rgb(0x5E6A86));
            Post.Paint(brush, view, new(0, -9, 18), new(62, 4, 20), Rgb(0xE2A866));
            Post.Paint(brush, view, new(0, 0, 14), new(62, 20, 4), Rgb(0xF0BE7E));
        });
    }

    public static void Bollard(Scene scene, float x, float y, float scale)
    {
        scene.Shadow(x, y, 26 * scale, 12 * scale);
        scene.Stand(y, brush =>
        {
            brush.Box(x - 8 * scale, y - 22 * scale, 16 * scale, 24 * scale, Rgb(0x7A86A6), Rgb(0x3A4262), 5, sideways: true);
            brush.Oval(x, y - 23 * scale, 11 * scale, 6 * scale, Rgb(0x8F9BBC));
            brush.Oval(x - 2, y - 24 * scale, 6 * scale, 3 * scale, Rgb(0xC9D2EA));
            // Wider than the post, 11 against 8 to either side, so the ring stands off from it.
            brush.Hoop(x, y - 9 * scale, 11 * scale, 5 * scale, Rgb(0xF0D9A8), 4 * scale);
        });
    }

    /// <summary>Clothes that dry on a line, which is as long as two people are high.</summary>
    public static void Laundry(Scene scene, float x, float y, float height, SKImage[] clothes)
    {
        // A height of 100 gives a line of 140, with poles 70 to either side of x.
        float length = height * 1.4f, left = x - length / 2, right = x + length / 2;
        scene.Shadow(left, y, height, 5);
        scene.Shadow(right, y, height, 5);
        // The broad shadow is for the clothes, the two thin ones for the poles.
        scene.Shadow(x, y, height * 1.2f);
        scene.Stand(y, brush =>
        {
            foreach (float pole in (ReadOnlySpan<float>)[left, right])
                brush.Box(pole - 4, y - height, 8, height, Rgb(0xD9A468), Rgb(0x8A5A38), 3, sideways: true);
            brush.Line(left, y - height + 4, right, y - height + 4, SKColors.White, 2.4f);
            // The .8 and .6 keep the row centred: three pieces hang at .22, .5 and .78 of the
            // line, a single one at .5. The 44 is the line's 4 plus the picture's 40.
            for (int i = 0; i < clothes.Length; i++)
                brush.Picture(clothes[i], left + length * (i + .8f) / (clothes.Length + .6f), y - height + 44, 40);
        });
    }

    /// <summary>A table for two, below its parasol.</summary>
    public static void Table(Scene scene, float x, float y, float size, SKColor colour, SKImage food)
    {
        scene.Shadow(x + size * .45f, y + size * .1f, size);
        scene.Stand(y, brush =>
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                brush.Box(x + side * size * .46f - size * .1f, y - size * .26f, size * .2f, size * .24f, Rgb(0xE0A868), Rgb(0x9A6A3C), 4);
                brush.Oval(x + side * size * .46f, y - size * .27f, size * .13f, size * .06f, Rgb(0xF4CB94));
            }
            // The pole comes before the table top, which hides its lower part, and ends at 1.1 of
            // the size, below the tip of the canopy at about 1.4.
            brush.Line(x, y, x, y - size * 1.1f, Rgb(0xFFF6E4), size * .06f);
            brush.Oval(x, y - size * .3f + 4, size * .34f, size * .13f, Rgb(0x9A8070));
            brush.Oval(x, y - size * .34f, size * .34f, size * .13f, Rgb(0xFFFDF5));
            brush.Picture(food, x - size * .12f, y - size * .3f, size * .26f);
            Canopy(brush, x, y - size * .98f, size * .62f, colour);
        });
    }

    /// <summary>A parasol over a towel on the beach.</summary>
    public static void Parasol(Scene scene, float x, float y, float size, SKColor colour, SKColor towel)
    {
        scene.Shadow(x + size * .3f, y + size * .1f, size * .8f);
        scene.Stand(y, brush =>
        {
            using SKPath cloth = Outlines.Corners(x + size * .1f, y - size * .02f, x + size * .5f, y + size * .08f, x + size * .26f, y + size * .3f, x - size * .14f, y + size * .2f);
            brush.Fill(cloth, towel);
            // A stroke in the towel's own colour makes it slightly larger than its corners.
            brush.Stroke(cloth, towel, 5);
            brush.Line(x + size * .2f, y + size * .06f, x - size * .02f, y + size * .25f, Rgb(0xFFFFFF, 180), 5);
            brush.Line(x + size * .34f, y + size * .1f, x + size * .12f, y + size * .28f, Rgb(0xFFFFFF, 180), 5);
            // Leans to the right by .05 of the size; the canopy is moved by .04 to sit on it.
            brush.Line(x, y, x + size * .05f, y - size * .74f, Rgb(0xF6E6D0), size * .05f);
            Canopy(brush, x + size * .04f, y - size * .56f, size * .5f, colour);
        });
    }

    /// <summary>Six segments, every other one white, darker to the right.</summary>
    static void Canopy(Brush brush, float x, float y, float radius, SKColor colour)
    {
        const int count = 6;
        for (int i = 0; i < count; i++)
        {
            // Edges of the segment from -1 at the left to 1 at the right: the third runs from -1/3
            // to 0.
            float from = i * 2f / count - 1, to = (i + 1) * 2f / count - 1;
            using var path = new SKPathBuilder();
            path.MoveTo(x, y - radius * .68f);
            // The rim hangs lowest in the middle, by .24 of the radius, and rises to 0 at both
            // ends, which makes it look round.
            path.QuadTo(x + from * radius * .83f, y - radius * .55f, x + from * radius, y + (1 - from * from) * radius * .24f);
            // The weaker .16 pulls the hem up between the ribs, so the cloth is scalloped.
            path.QuadTo(x + (from + to) / 2 * radius, y + (1 - from * to) * radius * .16f, x + to * radius, y + (1 - to * to) * radius * .24f);
            path.QuadTo(x + to * radius * .83f, y - radius * .55f, x, y - radius * .68f);
            path.Close();
            using SKPath segment = path.Detach();
            SKColor cloth = i % 2 == 0 ? colour : Rgb(0xFFFDF5);
            // The left half is lighter by .14; the right half darkens by .05, .13 and .21.
            brush.Fill(segment, i < count / 2 ? cloth.Lighter(.14f) : cloth.Darker(.05f + (i - count / 2) * .08f));
        }
        // Hides the point where the segments meet.
        brush.Oval(x, y - radius * .7f, 5, 5, Rgb(0xFFD84A));
    }
}
