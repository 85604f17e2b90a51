using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>Files in memory, with a switch for a disk that fails.</summary>
/// <param name="below">Answers for the files that were never written here.</param>
public sealed class MemoryFiles(IFiles? below = null) : IFiles
{
    readonly SortedDictionary<string, byte[]> m_files = new(StringComparer.Ordinal);

    /// <summary>Told after each step in which a file changes. A write has two: at first only half of it is there.</summary>
    public Action? Changed { get; set; }

    /// <summary>Runs before each write, and takes as long as a slow disk does. Without one it is done at once.</summary>
    public Action? Writing { get; set; }

    /// <summary>Thrown by each write from now on, as by a full disk.</summary>
    public IOException? Fault { get; set; }

    /// <summary>Thrown by each read from now on, as when another program holds the files.</summary>
    public IOException? ReadFault { get; set; }

    /// <summary>Takes over what an earlier run of the game has left.</summary>
    public void CopyFrom(Dictionary<string, byte[]> disk)
    {
        foreach ((string name, byte[] bytes) in disk)
            Write(name, bytes);
    }

    /// <summary>Leaves all files to a later run.</summary>
    public void CopyTo(Dictionary<string, byte[]> disk)
    {
        disk.Clear();
        foreach (string name in List(""))
            disk[name] = Read(name);
    }

    public bool Exists(string name)
    {
        lock (m_files)
            return m_files.ContainsKey(name) || below?.Exists(name) == true;
    }

    public byte[] Read(string name)
    {
        if (ReadFault != null)
            throw ReadFault;
        lock (m_files)
        {
            if (m_files.TryGetValue(name, out byte[]? bytes))
                return [.. bytes];
        }
        return below?.Read(name) ?? throw new FileNotFoundException($"There is no file \"{name}\".", name);
    }

    /// <summary>What was never written here is not copied into memory: a game opens all bundles, and reads little of them.</summary>
    public Stream Open(string name)
    {
        lock (m_files)
        {
            if (below != null && ReadFault == null && !m_files.ContainsKey(name))
                return below.Open(name);
        }
        return new MemoryStream(Read(name), writable: false);
    }

    public void Write(string name, ReadOnlySpan<byte> bytes)
    {
        Writing?.Invoke();
        lock (m_files)
        {
            if (Fault != null)
            {
                m_files[name] = bytes[..(bytes.Length / 2)].ToArray();
                throw Fault;
            }
            if (Changed != null)
            {
                m_files[name] = bytes[..(bytes.Length / 2)].ToArray();
                Changed();
            }
            m_files[name] = bytes.ToArray();
            Changed?.Invoke();
        }
    }

    public void Append(string name, ReadOnlySpan<byte> bytes)
    {
        lock (m_files)
            m_files[name] = Fault == null ? [.. m_files.GetValueOrDefault(name, []), .. bytes] : throw Fault;
    }

    public void Move(string from, string to)
    {
        lock (m_files)
        {
            if (!m_files.Remove(from, out byte[]? bytes))
                throw new FileNotFoundException($"There is no file \"{from}\".", from);
            m_files[to] = bytes;
            Changed?.Invoke();
        }
    }

    public void Delete(string name)
    {
        lock (m_files)
        {
            if (m_files.Remove(name))
                Changed?.Invoke();
        }
    }

    /// <summary>The answer comes with a later frame, as from a real disk. Only a slow one needs another thread for that.</summary>
    public async Task<T> Beside<T>(Func<T> work)
    {
        if (Writing != null)
            return await Wait.Worker(work);
        T answer = work();
        await Task.Yield();
        return answer;
    }

    public IReadOnlyList<string> List(string folder)
    {
        lock (m_files)
        {
            IEnumerable<string> own = m_files.Keys.Where(name => folder.Length == 0 || name.StartsWith(folder + "/", StringComparison.Ordinal));
            return [.. own.Union(below?.List(folder) ?? []).Order(StringComparer.Ordinal)];
        }
    }
}
