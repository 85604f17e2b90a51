namespace Pebblewick.Engine.Desktop;

/// <summary>Keeps a folder of saves for one game, since two would write over each other's. Another one can only hand it a link.</summary>
public sealed class OnlyGame : IDisposable
{
    const string Lock = "open", Link = "link";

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
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            m_lock?.Dispose();   // it would be in the way of the next try
            throw new InvalidOperationException($"Pebblewick is open already, or {data} can't be written.", error);
        }
    }

    /// <summary>Takes the folder for this game, or hands a link to the one that has it, which comes to the front.</summary>
    /// <param name="link">Empty when the player only started the game again.</param>
    /// <returns>Null when the other one has taken the link.</returns>
    /// <exception cref="InvalidOperationException">There is another one, but it doesn't answer, or the folder can't be written.</exception>
    public static OnlyGame? Open(string link, string? data = null)
    {
        data ??= Places.Data;
        // Nobody looks first whether the folder is free: of two games started by a double click, both would find that it is.
        if (TryOpen(data) is { } first)
            return first;
        Desk.LetOthersComeForward();
        var files = new FolderFiles(data);
        string newLink = $"{Link}.{Guid.NewGuid():N}";   // a double click starts two that hand one over at once
        try
        {
            files.Write(newLink, System.Text.Encoding.UTF8.GetBytes(link));
            files.Move(newLink, Link);   // the other one never sees half of it
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            files.Delete(newLink);
            return new OnlyGame(data);
        }
        // The other game may just be closing, and then this one opens in its place.
        OnlyGame? next = null;
        bool isAnswered = SpinWait.SpinUntil(() => !File.Exists(Path.Combine(data, Link)) || (next = TryOpen(data)) != null, s_patience);
        return isAnswered ? next : new OnlyGame(data);
    }

    static OnlyGame? TryOpen(string data)
    {
        try
        {
            return new OnlyGame(data);
        }
        catch (InvalidOperationException)
        {
            return null;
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
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;   // it is still being written, or looked at
        }
    }

    public void Dispose() => m_lock.Dispose();
}
