namespace Pebblewick.ContentBuilder.Sounds;

/// <summary>A sine in the sound of an instrument.</summary>
/// <param name="Ratio">To the frequency of the note.</param>
/// <param name="Fade">Seconds until only a thousandth is left, for middle C; higher notes are shorter.</param>
readonly record struct Partial(float Ratio, float Volume, float Fade);

/// <summary>The noise with which a note begins: a mallet, a finger, breath.</summary>
readonly record struct Click(float Frequency, float Volume, float Fade);

/// <summary>How a note sounds.</summary>
sealed record Instrument(params Partial[] Partials)
{
    public float Attack { get; init; } = .002f;

    /// <summary>Seconds that it takes to end a held note; 0 for instruments that ring out by themselves.</summary>
    public float Release { get; init; }

    public Click Click { get; init; }

    /// <summary>Cents by which the tone sways.</summary>
    public float Vibrato { get; init; }

    /// <summary>Cents between its two voices, which stand left and right; 0 for a single one.</summary>
    public float Chorus { get; init; }
}
