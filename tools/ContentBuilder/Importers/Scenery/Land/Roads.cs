/*
 * Collects paths with Add and paints them together in Paint, which goes through the whole list
 * once per layer, from the widest and lowest to the narrowest. Details comes after all layers and
 * scatters pebbles and grass along each path, with Reaches keeping the grass off the other roads.
 * The paths are held, not copied, so they must stay alive until Paint is done.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Sandy paths that belong together: all edges are painted first and then all surfaces, so that crossings melt.</summary>
sealed class Roads(Daylight light)
{
    readonly List<(float Width, SKPath Way)> m_roads = [];

    public void Add(float width, SKPath way) => m_roads.Add((width, way));

    public void Paint(Brush brush)
    {
        (SKColor edge, SKColor surface, SKColor core) = light.Road;
        foreach ((float width, SKPath way) in m_roads)
            brush.Stroke(way, Rgb(0x3E6B2A, 80), width + 26, 7);
        foreach ((float width, SKPath way) in m_roads)
        {
            brush.On(SKMatrix.CreateTranslation(0, 3), () => brush.Stroke(way, edge.Darker(.16f), width + 9));
            brush.Stroke(way, edge, width + 8);
        }
        foreach ((float width, SKPath way) in m_roads)
            brush.Stroke(way, surface, width);
        foreach ((float width, SKPath way) in m_roads)
            brush.On(SKMatrix.CreateTranslation(-width * .05f, -width * .07f), () => brush.Stroke(way, core.WithAlpha(170), width * .5f, width * .13f));
        foreach ((float width, SKPath way) in m_roads)
            Details(brush, width, way, edge);
    }

    /// <summary>Pebbles on the road, most of them at its edge, and grass beside it.</summary>
    void Details(Brush brush, float width, SKPath way, SKColor edge)
    {
        var random = new Random((int)(width + way.Bounds.Width));
        foreach ((SKPoint at, SKPoint to) in Outlines.Along(way, () => 9))
        {
            // At most .48 of the width from the middle. A quarter of the places fall beyond .36
            // and get a pebble; of the others, one in seven does.
            float aside = (random.NextSingle() - .5f) * width * .96f;
            if (Math.Abs(aside) > width * .36f || random.Next(7) == 0)
            {
                // The direction has length 1, and (-Y, X) is that direction turned by a right
                // angle, so aside is a distance across the road. Heading (1, 0) with aside 10
                // gives a point 10 further down.
                float x = at.X - to.Y * aside, y = at.Y + to.X * aside, size = 2.4f + random.Next(5);
                brush.Oval(x + 1, y + 1.8f, size, size * .66f, edge.Darker(.25f).WithAlpha(150));
                brush.Oval(x, y, size, size * .62f, edge.Lighter(.55f));
            }
            if (random.Next(3) == 0)
            {
                // The first factor is -1 or 1 and picks the side; the grass stands 7 outside the
                // surface.
                float apart = (random.Next(2) * 2 - 1) * (width / 2 + 7);
                SKPoint beside = new(at.X - to.Y * apart, at.Y + to.X * apart);
                if (!m_roads.Any(road => road.Way != way && Reaches(road.Way, beside, road.Width / 2 + 6)))
                    brush.Tuft(beside.X, beside.Y + 3, 10, 3, light.Blades[0], light.Blades[0].Lighter(.2f));
            }
        }
    }

    /// <summary>
    /// The bounds rule out distant roads before the costly walk. Places are 20 apart, so halfway
    /// between two of them a distance of 30 reaches about 28 sideways.
    /// </summary>
    static bool Reaches(SKPath way, SKPoint point, float distance) =>
        SKRect.Inflate(way.Bounds, distance, distance).Contains(point) && Outlines.Along(way, () => 20).Any(place => SKPoint.Distance(place.At, point) < distance);
}
