using Pebblewick.ContentBuilder.Recipes;
using Pebblewick.ContentBuilder.Sprites;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>What recipes of scenery name: colours and pictures.</summary>
sealed class Art(Import import)
{
    readonly Pictures m_pictures = new(import);

    public Palette Palette { get; } = new(import);

    /// <summary>The next word as a picture.</summary>
    public SKImage Picture(Words words) => m_pictures.Get(words.Text(), words);

    /// <summary>A picture that belongs to what the line asks for.</summary>
    public SKImage Picture(string name, Words words) => m_pictures.Get(name, words);

    /// <summary>The colour behind a word.</summary>
    public SKColor Colour(Words words, string word, uint otherwise) =>
        words.Take(word) ? Palette.Colour(words) : Colours.Rgb(otherwise);
}
