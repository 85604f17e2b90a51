/*
 * Filters a sound sample by sample. Band, HighPass and HighShelf work out the factors and Set
 * stores them; Next then needs the samples in order, because two sums carry over from one to the
 * next. As a struct it takes that memory along when copied, so each channel needs its own and Next
 * must be called on a variable that can change.
 */
namespace Pebblewick.ContentBuilder.Sounds;

/// <summary>A filter of the second order: two poles and two zeros.</summary>
struct Filter
{
    float m_b0, m_b1, m_b2, m_a1, m_a2;
    float m_s1, m_s2;

    /// <summary>Lets a band pass; its width is the frequency by <paramref name="sharpness"/>.</summary>
    public void Band(float frequency, float sharpness, int rate)
    {
        (float sin, float cos) = MathF.SinCos(MathF.Tau * Math.Min(frequency, rate * .45f) / rate);
        float alpha = sin / (2 * sharpness);
        // Only the factors change, so the band can be moved while a sound runs. A new Filter gives
        // silence until they are set.
        Set(alpha, 0, -alpha, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public static Filter HighPass(float frequency, float sharpness, int rate)
    {
        (float sin, float cos) = MathF.SinCos(MathF.Tau * frequency / rate);
        float alpha = sin / (2 * sharpness);
        var filter = new Filter();
        filter.Set((1 + cos) / 2, -1 - cos, (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
        return filter;
    }

    /// <summary>Raises all above a frequency by decibels.</summary>
    public static Filter HighShelf(float frequency, float decibels, int rate)
    {
        (float sin, float cos) = MathF.SinCos(MathF.Tau * frequency / rate);
        // The root of the gain in amplitude: 4 decibels give a = 1.259, and high tones grow by a *
        // a = 1.585.
        float a = MathF.Pow(10, decibels / 40), alpha = sin / MathF.Sqrt(2), root = 2 * MathF.Sqrt(a) * alpha;
        var filter = new Filter();
        filter.Set(
            a * (a + 1 + (a - 1) * cos + root), -2 * a * (a - 1 + (a + 1) * cos), a * (a + 1 + (a - 1) * cos - root),
            a + 1 - (a - 1) * cos + root, 2 * (a - 1 - (a + 1) * cos), a + 1 - (a - 1) * cos - root);
        return filter;
    }

    void Set(float b0, float b1, float b2, float a0, float a1, float a2) =>
        (m_b0, m_b1, m_b2, m_a1, m_a2) = (b0 / a0, b1 / a0, b2 / a0, a1 / a0, a2 / a0);

    public float Next(float value)
    {
        // The result must come first, as both sums feed it back; m_s1 must take the old m_s2
        // before that is replaced.
        float result = m_b0 * value + m_s1;
        m_s1 = m_b1 * value - m_a1 * result + m_s2;
        m_s2 = m_b2 * value - m_a2 * result;
        return result;
    }
}
