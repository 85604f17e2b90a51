/*
 * Reads a whoosh from a recipe line and adds it to a mix, as random noise sent through a band
 * filter that is retuned on the way.
 */
using Pebblewick.ContentBuilder.Recipes;

namespace Pebblewick.ContentBuilder.Sounds;

/// <summary>Air that moves: noise whose colour goes from one height to another while it swells and leaves.</summary>
readonly record struct Whoosh(float Start, float Length, float From, float To, float Sharpness, float Swell, float Volume)
{
    public const string Word = "whoosh";

    public static Whoosh Read(Words words)
    {
        float from = words.Number() ?? throw words.Error("A whoosh leads from one frequency to another: \"whoosh 400 1800\".");
        float to = words.Number() ?? from;
        return new(words.Number("at", 0), words.Number("length", .3f), from, to, words.Number("sharp", 1.2f), words.Number("swell", .4f), words.Number("volume", 1));
    }

    public void Play(Mix mix, Random random)
    {
        var filter = new Filter();
        int start = (int)(Start * mix.Rate), count = (int)(Length * mix.Rate);
        for (int i = 0; i < count; i++)
        {
            float part = (float)i / count;
            // Tunes the filter before its first sample, then at every 16th. The frequency moves by
            // equal ratios: from 400 to 1600 it is 800 halfway.
            if (i % 16 == 0)
                filter.Band(From * MathF.Pow(To / From, part), Sharpness, mix.Rate);
            // Climbs to 1 at Swell, then falls; squared below, half a level leaves a quarter. With
            // Swell 0 or 1 the branch that would divide by zero is not taken.
            float level = part < Swell ? part / Swell : (1 - part) / (1 - Swell);
            mix.Add(start + i, filter.Next(random.NextSingle() * 2 - 1) * level * level * Volume, 0);
        }
    }
}
