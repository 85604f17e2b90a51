/*
 * Reads two stripe colours, two wares, a place and a turn from words, then paints the stall from
 * back to front. Cast and Paint both go through Turned, so that shadow and stall stand in the same
 * place. Paint sets the back poles, the counter, the wares, the front poles and at last the cloth,
 * each over what lies behind it. The state decides which wares, poles and cloth are left.
 */
using System.Numerics;
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A market stall: a counter with wares below a striped cloth.</summary>
sealed class Stall
{
    const float Width = 108, Depth = 48, Counter = 40;

    static readonly SKColor s_wood = Rgb(0xE0AC6C);

    readonly SKColor[] m_stripes;
    readonly SKImage[] m_wares;
    readonly SKPoint m_at;
    readonly float m_turn;

    public Stall(Words words, Art art)
    {
        m_stripes = [art.Palette.Colour(words), art.Palette.Colour(words)];
        m_wares = [art.Picture(words), art.Picture(words)];
        // A number that is missing after the word counts as 0, and without the word the stall
        // stands on the foot of the view.
        m_at = words.Take("at") ? new(words.Number() ?? 0, words.Number() ?? 0) : default;
        m_turn = words.Number("turn", 18);
    }

    /// <summary>
    /// The offset grows with the scale: (40, 10) at scale .5 moves the stall by (20, 5). The
    /// stall's own turn replaces that of the view.
    /// </summary>
    View Turned(View place) => new(place.Foot + new SKPoint(m_at.X * place.Scale, m_at.Y * place.Scale), m_turn, place.Scale);

    public void Cast(Scene scene, View view) => BodyShadow.Cast(scene, Turned(view), new(new(Width, 64, 96), 0));

    public void Paint(Site site)
    {
        (Brush brush, View view) = (site.Brush, Turned(site.View));
        bool ruin = site.State == BuildingState.Ruin;
        SKColor wood = ruin ? Rgb(0x9A8472) : s_wood;
        Poles(-26, 104);
        Post.Paint(brush, view, default, new(Width, Depth, Counter), wood);
        // The plane starts at the lower left corner of the front with y pointing down, so the
        // counter lies between y -40 and 0.
        brush.On(view.Plane(new(-Width / 2, Depth / 2, 0), Vector3.UnitX, -Vector3.UnitZ), () =>
        {
            for (int i = 0; i < 6; i++)
                brush.Box(i * 18, -Counter, 2, Counter, wood.Darker(.3f));
            if (site.Finished)
                brush.Box(8, -30, 92, 14, m_stripes[0], 4);
        });
        if (site.Finished)
            Wares(brush, view);
        Poles(28, 88);
        if (site.State != BuildingState.Scaffold)
            Cloth(brush, view, ruin);

        void Poles(float forward, float height)
        {
            Post.Paint(brush, view, new(-50, forward, 0), new(6, 6, height), wood.Darker(.1f));
            // In a ruin the right poles break off at .7 of their height, the back one at 72.8
            // instead of 104.
            Post.Paint(brush, view, new(50, forward, 0), new(6, 6, ruin ? height * .7f : height), wood.Darker(.1f));
        }
    }

    void Wares(Brush brush, View view)
    {
        foreach ((SKImage ware, float across) in (ReadOnlySpan<(SKImage, float)>)[(m_wares[0], -36), (m_wares[0], -18), (m_wares[1], 14), (m_wares[1], 32)])
        {
            // The back row comes first so that the front one covers it. The shift by forward * .3
            // moves the rows 6 apart sideways.
            foreach (float forward in (ReadOnlySpan<float>)[-8, 12])
            {
                SKPoint at = view.Point(across + forward * .3f, forward, Counter + 1);
                brush.Picture(ware, at.X, at.Y + 5, 30 * view.Scale);
            }
        }
    }

    void Cloth(Brush brush, View view, bool torn)
    {
        const int count = 8;
        const float width = 124f / count, forward = 78, down = 22;
        float length = MathF.Sqrt(forward * forward + down * down);
        // Dividing by the length, about 81, makes the direction a unit vector, so distances on the
        // cloth match those in space. It falls from height 112 to 90.
        brush.On(view.Plane(new(-62, -38, 112), Vector3.UnitX, new Vector3(0, forward, -down) / length), () =>
        {
            for (int i = 0; i < count; i++)
            {
                // Three of eight stripes have outlived the storm.
                if (torn && i is not (0 or 1 or 3))
                    continue;
                SKColor colour = torn ? m_stripes[i % 2].Mix(Rgb(0x8C7C76), .6f) : m_stripes[i % 2];
                // Torn stripes get shorter to the right: .9, .78 and .54 of the length for 0, 1
                // and 3.
                float end = torn ? length * (.9f - i * .12f) : length;
                // The box painted last covers the upper halves of both ovals, so only a round hem
                // hangs out below.
                brush.Oval(i * width + width / 2, end + 3, width / 2, 9, colour.Darker(.25f));
                brush.Oval(i * width + width / 2, end, width / 2, 8, colour.Darker(.06f));
                brush.Box(i * width, 0, width + .6f, end, colour.Lighter(.3f), colour);
            }
            if (!torn)
                brush.Box(0, 0, width * count, 4, Rgb(0xFFFFFF, 150));
        });
    }
}
