namespace Pebblewick.Engine;

/// <summary>Files in a folder of the disk. It is made when something is first written.</summary>
public sealed class FolderFiles(string folder) : IFiles
{
    const int Attempts = 20, DenialOfAccess = unchecked((int)0x80070005), SharingViolation = unchecked((int)0x80070020);

    readonly string m_root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;

    public bool Exists(string name) => File.Exists(Full(name));

    public byte[] Read(string name)
    {
        try
        {
            return Patiently(() => File.ReadAllBytes(Full(name)));
        }
        catch (DirectoryNotFoundException error)
        {
            throw new FileNotFoundException(error.Message, name, error);
        }
    }

    public Stream Open(string name)
    {
        try
        {
            return Patiently(() => new FileStream(Full(name), FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete));
        }
        catch (DirectoryNotFoundException error)
        {
            throw new FileNotFoundException(error.Message, name, error);
        }
    }

    public void Write(string name, ReadOnlySpan<byte> bytes)
    {
        using FileStream file = Patiently(() => File.Create(Prepared(name)));
        file.Write(bytes);
        file.Flush(flushToDisk: true);
    }

    public void Append(string name, ReadOnlySpan<byte> bytes)
    {
        using FileStream file = Patiently(() => new FileStream(Prepared(name), FileMode.Append));
        file.Write(bytes);
    }

    public void Move(string from, string to) => Patiently(() =>
    {
        File.Move(Full(from), Prepared(to), overwrite: true);
        return true;
    });

    public void Delete(string name)
    {
        string full = Full(name);
        if (File.Exists(full))
            File.Delete(full);
    }

    public Task<T> Beside<T>(Func<T> work) => Wait.Worker(work);

    public IReadOnlyList<string> List(string folder)
    {
        string full = folder.Length == 0 ? m_root : Full(folder);
        if (!Directory.Exists(full))
            return [];
        string[] files = Directory.GetFiles(full, "*", SearchOption.AllDirectories);
        for (int i = 0; i < files.Length; i++)
            files[i] = files[i][m_root.Length..].Replace(Path.DirectorySeparatorChar, '/');
        Array.Sort(files, StringComparer.Ordinal);
        return files;
    }

    /// <summary>
    /// Tries a step again when a file is held. On Windows, virus scanners and backups keep others from it for a moment, mostly just after it was
    /// written.
    /// </summary>
    static T Patiently<T>(Func<T> work)
    {
        for (int attempt = 1; ; attempt++)
        {
            try
            {
                return work();
            }
            catch (Exception error) when (OperatingSystem.IsWindows() && attempt < Attempts && error.HResult is (DenialOfAccess or SharingViolation))
            {
                Thread.Sleep(attempt * 5);
            }
        }
    }

    string Prepared(string name)
    {
        string full = Full(name);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        if (Directory.Exists(full))
            PutAside(full);
        return full;
    }

    /// <summary>Makes room where somebody has put a folder in place of a file. It keeps what it holds.</summary>
    static void PutAside(string folder)
    {
        int number = 1;
        while (Path.Exists($"{folder}.folder{number}"))
            number++;
        Directory.Move(folder, $"{folder}.folder{number}");
        Log.Warning($"{folder} was a folder, and is now {folder}.folder{number}.");
    }

    string Full(string name)
    {
        // Backslashes and colons mean something only on some systems, so a name with them would be one file here and another there.
        if (name.AsSpan().ContainsAny('\\', ':', '\0') || name.Split('/').Any(static part => part is "" or "." or ".."))
            throw new ArgumentException($"\"{name}\" is not the name of a file in this folder.", nameof(name));
        return Path.Combine(m_root, name);
    }
}
