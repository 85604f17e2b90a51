/*
 * Reads a tree from its words and stands it in a scene as often as it is asked to. The constructor
 * takes the words in a fixed order: season, size, whatever the picture needs, then "apples". Stand
 * leaves the picture and its shadow to Standing, and hands Bear over as a brush action for the
 * fruit or blossoms.
 */
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A round tree in the colours of a season, with what it bears.</summary>
sealed class Tree
{
    /// <summary>Each turns the green of the picture into another colour and leaves the trunk brown.</summary>
    static readonly Dictionary<string, float[]?> s_seasons = new()
    {
        ["summer"] = null,
        ["sunny"] = [1, 0, 0, 0, 0, 0, .95f, 0, 0, 0, 0, 0, .63f, 0, 0, 0, 0, 0, 1, 0],
        ["young"] = [.9f, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, .78f, 0, 0, 0, 0, 0, 1, 0],
        ["blossom"] = [.1f, 1.05f, .05f, 0, .13f, .55f, .38f, 0, 0, .13f, .3f, .5f, .2f, 0, .17f, 0, 0, 0, 1, 0],
        ["golden"] = [.1f, 1.15f, 0, 0, .1f, .05f, .96f, 0, 0, .02f, 0, .16f, .16f, 0, 0, 0, 0, 0, 1, 0],
        ["orange"] = [.15f, 1.2f, 0, 0, .08f, .05f, .72f, 0, 0, -.02f, 0, .12f, .2f, 0, 0, 0, 0, 0, 1, 0],
        ["red"] = [.2f, 1.05f, 0, 0, .1f, .05f, .46f, 0, 0, -.01f, 0, .16f, .24f, 0, .04f, 0, 0, 0, 1, 0],
    };

    readonly SKImage m_picture;
    readonly SKColorFilter? m_season;
    readonly float m_size;
    readonly bool m_blossoms, m_apples;

    public Tree(Words words, Art art)
    {
        string season = words.Text();
        if (!s_seasons.TryGetValue(season, out float[]? colours))
            throw words.Error($"A tree is one of: {string.Join(", ", s_seasons.Keys)}.");
        // The 20 numbers are four rows of five, for red, green, blue and alpha. "sunny" keeps red,
        // takes .95 of green and .63 of blue. Summer has no filter, so the picture keeps its own
        // colours.
        m_season = colours == null ? null : SKColorFilter.CreateColorMatrix(colours);
        m_size = words.Number() ?? 165;
        m_picture = art.Picture("deciduous-tree", words);
        m_apples = words.Take("apples");
        m_blossoms = season == "blossom";
    }

    public void Stand(Scene scene, float x, float y, float scale)
    {
        float size = m_size * scale;
        Standing.Stand(scene, m_picture, x, y, size, colours: m_season);
        if (m_apples || m_blossoms)
            scene.Stand(y + .1f, brush => Bear(brush, x, y, size));
    }

    void Bear(Brush brush, float x, float y, float size)
    {
        // A fixed seed made afresh here gives the same pattern at every painting. Apples come
        // first, so a blossom tree with "apples" bears only apples.
        var random = new Random(m_apples ? 9 : 16);
        for (int i = m_apples ? 9 : 16; i > 0; i--)
        {
            // With size 165 they lie up to 36.3 beside x and from 75.9 to 125.4 above y, within
            // the crown.
            float left = x + (random.NextSingle() - .5f) * size * .44f, up = y - size * (.46f + random.NextSingle() * .3f);
            float radius = size * (m_apples ? .03f : .018f);
            if (!m_apples)
            {
                brush.Oval(left, up, radius, radius * .9f, Rgb(0xFFFFFF, 200));
                continue;
            }
            // The order matters: the red covers most of the dark disc and leaves a rim at the
            // lower right.
            brush.Oval(left + 1, up + 2, radius, radius, Rgb(0x8E1F2A));
            brush.Oval(left, up, radius, radius, Rgb(0xF2453F));
            brush.Oval(left - 1.4f, up - 1.6f, radius * .35f, radius * .35f, Rgb(0xFFD9CF));
        }
    }
}
