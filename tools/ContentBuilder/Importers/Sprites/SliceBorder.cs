using Pebblewick.ContentBuilder.Recipes;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>Widths of the edges of a nine-slice, which keep their size when the rest is stretched.</summary>
readonly record struct SliceBorder(float Left, float Bottom, float Right, float Top)
{
    /// <summary>"slice 40" for all edges, "slice 40 30" for the sides and the rest, or all four.</summary>
    public static SliceBorder Read(Words words)
    {
        if (!words.Take("slice"))
            return default;
        float left = words.Number() ?? throw words.Error("\"slice\" needs a number.");
        float bottom = words.Number() ?? left;
        return new(left, bottom, words.Number() ?? left, words.Number() ?? bottom);
    }
}
