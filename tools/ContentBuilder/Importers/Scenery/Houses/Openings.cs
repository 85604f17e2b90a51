/*
 * Paints windows, doors and barn gates in layers from the outside inwards, each according to the
 * state of the site. A ruin gets a dark hole with boards nailed over it, a scaffold a plain
 * unfinished filling, and both return early; only after that come panes, shutters, flowers and
 * door panels. Callers set up the plane of the wall beforehand. Window takes the area of its
 * panes, Door its left edge and Gate its middle.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Windows and doors, painted on a wall: x to the right, y downwards from the ground on which the wall stands.</summary>
static class Openings
{
    static readonly SKColor s_hole = Rgb(0x2B2236), s_unfinished = Rgb(0x53465E), s_oldFrame = Rgb(0x8C7A6C);
    static readonly SKColor[] s_boards = [Rgb(0x9C7148), Rgb(0xB5875A)];

    /// <param name="area">Of the panes.</param>
    /// <param name="round">Its top is an arch; with equal sides it is a circle.</param>
    public static void Window(Site site, SKRect area, SKColor? shutters = null, bool flowers = false, bool round = false)
    {
        Brush brush = site.Brush;
        (float x, float y, float width, float height) = (area.Left, area.Top, area.Width, area.Height);
        // A round window 30 wide has a radius of 15. The frames around it add to the radius as
        // they grow, so that their corners follow the panes.
        float radius = round ? width / 2 : 3;
        brush.Box(x - 5, y - 4, width + 10, height + 9, Rgb(0x3A2A40, 60), radius + 3);
        if (site.State == BuildingState.Ruin)
        {
            brush.Box(x - 3, y - 3, width + 6, height + 6, s_oldFrame, radius + 2);
            brush.Box(x, y, width, height, s_hole, radius);
            // The boards are half as wide again as the window, so their ends rest on the wall.
            // Their places count from the middle of the window.
            Boards(brush, area.MidX, area.MidY, width * 1.5f, height * .24f, [(-14, -.18f), (10, .18f)], height);
            return;
        }
        brush.Box(x - 4, y - 4, width + 8, height + 8, SKColors.White, radius + 3);
        if (site.State == BuildingState.Scaffold)
        {
            brush.Box(x, y, width, height, s_unfinished, radius);
            return;
        }
        Panes(site, area, radius);
        if (shutters is { } colour)
        {
            // A shutter is half as wide as the window. For panes from 100 to 130 the frame goes
            // from 96 to 134, and the shutters from 81 to 96 and from 134 to 149, so they touch it
            // without covering it.
            Shutter(brush, x - width * .5f - 4, area, colour);
            Shutter(brush, x + width + 4, area, colour);
        }
        if (flowers && site.State == BuildingState.Garden)
            FlowerBox(brush, x, area.Bottom + 3, width);
    }

    public static void Door(Site site, float x, float width, float height, SKColor colour)
    {
        Brush brush = site.Brush;
        float radius = width * .34f;
        // The frame ends at y = 0 together with the door and so has no lower side.
        brush.Box(x - 6, -height - 6, width + 12, height + 6, site.State == BuildingState.Ruin ? s_oldFrame : SKColors.White, width * .4f);
        if (site.State == BuildingState.Ruin)
        {
            brush.Box(x, -height, width, height, s_hole, radius);
            Boards(brush, x + width / 2, -height / 2, width * 1.44f, 10, [(-12, .25f), (1, -.01f), (14, -.27f)], height);
            return;
        }
        if (site.State == BuildingState.Scaffold)
        {
            brush.Box(x, -height, width, height, s_unfinished, radius);
            return;
        }
        brush.Box(x, -height, width, height, colour.Lighter(.22f), colour.Darker(.14f), radius);
        // The pane takes the middle 60% of the width. In a door 60 high it lies between -50.4 and
        // -31.2, and the panel below between -25.2 and -6, just clear of the step.
        brush.Box(x + width * .2f, -height * .84f, width * .6f, height * .32f, site.Light.Lamps ? Rgb(0xFFD978) : Rgb(0xFFE9A8), width * .22f);
        brush.Box(x + width * .48f, -height * .84f, 2.4f, height * .32f, colour);
        brush.Box(x + width * .18f, -height * .42f, width * .64f, height * .32f, colour.Darker(.2f), 3);
        brush.Oval(x + width * .84f, -height * .44f, 2.6f, 2.6f, Rgb(0xFFD84A));
        // The step comes last, because it covers the foot of both door and frame.
        brush.Box(x - 8, -5, width + 16, 6, Rgb(0xB8AFA6), 2);
    }

    /// <summary>The door of a barn, with a cross of boards in a colour.</summary>
    public static void Gate(Site site, float middle, float width, float height, SKColor colour)
    {
        (Brush brush, float x) = (site.Brush, middle - width / 2);
        if (!site.Finished)
        {
            brush.Box(x, -height, width, height, site.State == BuildingState.Ruin ? s_hole : s_unfinished, 4);
            if (site.State == BuildingState.Ruin)
                Boards(brush, middle, -height / 2, width * 1.2f, 11, [(-9, .24f), (4, -.04f), (12, -.3f)], height);
            return;
        }
        brush.Box(x, -height, width, height, colour, 4);
        // The red field leaves a border of 6 in the given colour at the top and the sides, but
        // none at the ground. The cross in the same colour goes over it.
        brush.Box(x + 6, 6 - height, width - 12, height - 6, Rgb(0xB8483A));
        brush.Line(x + 8, 8 - height, x + width - 8, -2, colour, 6);
        brush.Line(x + width - 8, 8 - height, x + 8, -2, colour, 6);
    }

    /// <summary>Nailed over a hole, each with its turn and its place in the height.</summary>
    static void Boards(Brush brush, float x, float y, float length, float width, ReadOnlySpan<(float Turn, float Place)> boards, float height)
    {
        for (int i = 0; i < boards.Length; i++)
        {
            (float turn, float place) = boards[i];
            // Turning comes before moving, so each board turns about its own middle. The other way
            // round it would swing about the origin of the wall. A positive place lies lower, as y
            // goes downwards.
            SKMatrix at = SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateTranslation(x, y + place * height));
            // The colours take turns, so a third board has the first colour again. The lambda
            // below cannot capture the span, hence the values are taken out of it beforehand.
            SKColor colour = s_boards[i % s_boards.Length];
            brush.On(at, () => brush.Box(-length / 2, -width / 2, length, width, colour, 2));
        }
    }

    static void Panes(Site site, SKRect area, float radius)
    {
        Brush brush = site.Brush;
        (SKColor top, SKColor bottom) = site.Light.Lamps ? (Rgb(0xFFF3B0), Rgb(0xFFB347)) : (Rgb(0xBDEBFA), Rgb(0x4C9FD6));
        (float x, float y, float width, float height) = (area.Left, area.Top, area.Width, area.Height);
        brush.Box(x, y, width, height, top, bottom, radius);
        using SKPath gleam = Outlines.Corners(
            x + width * .1f, area.Bottom - radius * .3f, x + width * .5f, y + radius * .1f, x + width * .8f, y + radius * .3f, x + width * .4f, area.Bottom - radius * .1f);
        brush.Fill(gleam, Rgb(0xFFFFFF, 90));
        // The bars come after the gleam, so that it lies on the glass only.
        brush.Box(area.MidX - 1.5f, y, 3, height, SKColors.White);
        brush.Box(x, y + height * .46f, width, 3, SKColors.White);
    }

    static void Shutter(Brush brush, float x, SKRect area, SKColor colour)
    {
        float width = area.Width * .5f;
        brush.Box(x, area.Top - 3, width, area.Height + 6, colour.Lighter(.2f), colour.Darker(.1f), 3);
        // Three slats at the quarters: 10, 20 and 30 below the top of panes 40 high.
        for (int i = 1; i < 4; i++)
            brush.Box(x + 2, area.Top + area.Height * i / 4, width - 4, 1.6f, colour.Darker(.35f));
    }

    static void FlowerBox(Brush brush, float x, float y, float width)
    {
        brush.Box(x - 6, y + 1, width + 12, 9, Rgb(0x9A5E33), 3);
        // Six leaves stretch 3 beyond the panes on either side, while the five flowers stay within
        // their width. The flowers come later and sit higher, by 3 and 5 in turn.
        for (int i = 0; i < 6; i++)
            brush.Oval(x - 3 + i * (width + 6) / 5, y, 4.4f, 4, Rgb(0x3E9440));
        for (int i = 0; i < 5; i++)
            brush.Oval(x + i * width / 4, y - 3 - i % 2 * 2, 3.5f, 3.3f, i % 2 == 0 ? Rgb(0xFF5F7F) : Rgb(0xFFD34F));
    }
}
