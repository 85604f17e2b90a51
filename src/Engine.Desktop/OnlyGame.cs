namespace Pebblewick.Engine.Desktop;

/// <summary>Keeps a folder of saves for one game, since two would write over each other's. Another one can only hand it a link.</summary>
public sealed class OnlyGame : IDisposable
{
    const string Lock = "open", Link = "link", NewLink = "link.new";

    /// <summary>A game that is still loading answers late.</summary>
    static readonly TimeSpan s_patience = TimeSpan.FromSeconds(20);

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

    /// <summary>Gives a link to the game that is open, which comes to the front; false when there is none that takes it.</summary>
    /// <param name="link">Empty when the player only started the game again.</param>
    public static bool Hand(string link, string? data = null)
    {
        data ??= Places.Data;
        if (IsFree(data))
            return false;
        Desk.LetOthersComeForward();
        var files = new FolderFiles(data);
        files.Write(NewLink, System.Text.Encoding.UTF8.GetBytes(link));
        files.Move(NewLink, Link);   // the other one never sees half of it
        // The other game may just be closing, and then this one opens in its place.
        bool taken = false;
        SpinWait.SpinUntil(() => (taken = !File.Exists(Path.Combine(data, Link))) || IsFree(data), s_patience);
        return taken;
    }

    static bool IsFree(string data)
    {
        try
        {
            using var free = new FileStream(Path.Combine(data, Lock), FileMode.Open, FileAccess.Read, FileShare.Read);
            return true;
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            return true;
        }
        catch (IOException)
        {
            return false;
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
