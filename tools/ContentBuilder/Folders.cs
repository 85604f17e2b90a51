using System.Text;

namespace Pebblewick.ContentBuilder;

/// <summary>Where things lie in a checkout. Paths are told from its root, with "/" between parts.</summary>
sealed class Folders(string root)
{
    public const string Content = "content/";
    public const string Output = "artifacts/content/";
    public const string ToTranslate = "artifacts/translate/";
    public const string Packages = "artifacts/packages/node_modules/";

    public string Root { get; } = Path.GetFullPath(root);

    public string Full(string path) => Path.Combine(Root, path);

    /// <summary>Null when there is no such file. The mark that some editors put before a text is left out.</summary>
    public byte[]? Read(string path)
    {
        string full = Full(path);
        if (!File.Exists(full))
            return null;
        byte[] bytes = File.ReadAllBytes(full);
        return bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? bytes[Encoding.UTF8.Preamble.Length..] : bytes;
    }

    /// <summary>Writes beside and renames, so that a file is whole or not there.</summary>
    public void Write(string path, ReadOnlySpan<byte> bytes)
    {
        string full = Full(path), beside = $"{full}~{Environment.CurrentManagedThreadId}";   // two threads may have made the same
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        File.WriteAllBytes(beside, bytes);
        File.Move(beside, full, overwrite: true);
    }

    /// <summary>Writes files into a folder; equal ones aren't touched.</summary>
    public void Write(string folder, IReadOnlyDictionary<string, byte[]> files)
    {
        foreach ((string path, byte[] bytes) in files)
        {
            if (Read(folder + path) is not { } old || !old.AsSpan().SequenceEqual(bytes))
                Write(folder + path, bytes);
        }
    }

    /// <summary>The same, and takes away all others.</summary>
    public void Replace(string folder, IReadOnlyDictionary<string, byte[]> files)
    {
        Write(folder, files);
        foreach (string old in List(folder).Where(file => !files.ContainsKey(file[folder.Length..])))
            File.Delete(Full(old));
    }

    /// <summary>All files below a folder, in ordinal order, without those that begin with a dot.</summary>
    public List<string> List(string folder)
    {
        List<string> files = [];
        string full = Full(folder);
        if (!Directory.Exists(full))
            return files;
        foreach (string file in Directory.EnumerateFiles(full, "*", SearchOption.AllDirectories))
        {
            string path = Path.GetRelativePath(Root, file).Replace('\\', '/');
            if (!path.Contains("/.", StringComparison.Ordinal))
                files.Add(path);
        }
        files.Sort(StringComparer.Ordinal);
        return files;
    }
}
