/*
 * Turns the words for parts of a house's body into actions that paint them. Read looks the word up
 * in s_all, and the reader found there takes its colours, pictures and numbers from the words at
 * once, then returns a closure that keeps them together with the form. Nothing is painted until
 * that closure is given a site, whose state and view decide what appears and where. Awning, clock,
 * sign and spire go through WhenFinished; the bell and the chimney look at the state themselves,
 * since they also show something before the house is finished.
 */
using System.Numerics;
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>What belongs to the body of a house, by the word that begins its line.</summary>
static class BuildingParts
{
    static readonly Dictionary<string, Func<Words, Art, Form, Action<Site>>> s_all = new()
    {
        ["awning"] = static (words, art, form) =>
        {
            SKColor[] stripes = [art.Palette.Colour(words), art.Palette.Colour(words)];
            return site => WhenFinished(site, () => Awning(site, form, stripes));
        },
        ["bell"] = static (words, art, form) =>
        {
            SKImage bell = art.Picture("bell", words);
            float up = words.Number() ?? form.Size.Z * .75f;
            return site => Bell(site, form, bell, up);
        },
        ["chimney"] = static (_, _, form) => site => Chimney(site, form),
        ["clock"] = static (words, art, form) =>
        {
            SKImage clock = art.Picture("twelve-o-clock", words);
            float up = words.Number() ?? form.Size.Z * .9f;
            return site => WhenFinished(site, () => Clock(site, form, clock, up));
        },
        ["sign"] = static (words, art, form) =>
        {
            SKImage trade = art.Picture(words);
            // The size is read before the height, so a single number is the size and the height
            // keeps its default. With walls of 100 and a roof of 50 that is 118 under a gable in
            // front and 115 otherwise.
            float size = words.Number() ?? 58;
            float up = words.Number() ?? form.Size.Z + form.Roof * (form.GableInFront ? .36f : .3f);
            return site => WhenFinished(site, () => Sign(site, form, trade, size, up));
        },
        ["spire"] = static (words, art, form) =>
        {
            SKColor colour = art.Palette.Colour(words);
            return site => WhenFinished(site, () => Spire(site, form, colour));
        },
    };

    /// <summary>Null when the word is none.</summary>
    public static Action<Site>? Read(string kind, Words words, Art art, Form form) =>
        s_all.TryGetValue(kind, out Func<Words, Art, Form, Action<Site>>? read) ? read(words, art, form) : null;

    /// <summary>
    /// The state is asked for at painting and not at reading, so one action can serve sites in
    /// different states.
    /// </summary>
    static void WhenFinished(Site site, Action paint)
    {
        if (site.Finished)
            paint();
    }

    /// <summary>
    /// The form's place is the middle of its ground, so half the depth leads to the front wall and
    /// distance goes on from there. The result is a point in the picture: sizes used with it need
    /// the view's scale.
    /// </summary>
    static SKPoint InFront(Site site, Form form, float up, float distance) => site.View.Point(form.At + new Vector3(0, form.Size.Y / 2 + distance, up));

    static void Awning(Site site, Form form, SKColor[] stripes)
    {
        const float outwards = 25, down = 12;
        Brush brush = site.Brush;
        float length = MathF.Sqrt(outwards * outwards + down * down), width = form.Size.X - 8, top = form.Size.Z / form.Floors * .87f;
        // A form 120 wide gives 112 / 14 = 8 stripes; one 40 wide would give 2 and gets 4, each 8
        // wide.
        int count = Math.Max(4, (int)(width / 14));
        float stripe = width / count;
        Vector3 from = form.At + new Vector3(4 - form.Size.X / 2, form.Size.Y / 2, top);
        // The shadow lies on the upright wall and comes first, so that the cloth covers its upper
        // part.
        site.Brush.On(site.View.Plane(from - new Vector3(0, 0, down + 12), Vector3.UnitX, -Vector3.UnitZ), () => brush.Box(2, 0, width - 4, 16, Rgb(0x2E2350, 70), 4));
        // The second axis is divided by its own length, about 27.7, so a stripe painted that long
        // ends exactly 25 out and 12 down.
        site.Brush.On(site.View.Plane(from, Vector3.UnitX, new Vector3(0, outwards, -down) / length), () =>
        {
            for (int i = 0; i < count; i++)
            {
                (SKColor colour, float x) = (stripes[i % 2], i * stripe);
                // The ovals come before their stripe, which hides the upper halves and leaves a
                // scalloped hem.
                brush.Oval(x + stripe / 2, length + 2, stripe / 2, 8, colour.Darker(.26f));
                brush.Oval(x + stripe / 2, length, stripe / 2, 7, colour.Darker(.08f));
                brush.Box(x, 0, stripe + .6f, length, colour.Lighter(.25f), colour);
            }
            brush.Box(0, 0, width, 3, Rgb(0xFFFFFF, 120));
        });
    }

