namespace Pebblewick.ContentBuilder.Sounds;

/// <summary>The harmony of a bar.</summary>
sealed record Chord(int Root, int[] Tones)
{
    static readonly Dictionary<string, int[]> s_kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["7"] = [0, 4, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["m7"] = [0, 3, 7, 10],
        ["6"] = [0, 4, 7, 9],
        ["9"] = [0, 2, 4, 7],
        ["sus"] = [0, 5, 7],
    };

    /// <summary>"C", "Am7", "Fmaj7"; "9" adds the ninth. Null for anything else.</summary>
    public static Chord? Read(string word) =>
        Pitch.Tone(word, out int root) is { } kind && s_kinds.TryGetValue(kind, out int[]? tones) ? new(root, tones) : null;

    /// <summary>The root next above a note.</summary>
    public int RootFrom(int lowest) => lowest + (Root - lowest % 12 + 12) % 12;

    /// <summary>The chord's notes above a note, counted from 1. So chords follow each other in small steps.</summary>
    public int NoteFrom(int lowest, int number)
    {
        int note = lowest - 1;
        while (number > 0)
        {
            note++;
            if (Tones.Contains(((note - Root) % 12 + 12) % 12))
                number--;
        }
        return note;
    }
}
