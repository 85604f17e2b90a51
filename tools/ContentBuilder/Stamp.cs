using System.Text;

namespace Pebblewick.ContentBuilder;

/// <summary>Tells within milliseconds whether anything changed since the last good build: the sizes and times of all files that count.</summary>
sealed class Stamp(Folders folders)
{
    const string Kept = "artifacts/content.stamp";

    /// <summary>Taken before the build reads anything, so that an edit in the middle of it is seen by the next one.</summary>
    readonly string m_inputs = Of(folders.Full(Folders.Content)) + Of(folders.Full("tools/ContentBuilder"), "package-lock.json") + Of(AppContext.BaseDirectory, "Pebblewick*.dll");

    public bool Holds => folders.Read(Kept) is { } kept && kept.AsSpan().SequenceEqual(Now);

    public void Save() => folders.Write(Kept, Now);

    byte[] Now => Encoding.UTF8.GetBytes(m_inputs + Of(folders.Full(Folders.Output)));

    static string Of(string folder, string files = "*")
    {
        var text = new StringBuilder();
        var all = new DirectoryInfo(folder);
        if (all.Exists)
        {
            foreach (FileInfo file in all.EnumerateFiles(files, SearchOption.AllDirectories).OrderBy(file => file.FullName, StringComparer.Ordinal))
                text.Append(file.FullName).Append(' ').Append(file.Length).Append(' ').Append(file.LastWriteTimeUtc.Ticks).Append('\n');
        }
        return text.ToString();
    }
}
