/*
 * Reads the looks of a tower once from words, then paints it by the state of its building. Cast
 * lays the shadow; Paint moves the brush to the foot and draws the shaft, its door and window and
 * then scaffolding, a cap or a fallen sail. Stand does both for a tower that is no building site.
 * Shapes are given in the tower's own units about its foot, and Place brings them into the
 * picture. Later layers cover earlier ones, so the order of the calls matters.
 */
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A mill or a lighthouse: a round body that gets slimmer, with a cap. Painted about its foot, y downwards.</summary>
sealed class RoundTower
{
    /// <summary>
    /// Foot and Neck are half widths: the body is 124 wide at the ground and 84 at the top.
    /// </summary>
    const float Height = 190, Foot = 62, Neck = 42;

    /// <summary>How much of the round foot is seen from above.</summary>
    const float Flat = .3f;

    readonly SKColor m_wall, m_cap, m_door;
    readonly SKColor? m_stripes;
    readonly bool m_lamp;

    public RoundTower(Words words, Art art)
    {
        // The words are read in this order, and a colour for the stripes is asked for only once
        // that word is found. Without it m_stripes stays null and Shaft leaves them out.
        m_wall = art.Palette.Colour(words);
        m_cap = art.Colour(words, "cap", 0xE07A45);
        m_door = art.Colour(words, "door", 0x4F8FA0);
        m_stripes = words.Take("stripes") ? art.Palette.Colour(words) : null;
        m_lamp = words.Take("lamp");
    }

    public void Cast(Scene scene, View view)
    {
        SKPoint reach = scene.Light.Reach;
        // The neck's shadow falls at topX, topY. The length goes 40 further, so the outline runs
        // on to a tip beyond the neck.
        float length = Height + 40, topX = Height * reach.X, topY = Height * reach.Y;
        scene.Shadow(brush => brush.On(Place(view), () =>
        {
            using SKPath shadow = Outlines.Corners(-Foot, 0, 0, Foot * Flat, topX + Neck, topY + Neck * .3f,
                length * reach.X, length * reach.Y - Neck * .5f, topX - 10, topY - Neck, 0, -Foot * Flat);
            brush.Fill(shadow, SKColors.Black);
        }));
    }

    /// <summary>A finished one that nobody builds.</summary>
    public void Stand(Scene scene, float x, float y, float scale)
    {
        var view = new View(new(x, y), 0, scale);
        Cast(scene, view);
        // The seed is fixed, so towers set up here share one pattern of patches. No list of marks
        // is passed, so none are noted.
        scene.Stand(y, brush => Paint(new(brush, view, BuildingState.Garden, scene.Light, Seed: 4)));
        if (m_lamp)
            scene.Lamp(x, y - (Height + 22) * scale, 200 * scale);
    }

    public void Paint(Site site) => site.Brush.On(Place(site.View), () =>
    {
        bool ruin = site.State == BuildingState.Ruin;
        SKColor wall = site.State switch
        {
            BuildingState.Ruin => m_wall.Mix(Rgb(0x8C7C76), .74f),
            BuildingState.Scaffold => m_wall.Mix(Rgb(0xF3E6D2), .4f),
            _ => m_wall,
        };
        using SKPath body = Body(ruin);
        Shaft(site, body, wall);
        site.Marks?.Add(("door", Place(site.View).MapPoint(0, Foot * Flat)));
        // Whole sails are not painted in this class; only the point for them is noted, in the
        // picture's units. It is noted in a ruin too.
        site.Marks?.Add(m_lamp ? ("beam", Place(site.View).MapPoint(0, -Height - 18)) : ("sails", Place(site.View).MapPoint(-6, 8 - Height)));
        // Door and window count x from the door's left edge. The door is 38 wide, so a shift of
        // -19 puts its middle at 0, and the window from 8 to 30 lands at -11 to 11.
        SKMatrix front = SKMatrix.CreateTranslation(-19, Foot * Flat * .9f);
        site.Brush.On(front, () =>
        {
            Openings.Door(site, 0, 38, 58, m_door);
            Openings.Window(site, SKRect.Create(8, -120, 22, 26), m_door, flowers: true);
        });
        // A ruined mill gets a broken sail, turned first and then moved to x 72, just beside the
        // foot. A ruined tower with a lamp gets nothing more.
        if (site.State == BuildingState.Scaffold)
            Scaffolding(site.Brush);
        else if (!ruin)
            Top(site);
        else if (!m_lamp)
            site.Brush.On(SKMatrix.CreateRotationDegrees(-28).PostConcat(SKMatrix.CreateTranslation(Foot + 10, 10)), () => Sails.PaintBroken(site.Brush));
    });

