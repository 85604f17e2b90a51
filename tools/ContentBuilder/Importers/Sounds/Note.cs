/*
 * Plays one note into a Mix. The public Play goes through the partials of the instrument, gives
 * each one voice or two, and adds the click; the private Play makes the samples from a running
 * phase, Sway for the pitch and Envelope for the level. ByHand only ever delays, by up to 14
 * milliseconds, and sets the volume to between .82 and 1.12 of itself.
 */
namespace Pebblewick.ContentBuilder.Sounds;

/// <param name="Tone">In half tones.</param>
/// <param name="Bend">Half tones from which it slides to its tone.</param>
/// <param name="BendTime">Seconds that it takes.</param>
readonly record struct Note(Instrument Instrument, float Start, float Length, float Tone, float Volume, float Pan, float Bend, float BendTime)
{
    /// <summary>Below this part of its volume a partial is no longer heard.</summary>
    const float Silent = .0008f;

    const float MiddleC = 261.6f;

    /// <summary>The same a little earlier or later, softer or stronger, as a hand would play it.</summary>
    public Note ByHand(Random random) =>
        this with { Start = Start + random.NextSingle() * .014f, Volume = Volume * (.82f + random.NextSingle() * .3f) };

    public void Play(Mix mix, Random random)
    {
        float frequency = Pitch.Frequency(Tone);
        foreach (Partial partial in Instrument.Partials)
        {
            // Tones near or above half the rate would come back as false lower ones. At 24000 the
            // limit is 10800 Hz.
            if (frequency * partial.Ratio > mix.Rate * .45f)
                continue;
            if (Instrument.Chorus == 0)
            {
                Play(mix, partial, frequency, Volume * partial.Volume, Pan, random.NextSingle());
                continue;
            }
            // Half the distance up and half down: 9 cents make 4.5 each way, as 1200 cents are an
            // octave.
            float apart = MathF.Pow(2, Instrument.Chorus / 2400);
            Play(mix, partial, frequency * apart, Volume * partial.Volume * .6f, Math.Max(-1, Pan - .6f), random.NextSingle());
            Play(mix, partial, frequency / apart, Volume * partial.Volume * .6f, Math.Min(1, Pan + .6f), random.NextSingle());
        }
        if (Instrument.Click.Volume > 0)
            PlayClick(mix, random);
    }

    void Play(Mix mix, Partial partial, float frequency, float volume, float pan, float phase)
    {
        bool held = Instrument.Release > 0;
        // Two octaves above middle C the fade is half as long.
        float fade = partial.Fade * MathF.Sqrt(MiddleC / frequency);
        float keep = held ? 1 : MathF.Pow(.001f, 1 / (fade * mix.Rate));
        // Ringing instruments ignore Length. Their loop mostly ends by Silent, at about 1.03 of
        // the fade, before this count is reached.
        int start = (int)(Start * mix.Rate), count = (int)((held ? Length + Instrument.Release : fade * 1.1f) * mix.Rate);
        float ring = 1, step = frequency * partial.Ratio / mix.Rate;
        for (int i = 0; i < count && ring > Silent; i++)
        {
            float time = (float)i / mix.Rate;
            // Adding up the phase keeps the wave unbroken while the pitch moves; keeping it below
            // 1 saves precision in long notes.
            phase += step * Sway(time);
            phase -= MathF.Floor(phase);
            mix.Add(start + i, MathF.Sin(phase * MathF.Tau) * volume * ring * Envelope(time, held), pan);
            ring *= keep;
        }
    }

    float Sway(float time)
    {
        float tone = 0;
        // A BendTime of 0 never gets here, so nothing is divided by 0.
        if (time < BendTime)
            tone += Bend * (1 - time / BendTime);
        if (Instrument.Vibrato > 0)
            tone += Instrument.Vibrato / 100 * MathF.Sin(time * 5.2f * MathF.Tau) * Math.Min(1, time * 2);
        return tone == 0 ? 1 : MathF.Pow(2, tone / 12);
    }

    float Envelope(float time, bool held)
    {
        float level = Smooth(time / Instrument.Attack);
        // The release starts after Length and reaches 0 at Length + Release.
        return held ? level * Smooth((Length + Instrument.Release - time) / Instrument.Release) : level;
    }

    static float Smooth(float part)
    {
        part = Math.Clamp(part, 0, 1);
        return part * part * (3 - 2 * part);
    }

    void PlayClick(Mix mix, Random random)
    {
        Click click = Instrument.Click;
        var filter = new Filter();
        filter.Band(click.Frequency, 1, mix.Rate);
        int start = (int)(Start * mix.Rate), count = (int)(click.Fade * 1.5f * mix.Rate);
        for (int i = 0; i < count; i++)
        {
            float ring = MathF.Pow(.001f, i / (click.Fade * mix.Rate)) * Smooth(i / (.0015f * mix.Rate));
            mix.Add(start + i, filter.Next(random.NextSingle() * 2 - 1) * ring * click.Volume * Volume * 3, Pan);
        }
    }
}
