using System.Collections.Concurrent;
using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>
/// The built content. Its files are read once for all games of the process, which would hold some 60 MB of them each, so nobody may change
/// their bytes.
/// </summary>
sealed class ContentFiles(string folder) : IFiles
{
    // The statics of this assembly are there once for each game: see Fresh.
    static readonly ConcurrentDictionary<string, byte[]> s_read = Shared();

    readonly FolderFiles m_files = new(folder);

    public bool Exists(string name) => m_files.Exists(name);
    public byte[] Read(string name) => s_read.GetOrAdd(name, m_files.Read);
    public Stream Open(string name) => m_files.Open(name);
    public IReadOnlyList<string> List(string folder) => m_files.List(folder);
    public void Write(string name, ReadOnlySpan<byte> bytes) => throw new NotSupportedException();
    public void Append(string name, ReadOnlySpan<byte> bytes) => throw new NotSupportedException();
    public void Move(string from, string to) => throw new NotSupportedException();
    public void Delete(string name) => throw new NotSupportedException();

    static ConcurrentDictionary<string, byte[]> Shared()
    {
        const string key = "Pebblewick.Content";
        lock (AppDomain.CurrentDomain)
        {
            if (AppDomain.CurrentDomain.GetData(key) is not ConcurrentDictionary<string, byte[]> read)
                AppDomain.CurrentDomain.SetData(key, read = new());
            return read;
        }
    }
}
