namespace Pebblewick.ContentBuilder;

/// <summary>Results of slow work by the hash of all that went into it. Any thread may ask.</summary>
sealed class Kept(Folders folders)
{
    const string Folder = "artifacts/kept/";
    static readonly TimeSpan s_unused = TimeSpan.FromDays(7);

    readonly HashSet<string> m_used = [];

    public byte[]? Find(string hash)
    {
        lock (m_used)
            m_used.Add(Folder + hash);
        return folders.Read(Folder + hash);
    }

    public void Add(string hash, ReadOnlySpan<byte> bytes) => folders.Write(Folder + hash, bytes);

    /// <summary>Drops what nobody asked for lately.</summary>
    public void Clean()
    {
        foreach (string file in folders.List(Folder).Where(file => !m_used.Contains(file)))
        {
            if (File.GetLastWriteTimeUtc(folders.Full(file)) < DateTime.UtcNow - s_unused)
                File.Delete(folders.Full(file));
        }
    }
}