    /// <summary>An arch in the front that is open to the wind. The bell comes back when the house is finished.</summary>
    static void Bell(Site site, Form form, SKImage bell, float up)
    {
        Brush brush = site.Brush;
        float width = Math.Min(40, form.Size.X * .56f), height = width * 1.35f;
        Vector3 corner = form.At + new Vector3(-width / 2, form.Size.Y / 2, up);
        // The plane hangs from the top of the arch with y downwards, so up is the height of the
        // arch's top and not of its sill.
        brush.On(site.View.Plane(corner, Vector3.UnitX, -Vector3.UnitZ), () =>
        {
            brush.Box(-4, -4, width + 8, height + 6, form.Wall.Darker(.3f), width / 2);
            brush.Box(0, 0, width, height, Rgb(0x4A3560), width / 2);
        });
        if (site.Finished)
        {
            SKPoint at = InFront(site, form, up - height * .9f, 0);
            brush.Picture(bell, at.X, at.Y, width * 1.05f * site.View.Scale);
        }
    }

    static void Chimney(Site site, Form form)
    {
        if (site.State == BuildingState.Scaffold)
            return;
        bool ruin = site.State == BuildingState.Ruin;
        int side = site.View.Side;
        // The foot lies within the height of the roof, so no gap shows under the chimney. With
        // walls of 100 and a roof of 50 it goes from 120 to 174, or only to 154 in a ruin, which
        // also lacks the cap.
        float ridge = form.Size.Z + form.Roof, foot = form.Size.Z + form.Roof * .4f, top = ridge + (ruin ? 4 : 24);
        Vector3 at = form.At + (form.GableInFront
            ? new Vector3(side * form.Size.X * .24f, -form.Size.Y * .2f, foot)
            : new Vector3(-side * form.Size.X * .24f, form.Size.Y * .12f, foot));
        Post.Paint(site.Brush, site.View, at, new(19, 19, top - foot), ruin ? Rgb(0xA08C84) : Rgb(0xE8A27C));
        if (!ruin)
            Post.Paint(site.Brush, site.View, at with { Z = top }, new(24, 24, 5), Rgb(0xC97B5C));
        site.Marks?.Add(("smoke", site.View.Point(at with { Z = top + 6 })));
    }

    static void Clock(Site site, Form form, SKImage clock, float up)
    {
        (SKPoint at, float scale) = (InFront(site, form, up, 2), site.View.Scale);
        site.Brush.Oval(at.X + 1, at.Y + 3, 24 * scale, 26 * scale, Rgb(0x8A5A38));
        site.Brush.Picture(clock, at.X, at.Y + 21 * scale, 48 * scale);
    }

    /// <summary>A round board that faces the player, with a picture of the trade.</summary>
    static void Sign(Site site, Form form, SKImage trade, float size, float up)
    {
        (Brush brush, SKPoint at) = (site.Brush, InFront(site, form, up, 12));
        // From here on size is in the picture's own measure. At scale 1 a size of 58 gives a rim
        // of radius 32.5 around a face of 27.3.
        size *= site.View.Scale;
        brush.Oval(at.X + 3, at.Y + 5, size * .56f, size * .56f, Rgb(0x2E2350, 80), 3);
        brush.Oval(at.X, at.Y, size * .56f, size * .56f, Rgb(0x8A4E22));
        brush.Oval(at.X, at.Y, size * .47f, size * .47f, Rgb(0xFFF3D6));
        brush.Oval(at.X - size * .1f, at.Y - size * .16f, size * .3f, size * .2f, Rgb(0xFFFFFF, 120));
        brush.Picture(trade, at.X, at.Y + size * .37f, size * .76f);
    }

    /// <summary>A pole with a golden ball on the top of a tower.</summary>
    static void Spire(Site site, Form form, SKColor colour)
    {
        SKPoint top = site.View.Point(form.At + new Vector3(0, 0, form.Size.Z + form.Roof));
        float height = 46 * site.View.Scale;
        site.Brush.Line(top.X, top.Y, top.X, top.Y - height, colour, 4);
        site.Brush.Oval(top.X, top.Y - height, 5, 5, Rgb(0xFFD84A));
        // Marks may be null, and then the place of the flag is not noted. It lies at 70% of the
        // pole, below the ball.
        site.Marks?.Add(("flag", new(top.X, top.Y - height * .7f)));
    }
}