    /// <summary>
    /// Uses only the scale and foot of the view, as a round body needs no turn. With scale .5 and
    /// foot (100, 200), the point (0, -208) lands at (100, 96).
    /// </summary>
    static SKMatrix Place(View view) => SKMatrix.CreateScaleTranslation(view.Scale, view.Scale, view.Foot.X, view.Foot.Y);

    /// <summary>
    /// The caller owns the path and disposes of it. The broken top starts 146 up at x -46, close to
    /// the sound wall, which is about 46.6 from the middle at that height.
    /// </summary>
    static SKPath Body(bool broken)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(-Foot, 0);
        if (broken)
        {
            path.LineTo(-Neck - 4, 44 - Height);
            path.LineTo(-Neck * .5f, 14 - Height);
            path.LineTo(-Neck * .1f, 50 - Height);
            path.LineTo(Neck * .4f, 22 - Height);
            path.LineTo(Neck + 2, 36 - Height);
        }
        else
        {
            path.LineTo(-Neck, -Height);
            path.LineTo(Neck, -Height);
        }
        path.LineTo(Foot, 0);
        // A curve of this kind reaches only halfway to its control point, so the front of the foot
        // bulges to 18.6 and not 37.2. That is where the door is marked.
        path.QuadTo(0, Foot * Flat * 2, -Foot, 0);
        path.Close();
        return path.Detach();
    }

    void Shaft(Site site, SKPath body, SKColor wall)
    {
        Brush brush = site.Brush;
        using (SKShader round = Round(Foot, wall.Lighter(.1f), wall.Lighter(.4f), wall, wall.Darker(.22f), wall.Darker(.42f)))
            brush.Fill(body, round);
        brush.Within(body, () =>
        {
            if (m_stripes is { } stripes && site.Finished)
                Stripes(brush, stripes);
            // One seeded row of numbers serves the patches and then the moss, so a building looks
            // the same each time. Another draw among the patches would move the moss of ruins.
            var random = new Random(site.Seed);
            for (int i = 0; i < 26; i++)
                brush.Box((random.NextSingle() - .5f) * Foot * 1.8f, -random.NextSingle() * Height, 12, 6, wall.Mix(Rgb(0xB9805A), .35f).WithAlpha(150), 2);
            // The stones follow the curve of the foot: at x -62 their top is at -14, at x -11
            // about 4. The mix makes them more violet towards the right, away from the light.
            for (float x = -Foot; x < Foot; x += 17)
                brush.Box(x, Foot * Flat * (1 - x * x / Foot / Foot) - 14, 15.5f, 16, Rgb(0xB5ABA3).Mix(Rgb(0x807890), (x + Foot) / Foot / 2), 4);
            if (site.State != BuildingState.Ruin)
                return;
            for (int i = 0; i < 12; i++)
                brush.Oval(-Foot + random.Next(20), -random.Next((int)(Height * .6f)), 8, 7, random.Next(2) == 0 ? Rgb(0x5B8F45) : Rgb(0x7CAE55));
            brush.Line(8, -90, 20, -70, Rgb(0x4A3B4A), 2.4f);
            brush.Line(20, -70, 12, -50, Rgb(0x4A3B4A), 2.4f);
        });
    }

    static void Stripes(Brush brush, SKColor colour)
    {
        for (int i = 0; i < 3; i++)
        {
            // The first stripe goes from -15.2 to -47.5, the second starts at about -78.5. Each is
            // as wide as the foot, and Shaft's clip to the body trims it to the slimmer wall.
            float from = -Height * (i / 3f + .08f), to = from - Height * .17f, bend = Foot * Flat * 1.6f;
            using var path = new SKPathBuilder();
            path.MoveTo(-Foot, from);
            path.QuadTo(0, from + bend, Foot, from);
            path.LineTo(Foot, to);
            path.QuadTo(0, to + bend, -Foot, to);
            path.Close();
            using SKPath stripe = path.Detach();
            using SKShader round = Round(Foot, colour.Lighter(.2f), colour, colour.Darker(.45f));
            brush.Fill(stripe, round);
        }
    }

    static void Scaffolding(Brush brush)
    {
        foreach (float up in (ReadOnlySpan<float>)[.38f, .74f])
        {
            // The hoops keep 16 off the sloping wall: at .38 of the height the wall is 54.4 from
            // the middle and the hoop 70.4.
            float y = -Height * up, radius = Foot + (Neck - Foot) * up + 16;
            brush.Hoop(0, y + 4, radius, radius * Flat, Rgb(0x9A6A38), 9);
            brush.Hoop(0, y, radius, radius * Flat, Rgb(0xDDA866), 8);
        }
        foreach (float side in (ReadOnlySpan<float>)[-1, -.45f, .45f, 1])
        {
            // The inner poles stand nearer to the viewer, so their feet are lower: about 26.8 at
            // .45 against 12 at the outer ones.
            float x = side * (Foot + 12), foot = Foot * Flat * (1 - side * side) + 12;
            brush.Line(x, foot, x - side * 12, -Height * .98f, Rgb(0x8A5A1C), 6.6f);
            brush.Line(x, foot, x - side * 12, -Height * .98f, Rgb(0xF2B13C), 4.4f);
        }
        for (int i = -2; i <= 2; i++)
            brush.Line(i * Neck * .48f, -Height, 0, -Height - 56, Rgb(0xEDBE78), 6);
        brush.Line(-Neck, -Height, Neck, -Height, Rgb(0xEDBE78), 7);
    }

    void Top(Site site)
    {
        if (!m_lamp)
        {
            Cap(site.Brush, -Height, Neck);
            return;
        }
        LampRoom(site.Brush);
        // The cap comes after the lamp room because its front edge hangs over the top of the
        // glass.
        Cap(site.Brush, -Height - 34, Neck * .8f);
    }

    static void LampRoom(Brush brush)
    {
        // The room is 58.8 wide. Taking the 3.4 of one bar off before dividing by 3 makes the
        // fourth bar end just at the right edge.
        const float width = Neck * 1.4f, high = 36;
        brush.Box(-Neck - 9, -Height - 2, Neck * 2 + 18, 9, Rgb(0x6B7488), 4);
        brush.Box(-width / 2, -Height - high, width, high, Rgb(0xFFF6B8), Rgb(0xFFC94A), 3);
        for (int i = 0; i < 4; i++)
            brush.Box(-width / 2 + i * (width - 3.4f) / 3, -Height - high, 3.4f, high, Rgb(0x4A5A78));
    }

    void Cap(Brush brush, float y, float neck)
    {
        float edge = neck + 11, top = y - 66;
        using var path = new SKPathBuilder();
        path.MoveTo(-edge, y + 4);
        path.QuadTo(-neck * .7f, y - 50, 0, top);
        path.QuadTo(neck * .7f, y - 50, edge, y + 4);
        path.QuadTo(0, y + neck * .62f, -edge, y + 4);
        path.Close();
        using SKPath cap = path.Detach();
        // The same shape, darker and 5 lower, goes first and shows as a rim below the cap.
        brush.On(SKMatrix.CreateTranslation(0, 5), () => brush.Fill(cap, m_cap.Darker(.45f)));
        using (SKShader round = Round(neck, m_cap, m_cap.Lighter(.4f), m_cap, m_cap.Darker(.4f)))
            brush.Fill(cap, round);
        brush.Within(cap, () =>
        {
            for (int i = 0; i < 5; i++)
                brush.Hoop(0, y - 48 + i * 14, neck * 1.3f, 18 + i * 2, m_cap.Darker(.3f).WithAlpha(150), 2.4f);
        });
        brush.Oval(0, top - 1, 6, 6, Rgb(0xFFD84A));
    }

    /// <summary>Colours across something round, lit from the left.</summary>
    static SKShader Round(float radius, params SKColor[] colours) =>
        SKShader.CreateLinearGradient(new(-radius, 0), new(radius, 0), colours, SKShaderTileMode.Clamp);
}
