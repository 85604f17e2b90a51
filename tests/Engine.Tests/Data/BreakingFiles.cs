/*
 * Counts the calls of Write, Move and Delete together and throws at the one whose index is step.
 * Calls that only read, and Append, pass through uncounted. A test can raise step from 0 until
 * Broken stays false, and has then interrupted the work at each counted call.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Data;

/// <summary>Files on a disk that refuses one step, or every step from there on, as when the machine goes down.</summary>
sealed class BreakingFiles(MemoryFiles files, int step, bool forGood) : IFiles
{
    int m_step;

    public bool Broken { get; private set; }

    public bool Exists(string name) => files.Exists(name);
    public byte[] Read(string name) => files.Read(name);
    public Stream Open(string name) => files.Open(name);
    public Task<T> Beside<T>(Func<T> work) => files.Beside(work);
    public IReadOnlyList<string> List(string folder) => files.List(folder);

    public void Write(string name, ReadOnlySpan<byte> bytes)
    {
        if (Breaks())
        {
            // Half the bytes get through before the throw, so a torn file is left: "third." leaves
            // "thi".
            files.Write(name, bytes[..(bytes.Length / 2)]);
            throw new IOException("The disk is full.");
        }
        files.Write(name, bytes);
    }

    public void Append(string name, ReadOnlySpan<byte> bytes) => files.Append(name, bytes);

    public void Move(string from, string to)
    {
        if (Breaks())
            throw new IOException("The disk is full.");
        files.Move(from, to);
    }

    public void Delete(string name)
    {
        if (Breaks())
            throw new IOException("The disk is full.");
        files.Delete(name);
    }

    bool Breaks()
    {
        // The && binds first: with step 2 only call 2 breaks, and with forGood also 3, 4 and so
        // on.
        bool breaks = m_step == step || forGood && m_step > step;
        m_step++;
        Broken |= breaks;
        return breaks;
    }
}
