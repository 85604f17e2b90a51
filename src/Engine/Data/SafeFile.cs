namespace Pebblewick.Engine;

/// <summary>
/// Files that are never half there. The one before stays beside as ".old", and steps in when the last one is damaged or the machine
/// went down while it was written.
/// </summary>
public static class SafeFile
{
    const string New = ".new", Old = ".old", Damaged = ".damaged";

    static readonly Lock s_writing = new();

    /// <summary>Writes the whole file, or throws an <see cref="IOException"/> and leaves what was there.</summary>
    public static void Write(IFiles files, string name, ReadOnlySpan<byte> bytes)
    {
        lock (s_writing)
        {
            try
            {
                files.Write(name + New, bytes);
                if (files.Exists(name))
                    files.Move(name, name + Old);
                files.Move(name + New, name);
            }
            catch
            {
                files.Delete(name + New);
                throw;
            }
        }
    }

    /// <summary>
    /// Reads the file, or else the one before; null when there is none. One that <paramref name="parse"/> can't take is put aside
    /// under another name, so that nothing ever overwrites it.
    /// </summary>
    /// <param name="parse">Must notice when something is cut off or altered, and throw.</param>
    /// <exception cref="IOException">The file is there, but another program holds it or the disk fails. It may well be whole, so it stays.</exception>
    /// <exception cref="UnauthorizedAccessException">Nobody may read it, or put it aside.</exception>
    public static T? Read<T>(IFiles files, string name, Func<byte[], T> parse) where T : class
    {
        lock (s_writing)
        {
            // A new file beside an old one without one between them is whole: it was about to get its name. The next write would cut it.
            if (!files.Exists(name) && files.Exists(name + Old) && files.Exists(name + New))
                files.Move(name + New, name);
            foreach (string candidate in (string[])[name, name + Old])
            {
                if (!files.Exists(candidate))
                    continue;
                byte[] bytes = files.Read(candidate);
                try
                {
                    return parse(bytes);
                }
                catch (Exception error)
                {
                    string aside = PutAside(files, name, candidate);
                    Log.Error($"The file \"{candidate}\" can't be read and is now \"{aside}\"", error);
                }
            }
        }
        return null;
    }

    /// <summary>Whether there is the file, or at least the one before.</summary>
    public static bool Exists(IFiles files, string name) => files.Exists(name) || files.Exists(name + Old);

    /// <summary>Deletes the file and the one before.</summary>
    public static void Delete(IFiles files, string name)
    {
        lock (s_writing)
        {
            files.Delete(name + New);
            files.Delete(name + Old);
            files.Delete(name);
        }
    }

    static string PutAside(IFiles files, string name, string candidate)
    {
        int number = 1;
        while (files.Exists(name + Damaged + number))
            number++;
        files.Move(candidate, name + Damaged + number);
        return name + Damaged + number;
    }
}
