using System.Globalization;

namespace Pebblewick.ContentBuilder.Sounds;

/// <summary>Notes as half tones: 69 is A4.</summary>
static class Pitch
{
    const string Tones = "C D EF G A B";

    public static float Frequency(float tone) => 440 * MathF.Pow(2, (tone - 69) / 12);

    /// <summary>"C4", "F#5", "Bb3"; null for anything else.</summary>
    public static int? Note(string word)
    {
        if (Tone(word, out int tone) is not { Length: > 0 } octave || !int.TryParse(octave, NumberStyles.None, CultureInfo.InvariantCulture, out int number))
            return null;
        return tone + 12 * (number + 1);
    }

    /// <summary>The tone with which a word begins, 0 for C, and what follows; null when it begins with none.</summary>
    public static string? Tone(string word, out int tone)
    {
        tone = word.Length == 0 || word[0] == ' ' ? -1 : Tones.IndexOf(word[0]);
        if (tone < 0)
            return null;
        int rest = 1;
        if (word.Length > 1 && word[1] is '#' or 'b')
        {
            tone += word[1] == '#' ? 1 : -1;
            rest = 2;
        }
        return word[rest..];
    }
}
