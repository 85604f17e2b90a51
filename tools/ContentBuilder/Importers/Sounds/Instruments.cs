/*
 * Holds the recipes of sound that Note plays: partials as ratio, volume and fade, with an optional
 * click. Plucked strings come from Strings, which makes nine partials, each a little sharper than
 * its whole multiple: the ninth has ratio 9.146, not 9. For the harp the second has volume .39 and
 * fades in 1.97 seconds instead of 3.2.
 */
namespace Pebblewick.ContentBuilder.Sounds;

/// <summary>All instruments by the word that begins their line.</summary>
static class Instruments
{
    /// <summary>
    /// A fade of 0 goes only with a Release above 0, where Note holds the tone and ignores the
    /// fade; without Release such a partial would last no samples. A key must differ from
    /// Whoosh.Word, which SoundImporter checks before it looks here.
    /// </summary>
    static readonly Dictionary<string, Instrument> s_all = new()
    {
        ["marimba"] = new(new(1, 1, 1.1f), new(3.93f, .28f, .35f), new(9.6f, .08f, .12f)) { Click = new(900, .1f, .03f) },
        ["kalimba"] = new(new(1, 1, 2.2f), new(2, .08f, 1.2f), new(5.42f, .16f, .4f), new(8.9f, .04f, .2f)) { Click = new(2200, .05f, .02f) },
        ["bell"] = new(new(1, 1, 3.2f), new(2.76f, .3f, 1.6f), new(5.4f, .12f, .8f), new(8.93f, .04f, .35f)) { Click = new(5000, .03f, .015f) },
        ["celesta"] = new(new(1, 1, 2.6f), new(2, .14f, 1.6f), new(4, .16f, .9f), new(7.8f, .03f, .3f)) { Click = new(3500, .03f, .02f) },
        ["harp"] = Strings(3.2f, 1.35f, new(1800, .04f, .02f)),
        ["ukulele"] = Strings(1.5f, 1.1f, new(1400, .09f, .025f)),
        ["bass"] = new(new(1, 1, 2.4f), new(2, .4f, 1.4f), new(3, .14f, .8f), new(4, .05f, .5f)) { Attack = .008f, Click = new(500, .05f, .03f) },
        ["wood"] = new(new(1, 1, .16f), new(2.57f, .5f, .08f), new(4.3f, .22f, .05f)) { Attack = .0008f, Click = new(2600, .3f, .02f) },
        ["drum"] = new(new(1, 1, .5f), new(1.59f, .35f, .25f), new(2.3f, .15f, .15f)) { Attack = .001f, Click = new(800, .3f, .04f) },
        ["drop"] = new(new(1, 1, .22f), new(2, .06f, .1f)) { Attack = .004f },
        ["flute"] = new(new(1, 1, 0), new(2, .16f, 0), new(3, .05f, 0)) { Attack = .07f, Release = .16f, Vibrato = 9, Click = new(1800, .05f, .12f) },
        ["pad"] = new(new(1, 1, 0), new(2, .22f, 0), new(3, .1f, 0), new(4, .04f, 0)) { Attack = .7f, Release = 1.1f, Chorus = 9 },
        ["brass"] = new(new(1, 1, 0), new(2, .6f, 0), new(3, .36f, 0), new(4, .2f, 0), new(5, .1f, 0), new(6, .05f, 0)) { Attack = .03f, Release = .12f, Chorus = 6 },
    };

    public static IEnumerable<string> Names => s_all.Keys;

    /// <summary>
    /// Null for an unknown word; SoundImporter turns that into an error that lists Names.
    /// </summary>
    public static Instrument? Find(string name) => s_all.GetValueOrDefault(name);

    /// <summary>A plucked string: whole multiples, the higher the softer and shorter.</summary>
    static Instrument Strings(float fade, float softness, Click click) =>
        new([.. Enumerable.Range(1, 9).Select(n => new Partial(n * (1 + .0002f * n * n), MathF.Pow(n, -softness), fade / MathF.Pow(n, .7f)))]) { Click = click };
}
