namespace Pebblewick.ContentBuilder;

/// <summary>A mistake in the content, told as "file(line): what".</summary>
public sealed class ContentException(string file, int line, string what) : Exception($"{file}({line}): {what}")
{
    /// <summary>From the root of the project.</summary>
    public string File => file;

    public int Line => line;

    public string What => what;
}
