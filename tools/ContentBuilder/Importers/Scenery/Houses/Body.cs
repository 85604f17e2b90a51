/*
 * Paints one body of a house from back to front: side wall, front wall, then the roof, with later
 * strokes covering earlier ones. Places are worked out in the space of the house, with x across, y
 * forward and z up, and the view turns them into points, planes and light. Wall and Slope then
 * paint flat on the plane that is set for them. GableInFront decides which wall gets the gable and
 * which way the ridge runs.
 */
using System.Numerics;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Puts the walls and the roof of a form together as one sees them: the front, one side, and what the roof shows.</summary>
sealed class Body(Site site, Form form)
{
    /// <summary>How far the roof reaches over the walls.</summary>
    const float Eaves = 9;

    static readonly Vector3 s_across = Vector3.UnitX, s_forward = Vector3.UnitY, s_up = Vector3.UnitZ;

    readonly View m_view = site.View;
    /// <summary>
    /// Used as a sign: 1 shows the side at positive x, -1 the one at negative x.
    /// </summary>
    readonly int m_side = site.View.Side;
    /// <summary>
    /// Halves, because form.At is the middle of the foot.
    /// </summary>
    readonly Vector3 m_half = form.Size / 2;
    readonly float m_ridge = form.Size.Z + form.Roof;

    readonly SKColor m_trim = site.State switch
    {
        BuildingState.Ruin => Rgb(0x8F7F73),
        BuildingState.Scaffold => Rgb(0xF0C88A),
        _ => SKColors.White,
    };

    public void Paint()
    {
        Vector3 leftCorner = form.At + new Vector3(-m_half.X, m_half.Y, 0);
        // The side wall begins at the corner that lies to the left when one stands before it.
        Vector3 sideCorner = form.At + new Vector3(m_side * m_half.X, m_side * m_half.Y, 0);
        // The plane's second axis points down from the foot, so the wall rises towards negative y.
        // Only the wall below the gable is given the height of the roof; the other gets 0.
        site.Brush.On(m_view.Plane(sideCorner, s_forward * -m_side, -s_up),
            new Wall(site, form, form.Size.Y, form.GableInFront ? 0 : form.Roof, m_view.Light(s_across * m_side), front: false).Paint);
        site.Brush.On(m_view.Plane(leftCorner, s_across, -s_up),
            new Wall(site, form, form.Size.X, form.GableInFront ? form.Roof : 0, m_view.Light(s_forward), front: true).Paint);
        if (form.GableInFront)
            RoofWithGableInFront();
        else
            RoofWithEavesInFront();
    }

    void RoofWithGableInFront()
    {
        // slope is the length from the ridge to the top of the wall, over the share added for the
        // eaves. With a half width of 40 and a roof of 30, slope is 50 and over .18, so the edge
        // lies 7.2 further out and 5.4 lower.
        float slope = MathF.Sqrt(m_half.X * m_half.X + form.Roof * form.Roof), over = Eaves / slope;
        // The far slope goes first, so that the near one covers it.
        PaintSlope(-m_side);
        PaintSlope(m_side);
        SKPoint top = Point(0, m_half.Y + Eaves, m_ridge);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            Trim(top, Point(side * m_half.X * (1 + over), m_half.Y + Eaves, form.Size.Z - form.Roof * over), side < 0 ? .2f : 0);
        Ridge(Point(0, m_half.Y + Eaves, m_ridge + 4), Point(0, -m_half.Y - Eaves, m_ridge + 4));

        void PaintSlope(int side)
        {
            // Divided by its own length, so that a unit on the slope is a unit of the house.
            Vector3 down = new Vector3(side * m_half.X, 0, -form.Roof) / slope;
            // The end of the ridge that is on the left when one faces this slope.
            Vector3 from = form.At + new Vector3(0, side * (m_half.Y + Eaves), m_ridge + 3);
            // At right angles to down: 40 and 30 from above give (.6, 0, .8) for side 1.
            float light = m_view.Light(new Vector3(side * form.Roof, 0, m_half.X) / slope);
            site.Brush.On(m_view.Plane(from, s_forward * -side, down), new Slope(site, form, form.Size.Y + 2 * Eaves, slope + Eaves, light).Paint);
        }
    }

    /// <summary>
    /// Only the front slope is painted; of the rear one just the edge shows, drawn first so that
    /// the front slope can cover it.
    /// </summary>
    void RoofWithEavesInFront()
    {
        float slope = MathF.Sqrt(m_half.Y * m_half.Y + form.Roof * form.Roof), over = Eaves / slope;
        float side = m_side * (m_half.X + Eaves);
        SKPoint top = Point(side, 0, m_ridge);
        float eaves = form.Size.Z - form.Roof * over;
        site.Brush.Line(top, Point(side, -m_half.Y * (1 + over), eaves), m_trim.Darker(.2f), 6.5f * m_view.Scale);
        Vector3 from = form.At + new Vector3(-m_half.X - Eaves, 0, m_ridge + 3), down = new Vector3(0, m_half.Y, -form.Roof) / slope;
        float light = m_view.Light(new Vector3(0, form.Roof, m_half.Y) / slope);
        site.Brush.On(m_view.Plane(from, s_across, down), new Slope(site, form, form.Size.X + 2 * Eaves, slope + Eaves, light).Paint);
        Trim(top, Point(side, m_half.Y * (1 + over), eaves), .1f);
        Ridge(Point(-m_half.X - Eaves, 0, m_ridge + 4), Point(m_half.X + Eaves, 0, m_ridge + 4));
    }

    /// <summary>The board along the edge of a gable, with the shade below it.</summary>
    void Trim(SKPoint from, SKPoint to, float light)
    {
        // The dark stroke goes first and a little lower, so that it shows below the board.
        SKPoint shade = new(1, 4);
        site.Brush.Line(from + shade, to + shade, m_trim.Darker(.45f), 7 * m_view.Scale);
        site.Brush.Line(from, to, m_trim.Lighter(light), 6.5f * m_view.Scale);
    }

    void Ridge(SKPoint from, SKPoint to)
    {
        SKColor colour = site.State switch
        {
            BuildingState.Ruin => form.Tiles.Mix(Rgb(0x7D6C6E), .5f),
            BuildingState.Scaffold => m_trim,
            _ => form.Kind == WallKind.Glass ? SKColors.White : form.Tiles,
        };
        // Thatch has no ridge stroke once the house is finished.
        if (!form.Thatched || !site.Finished)
            site.Brush.Line(from, to, colour.Lighter(.3f), 7 * m_view.Scale);
    }

    SKPoint Point(float across, float forward, float up) => m_view.Point(form.At + new Vector3(across, forward, up));
}
