using System.Text.RegularExpressions;

namespace Pebblewick.ContentBuilder;

/// <summary>A mistake in the content, told as "file(line): what".</summary>
public sealed partial class ContentException(string file, int line, string what) : Exception($"{file}({line}): {what}")
{
    /// <summary>From the root of the project.</summary>
    public string File => file;

    public int Line => line;

    public string What => what;

    /// <summary>Takes over a mistake that the engine found.</summary>
    internal static ContentException Of(InvalidDataException mistake) =>
        Told().Match(mistake.Message) is { Success: true, Groups: var parts }
            ? new(parts[1].Value, int.Parse(parts[2].ValueSpan), parts[3].Value)
            : new("content", 1, mistake.Message);

    [GeneratedRegex(@"^(.+?)\((\d+)\): (.*)$", RegexOptions.Singleline)]
    private static partial Regex Told();
}
