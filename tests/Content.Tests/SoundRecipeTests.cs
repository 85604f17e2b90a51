/*
 * Renders .sound recipes to WAV and judges the samples by pitch, loudness and, for music, how well
 * the end joins the beginning. Play does the writing, building and unpacking, and expects the
 * recipe to be called "tone"; the mistakes test writes the file itself, since nothing is built
 * there.
 */
namespace Pebblewick.Tests;

public sealed class SoundRecipeTests : IDisposable
{
    /// <summary>
    /// Bytes before the samples in a plain WAV file. The sample rate lies within them, at byte 24.
    /// </summary>
    const int Header = 44;

    readonly Checkout m_checkout = new();

    public void Dispose() => m_checkout.Dispose();

    /// <summary>The samples of a sound, those of a piece of music left and right in turn.</summary>
    (int Rate, short[] Samples) Play(string recipe)
    {
        m_checkout.Write("content/audio/sounds/Things.sound", recipe);
        m_checkout.Build();
        byte[] wav = m_checkout.Bundle("audio/sounds").Read("tone.wav")!.Value.ToArray();
        var samples = new short[(wav.Length - Header) / 2];
        // Copies raw bytes into 16-bit samples, hence the count of two bytes for each.
        Buffer.BlockCopy(wav, Header, samples, 0, samples.Length * 2);
        return (BitConverter.ToInt32(wav, 24), samples);
    }

    [Theory]
    [InlineData("A4", 440)]
    [InlineData("Eb5", 622)]
    public void A_note_has_its_tone(string note, int frequency)
    {
        (int rate, short[] samples) = Play($"tone room 0: drop {note}");
        // Counts how often the wave rises through zero in a tenth of a second, once for each
        // period. A4 should give 44 and Eb5 62, and one more or less is allowed because the window
        // may cut a period.
        int count = rate / 10, rises = Enumerable.Range(1, count).Count(i => samples[i - 1] < 0 && samples[i] >= 0);
        Assert.InRange(rises, frequency / 10 - 1, frequency / 10 + 1);
    }

    [Theory]
    [InlineData("tone: wood C6 volume .01")]
    [InlineData("tone: brass C3+E3+G3+C4+E4 - - - step .3 volume 9")]
    public void Sounds_are_equally_loud_and_never_cut_off(string recipe)
    {
        short[] samples = Play(recipe).Samples;
        // One recipe asks for volume .01 and one for 9, yet both peaks must lie between about 3277
        // and 29490. The cast comes before Abs because the lowest short has no positive
        // counterpart and would throw.
        Assert.InRange(samples.Max(sample => Math.Abs((int)sample)), short.MaxValue * .1, short.MaxValue * .9);
    }

    [Fact]
    public void Music_ends_where_it_begins()
    {
        (int rate, short[] samples) = Play("tone tempo 120 chords C Am F G\n    pad 1+2+3 - - - - - - -\n    harp r 1 2 3 4 3 2 1");
        // Four chords of eight steps, each step half a beat. At tempo 120 that is a quarter of a
        // second, so 8 seconds in all. Length is halved because left and right alternate.
        Assert.Equal(4 * 8 * rate / 4, samples.Length / 2);
        int step = Enumerable.Range(2, samples.Length - 2).Max(i => Math.Abs(samples[i] - samples[i - 2]));
        // The leap from the last left sample (^2) back to the first may be no greater than the
        // largest leap between neighbours within the piece, so the loop makes no click.
        Assert.InRange(Math.Abs(samples[0] - samples[^2]), 0, step);
        Assert.True(Enumerable.Range(0, rate / 10).Any(i => Math.Abs((int)samples[i * 2]) > 300), "The beginning has lost what rings on from the end.");
    }

    [Theory]
    [InlineData("tone: guitar C4", 1, "\"guitar\" is no instrument.")]
    [InlineData("tone: harp", 1, "Notes are missing.")]
    [InlineData("all room .2\ntone", 2, "\"tone\" plays nothing.")]
    [InlineData("tone\n  harp 1 3", 2, "there are no chords.")]
    [InlineData("tone: harp C4 loud 3", 1, "\"loud\" is not known here.")]
    public void A_mistake_is_told_with_its_line(string recipe, int line, string what)
    {
        m_checkout.Write("content/audio/sounds/Things.sound", recipe);
        string mistake = Assert.Single(m_checkout.Mistakes());
        Assert.StartsWith($"content/audio/sounds/Things.sound({line}): ", mistake);
        Assert.Contains(what, mistake);
    }
}
