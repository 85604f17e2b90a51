namespace Pebblewick.ContentBuilder;

/// <summary>Turns one kind of source file into files of a bundle.</summary>
public abstract class Importer
{
    /// <summary>The ending of the files that it takes, with the dot.</summary>
    public abstract string Ending { get; }

    /// <summary>Raise it when the same source gives another result; everything of this kind is then made again.</summary>
    public virtual int Version => 1;

    /// <summary>Runs beside other imports. Throws a <see cref="ContentException"/> for what the author must mend.</summary>
    public abstract void Import(Import import);
}

/// <summary>A mistake in the content, told as "file(line): what".</summary>
public sealed class ContentException(string file, int line, string message) : Exception($"{file}({line}): {message}");
