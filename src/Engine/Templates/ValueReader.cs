/*
 * Turns attribute text into typed values, independent of the culture of the machine where it
 * parses numbers. Read picks a reader by type and treats enums separately; the readers for
 * vectors, rectangles and curve keys share Numbers, which splits at blanks and reports failure by
 * its count instead of throwing. Exactly, Number and Key turn such failures into the
 * FormatException built by Wrong.
 */
using System.Globalization;

namespace Pebblewick.Engine;

/// <summary>Reads the plain values of templates. What can't be read throws a <see cref="FormatException"/> that says what was wanted.</summary>
static class ValueReader
{
    static readonly Dictionary<Type, Func<string, object>> s_readers = new()
    {
        [typeof(string)] = static text => text,
        [typeof(bool)] = static text => text switch
        {
            "true" => true,
            "false" => false,
            _ => throw Wrong(text, "true or false"),
        },
        [typeof(float)] = static text => Exactly(text, 1)[0],
        [typeof(double)] = static text => Number<double>(text),
        [typeof(int)] = static text => Number<int>(text),
        [typeof(long)] = static text => Number<long>(text),
        [typeof(Vector2)] = static text => new Vector2(Exactly(text, 2)),
        [typeof(Vector3)] = static text => new Vector3(Exactly(text, 3)),
        [typeof(Vector4)] = static text => new Vector4(Exactly(text, 4)),
        [typeof(Rect)] = static text => Exactly(text, 4) is [var x, var y, var width, var height] ? new Rect(x, y, width, height) : default,
        [typeof(Color)] = static text => Color.Parse(text),
        [typeof(LayerMask)] = static text => LayerMask.Parse(text),
        [typeof(Curve)] = static text => new Curve([.. text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(Key)]),
    };

    public static object Read(Type type, string text)
    {
        // A nullable field is read like its plain type, so empty text doesn't mean null here.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (s_readers.TryGetValue(type, out var read))
            return read(text);
        if (!type.IsEnum)
            throw new FormatException($"Templates can't hold values of the kind {type.Name}.");
        // Enum.TryParse would also accept digits such as "7"; asking for a letter first allows
        // names only.
        return text.Length > 0 && char.IsLetter(text[0]) && Enum.TryParse(type, text, ignoreCase: true, out object? value)
            ? value
            : throw Wrong(text, $"one of {string.Join(", ", Enum.GetNames(type))}");
    }

    /// <summary>Reads numbers separated by blanks; -1 when there is anything else or there are too many.</summary>
    public static int Numbers(ReadOnlySpan<char> text, Span<float> to)
    {
        // Several blanks in a row give empty pieces, which are skipped. After -1 the buffer may
        // hold the numbers read so far, so callers must look at the count first.
        int count = 0;
        foreach (Range part in text.Split(' '))
        {
            ReadOnlySpan<char> number = text[part];
            if (number.IsWhiteSpace())
                continue;
            if (count == to.Length || !float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out to[count]))
                return -1;
            count++;
        }
        return count;
    }

    static float[] Exactly(string text, int count)
    {
        var numbers = new float[count];
        return Numbers(text, numbers) == count ? numbers : throw Wrong(text, count == 1 ? "a number" : $"{count} numbers");
    }

    /// <summary>
    /// NumberStyles.Float applies to whole numbers too: "1e3" reads as the int 1000, while "2.5" is
    /// refused.
    /// </summary>
    static T Number<T>(string text) where T : struct, INumber<T> =>
        T.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out T number) ? number : throw Wrong(text, $"a number of the kind {typeof(T).Name}");

    static CurveKey Key(string text)
    {
        Span<float> numbers = stackalloc float[4];
        // Three numbers are refused: the slopes come both or not at all.
        return Numbers(text, numbers) is 2 or 4
            ? new(numbers[0], numbers[1], numbers[2], numbers[3])
            : throw Wrong(text, "a time and a value, with two slopes or without");
    }

    static FormatException Wrong(string text, string wanted) => new($"\"{text}\" is not {wanted}.");
}
