namespace Pebblewick.Engine.Desktop;

/// <summary>Keeps a folder of saves for one game, since two would write over each other's. Another one can only hand it a link.</summary>
public sealed class OnlyGame : IDisposable
{
    const string Lock = "open", Link = "link";

    readonly FileStream m_lock;
    readonly string m_link;

    /// <exception cref="InvalidOperationException">There is one already.</exception>
    internal OnlyGame(string data)
    {
        Directory.CreateDirectory(data);
        m_link = Path.Combine(data, Link);
        try
        {
            m_lock = new(Path.Combine(data, Lock), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            File.Delete(m_link);   // for an earlier game
        }
        catch (IOException error)
        {
            throw new InvalidOperationException($"Pebblewick is open already, or {data} can't be written.", error);
        }
    }

    /// <summary>Gives a link to the game that is open; false when there is none.</summary>
    public static bool Hand(string link, string? data = null)
    {
        data ??= Places.Data;
        try
        {
            using var free = new FileStream(Path.Combine(data, Lock), FileMode.Open, FileAccess.Read, FileShare.Read);
            return false;
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            return false;
        }
        catch (IOException)
        {
            new FolderFiles(data).Write(Link, System.Text.Encoding.UTF8.GetBytes(link));
            return true;
        }
    }

    /// <summary>The link that another game has handed over since the last time, or null.</summary>
    internal string? TakeLink()
    {
        if (!File.Exists(m_link))
            return null;
        try
        {
            string link = File.ReadAllText(m_link);
            File.Delete(m_link);
            return link;
        }
        catch (IOException)
        {
            return null;   // it is still being written, or looked at
        }
    }

    public void Dispose() => m_lock.Dispose();
}
