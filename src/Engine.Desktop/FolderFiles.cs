namespace Pebblewick.Engine.Desktop;

/// <summary>A folder on the disk. It is made when something is first written.</summary>
sealed class FolderFiles(string root) : IFiles
{
    readonly string m_root = Path.GetFullPath(root);

    public bool Exists(string name) => File.Exists(Full(name));

    public byte[] Read(string name) => Missing(name) ?? File.ReadAllBytes(Full(name));

    public Stream Open(string name)
    {
        Missing(name);
        return File.OpenRead(Full(name));
    }

    /// <summary>One exception for a missing file and for a missing folder.</summary>
    byte[]? Missing(string name) => Exists(name) ? null : throw new FileNotFoundException($"There is no file \"{name}\".", name);

    public void Write(string name, ReadOnlySpan<byte> bytes)
    {
        string path = Full(name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None);
        file.Write(bytes);
        file.Flush(flushToDisk: true);
    }

    public void Move(string from, string to)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Full(to))!);
        File.Move(Full(from), Full(to), overwrite: true);
    }

    public void Delete(string name)
    {
        if (Exists(name))
            File.Delete(Full(name));
    }

    public IReadOnlyList<string> List(string folder)
    {
        string path = folder.Length == 0 ? m_root : Full(folder);
        if (!Directory.Exists(path))
            return [];
        string[] files = Directory.GetFiles(path, "*", SearchOption.AllDirectories);
        for (int i = 0; i < files.Length; i++)
            files[i] = Path.GetRelativePath(m_root, files[i]).Replace('\\', '/');
        Array.Sort(files, StringComparer.Ordinal);
        return files;
    }

    string Full(string name)
    {
        // Backslashes and colons mean something only on some systems, so a name with them would be one file here and another there.
        if (name.Length == 0 || name.AsSpan().ContainsAny('\\', ':', '\0') || name.Split('/').Any(static part => part is "" or "." or ".."))
            throw new ArgumentException($"\"{name}\" is not the name of a file in this folder.", nameof(name));
        return Path.Combine(m_root, name);
    }
}
