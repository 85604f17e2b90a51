/*
 * Reads a person from the words of a recipe and paints a body below the pictured head. The
 * constructor settles looks and size once; Stand can then place the same person repeatedly, as it
 * changes no field. Paint draws at a height of 100, which Stand scales.
 */
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Somebody of whom the pictures show only the head: with clothes, and with something in the hand.</summary>
sealed class Person
{
    readonly SKImage m_head;
    readonly SKImage? m_holds;
    readonly SKColor m_shirt, m_trousers, m_skin;
    readonly float m_size;
    readonly bool m_dress;

    /// <summary>
    /// The reads share one Words and follow each other, so their order belongs to the format of the
    /// recipe.
    /// </summary>
    public Person(Words words, Art art)
    {
        m_head = art.Picture(words);
        m_size = words.Number() ?? 100;
        m_shirt = art.Colour(words, "shirt", 0x2F7FC0);
        // The colour of a dress replaces that of the shirt, and the trousers are then not painted.
        m_dress = words.Take("dress");
        if (m_dress)
            m_shirt = art.Palette.Colour(words);
        m_trousers = art.Colour(words, "trousers", 0x3A4A78);
        m_skin = art.Colour(words, "hands", 0xF2C9A8);
        m_holds = words.Take("holds") ? art.Picture(words) : null;
    }

    public void Stand(Scene scene, float x, float y, float scale)
    {
        float size = m_size * scale;
        scene.Shadow(x, y, size * .75f, size * .2f);
        // A size of 150 at scale 1 enlarges the drawing by 1.5.
        scene.Stand(y, brush => brush.On(SKMatrix.CreateScaleTranslation(size / 100, size / 100, x, y), () => Paint(brush)));
    }

    /// <summary>A hundred pixels high.</summary>
    void Paint(Brush brush)
    {
        SKColor legs = m_dress ? m_skin : m_trousers;
        // Limbs come before the shirt, which hides where they join.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            brush.Box(side * 8.5f - 6.5f, -24, 13, 20, legs, legs.Darker(.3f), 4);
            brush.Box(side * 9.5f - 8, -8, 16, 8, Rgb(0x5A3A28), 5);
            brush.Line(side * 15, -45, side * 22, -27, m_shirt.Darker(side > 0 ? .22f : .04f), 9);
            brush.Oval(side * 22.5f, -24, 4.6f, 4.6f, m_skin);
        }
        float hem = m_dress ? 23 : 15.5f;
        using var path = new SKPathBuilder();
        path.MoveTo(-12, -52);
        path.QuadTo(-19, -40, -hem, -17);
        path.QuadTo(0, -12, hem, -17);
        path.QuadTo(19, -40, 12, -52);
        path.Close();
        using SKPath shirt = path.Detach();
        brush.Fill(shirt, m_shirt.Lighter(.24f), m_shirt.Darker(.2f), sideways: true);
        brush.Picture(m_head, 0, -46, 50);
        // Painted last and near the right hand, so it covers the hand.
        if (m_holds != null)
            brush.Picture(m_holds, 27, -14, 30);
    }
}
