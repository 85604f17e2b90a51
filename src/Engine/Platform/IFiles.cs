namespace Pebblewick.Engine;

/// <summary>
/// One folder of files. Names are relative, with "/" between parts; a name that leaves the folder throws an
/// <see cref="ArgumentException"/>. <see cref="SafeFile"/> builds whole-or-nothing writes on these few steps.
/// </summary>
public interface IFiles
{
    bool Exists(string name);

    /// <summary>The whole file; throws a <see cref="FileNotFoundException"/> when there is none.</summary>
    byte[] Read(string name);

    /// <summary>A seekable stream over the file, which may be deleted meanwhile; throws a <see cref="FileNotFoundException"/> when there is none.</summary>
    Stream Open(string name);

    /// <summary>Writes the file and flushes it to the disk. A crash in between leaves a part of it.</summary>
    void Write(string name, ReadOnlySpan<byte> bytes);

    /// <summary>Adds to the end of a file, which may not be there yet. It reaches the disk at some time.</summary>
    void Append(string name, ReadOnlySpan<byte> bytes);

    /// <summary>Renames a file over another one in a single step.</summary>
    void Move(string from, string to);

    /// <summary>Does nothing when there is no such file.</summary>
    void Delete(string name);

    /// <summary>Does what takes as long as the disk does. The game goes on meanwhile, and the task ends in the main loop.</summary>
    Task<T> Beside<T>(Func<T> work);

    /// <summary>The names of all files below a folder ("" for all), in ordinal order.</summary>
    IReadOnlyList<string> List(string folder);
}
