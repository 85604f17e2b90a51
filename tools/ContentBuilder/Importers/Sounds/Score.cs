using System.Globalization;
using Pebblewick.ContentBuilder.Recipes;

namespace Pebblewick.ContentBuilder.Sounds;

/// <summary>The time and the harmony in which the lines of a recipe play.</summary>
/// <param name="Step">Seconds from one note to the next: an eighth in music.</param>
/// <param name="BarSteps">How many of them a bar has.</param>
/// <param name="Chords">One for each bar of music; none in a short sound.</param>
sealed record Score(float Step, int BarSteps, IReadOnlyList<Chord> Chords)
{
    public bool Music => Chords.Count > 0;

    public float Seconds => Chords.Count * BarSteps * Step;

    /// <summary>
    /// Reads the notes of an instrument. "C5" is a note, "3" the third of the chord's notes, "r" its root; "+" joins notes, "-" holds
    /// on, "." is silent. In music they repeat over the bars of the line.
    /// </summary>
    public IEnumerable<Note> Read(Instrument instrument, Words words)
    {
        List<string> steps = words.Several(IsStep);
        steps.RemoveAll(step => step == "|");
        if (steps.Count == 0)
            throw words.Error("Notes are missing.");
        float step = words.Number("step", Step), volume = words.Number("volume", 1), pan = words.Number("pan", 0);
        float start = words.Number("at", 0), strum = words.Number("strum", 0), bend = 0, bendTime = .06f;
        int lowest = words.Take("from") ? Pitch.Note(words.Text()) ?? throw words.Error("\"from\" needs a note.") : 48;
        if (words.Take("bend"))
            (bend, bendTime) = (words.Number() ?? 0, words.Number() ?? bendTime);
        int first = 0, count = steps.Count;
        if (Music)
        {
            (float from, float to) = words.Take("bars") ? (words.Number() ?? 1, words.Number() ?? Chords.Count) : (1, Chords.Count);
            first = ((int)from - 1) * BarSteps;
            count = Math.Min((int)to, Chords.Count) * BarSteps - first;
        }
        List<Note> notes = [];
        for (int i = 0; i < count; i++)
        {
            string word = steps[i % steps.Count];
            if (word is "." or "-")
                continue;
            int length = 1;
            while (i + length < count && steps[(i + length) % steps.Count] == "-")
                length++;
            string[] together = word.Split('+');
            for (int n = 0; n < together.Length; n++)
            {
                float at = start + (first + i) * step + n * strum;
                notes.Add(new(instrument, at, length * step, Tone(together[n], first + i, lowest, words), volume, pan, bend, bendTime));
            }
        }
        return notes;
    }

    static bool IsStep(string word) =>
        word is "|" or "." or "-" || word.Split('+').All(note => note == "r" || Number(note) != null || Pitch.Note(note) != null);

    static int? Number(string word) => int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out int number) && number > 0 ? number : null;

    float Tone(string word, int step, int lowest, Words words)
    {
        if (Pitch.Note(word) is { } note)
            return note;
        if (!Music)
            throw words.Error($"\"{word}\" counts in a chord, but there are no chords.");
        Chord chord = Chords[step / BarSteps];
        return Number(word) is { } number ? chord.NoteFrom(lowest, number) : chord.RootFrom(lowest);
    }
}
