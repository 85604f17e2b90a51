/*
 * Parses the short text form of a rectangle's place and writes the result onto a RectTransform.
 * TryParse splits off the anchor word, lets ValueReader.Numbers read the rest, and builds the
 * value either from the anchor table or, for "fill", from four edge distances. Apply then turns
 * the pivot-free offset into the position that the chosen pivot needs.
 */
using System.Diagnostics.CodeAnalysis;

namespace Pebblewick.Engine;

/// <summary>
/// The place of a rectangle as templates write it: "top 0 20 300 80". The offset leads from a point of the parent to the same
/// point of the rectangle, whatever its pivot.
/// </summary>
readonly record struct RectPlace(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Offset, Vector2 SizeDelta)
{
    static readonly Dictionary<string, (Vector2 Min, Vector2 Max)> s_anchors = new()
    {
        ["center"] = (new(.5f, .5f), new(.5f, .5f)),
        ["top"] = (new(.5f, 1), new(.5f, 1)),
        ["bottom"] = (new(.5f, 0), new(.5f, 0)),
        ["left"] = (new(0, .5f), new(0, .5f)),
        ["right"] = (new(1, .5f), new(1, .5f)),
        ["top-left"] = (new(0, 1), new(0, 1)),
        ["top-right"] = (new(1, 1), new(1, 1)),
        ["bottom-left"] = (new(0, 0), new(0, 0)),
        ["bottom-right"] = (new(1, 0), new(1, 0)),
        ["top-fill"] = (new(0, 1), new(1, 1)),
        ["bottom-fill"] = (new(0, 0), new(1, 0)),
        ["left-fill"] = (new(0, 0), new(0, 1)),
        ["right-fill"] = (new(1, 0), new(1, 1)),
    };

    public static readonly RectPlace Fill = new(Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.Zero);

    public static bool TryParse(string text, [NotNullWhen(true)] out RectPlace? place)
    {
        place = null;
        int blank = text.IndexOf(' ');
        string anchor = blank < 0 ? text : text[..blank];
        Span<float> numbers = stackalloc float[4];
        int count = blank < 0 ? 0 : ValueReader.Numbers(text.AsSpan(blank), numbers);
        if (anchor == "fill" && count is 0 or 4)
        {
            (float left, float top, float right, float bottom) = (numbers[0], numbers[1], numbers[2], numbers[3]);
            // The edges are insets: "fill 10 20 30 40" gives a SizeDelta of (-40, -60) and an
            // Offset of (-10, 10). With no numbers the buffer is counted on to be zero, which
            // leaves plain Fill.
            place = Fill with { Offset = new Vector2(left - right, bottom - top) / 2, SizeDelta = new(-left - right, -top - bottom) };
        }
        else if (s_anchors.TryGetValue(anchor, out var at) && count == 4)
            place = new(at.Min, at.Max, new(numbers[0], numbers[1]), new(numbers[2], numbers[3]));
        return place != null;
    }

    public void Apply(RectTransform rect, Vector2 pivot)
    {
        rect.Pivot = pivot;
        rect.AnchorMin = AnchorMin;
        rect.AnchorMax = AnchorMax;
        rect.SizeDelta = SizeDelta;
        // Moves the offset from the anchor's point of the rectangle to its pivot. For "top 0 20
        // 300 80" and a centred pivot, (0, 20) + (300, 80) * (0, -.5) gives (0, -20).
        rect.AnchoredPosition = Offset + SizeDelta * (pivot - (AnchorMin + AnchorMax) / 2);
    }
}
