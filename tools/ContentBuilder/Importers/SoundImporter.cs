/*
 * Turns each recipe of a file into a stereo mix and writes it as WAV. The head gives the Score,
 * whose chords decide between looping music and a short sound; then each line adds its notes or
 * whoosh to the same Mix. Echo, loudness and trimming follow in that order. Recipes run in
 * parallel, each with its own Mix and Random, and an error in one is reported without stopping the
 * others.
 */
using Pebblewick.ContentBuilder.Recipes;
using Pebblewick.ContentBuilder.Sounds;

namespace Pebblewick.ContentBuilder;

/// <summary>Plays sound recipes into WAV files.</summary>
sealed class SoundImporter : Importer
{
    const int SoundRate = 32000, MusicRate = 24000;
    const float SoundLoudness = -18, MusicLoudness = -24;
    const float LongestSound = 6;
    const float RoomSeconds = .7f, HallSeconds = 1.8f;

    public override string Ending => ".sound";

    public override void Import(Import import) => Parallel.ForEach(RecipeReader.Read(import.File, import.Text), recipe =>
    {
        try
        {
            Mix mix = Play(recipe);
            // A recipe for all is played too, so its errors are still reported, but it gives no
            // file.
            if (!recipe.ForAll)
                import.Write($"{recipe.Name}.wav", WavFile.Write(mix));
        }
        catch (ContentException error)
        {
            import.Report(error);
        }
    });

    static Mix Play(Recipe recipe)
    {
        Words head = recipe.Head;
        List<Chord> chords = [];
        if (head.Take("chords"))
            chords = [.. head.Several(word => word == "|" || Chord.Read(word) != null).Where(word => word != "|").Select(word => Chord.Read(word)!)];
        // A step is half a beat: tempo 90 gives 30 / 90 = .333 seconds, so four chords in bars of
        // 8 last 10.67 seconds.
        var score = new Score(head.Take("tempo") ? 30 / (head.Number() ?? 90) : head.Number("step", .09f), (int)head.Number("bar", 8), chords);
        float loudness = head.Number("louder", 0), room = head.Number("room", .12f);
        head.End();
        if (recipe is { ForAll: false, Lines: [] })
            throw head.Error($"\"{recipe.Name}\" plays nothing.");

        // The same each time, so that an unchanged recipe gives an unchanged file.
        var random = new Random(1);
        var mix = new Mix(score.Music ? MusicRate : SoundRate, score.Music ? score.Seconds : LongestSound, score.Music);
        foreach (Words line in recipe.Lines)
            Play(line, score, mix, random);
        Room.Add(mix, room, score.Music ? HallSeconds : RoomSeconds);
        // After the echo, which adds to the level, and before trimming, whose limit is meant for
        // the final level. Music keeps its full length, or the loop would lose its beat.
        Loudness.Set(mix, (score.Music ? MusicLoudness : SoundLoudness) + loudness);
        if (!score.Music)
            mix.Trim(quiet: .001f, fade: .02f);
        return mix;
    }

    static void Play(Words line, Score score, Mix mix, Random random)
    {
        string word = line.Text();
        if (word == Whoosh.Word)
        {
            var whoosh = Whoosh.Read(line);
            line.End();
            whoosh.Play(mix, random);
            return;
        }
        Instrument instrument = Instruments.Find(word)
            ?? throw line.Error($"\"{word}\" is no instrument. There are: {string.Join(", ", Instruments.Names)}, {Whoosh.Word}.");
        // Read returns a finished list, so all words are taken before End.
        IEnumerable<Note> notes = score.Read(instrument, line);
        line.End();
        foreach (Note note in notes)
            (score.Music ? note.ByHand(random) : note).Play(mix, random);
    }
}
