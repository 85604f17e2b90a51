namespace Pebblewick;

/// <summary>A store that one file keeps, and that is held in memory.</summary>
/// <param name="file">Read when the first value is asked for.</param>
public sealed class SaveFileDB(string file, params IEnumerable<string> coreResources) : BaseDB(coreResources)
{
    /// <summary>Everything as it was when it was to be saved. A later one has a higher number.</summary>
    sealed record State(int Number, Dictionary<string, object> Values);

    readonly Lock m_disk = new();
    Dictionary<string, object>? m_values;

    /// <summary>What the file has, or is about to get; null when that belongs to another save.</summary>
    State? m_kept;

    /// <summary>Ends when the file has what <see cref="SaveBeside"/> was called for last.</summary>
    Task<bool> m_writing = Task.FromResult(true);

    int m_states, m_written;

    public Action<IOException>? OnIOError;
    public Action<UnauthorizedAccessException>? OnSecurityError;

    /// <summary>Some of what fits together only as a whole was not set. Until it is, the file stays as it was.</summary>
    public bool IsHalf { get; set; }

    /// <summary>There was a file, but it could not be read, nor the one before: everything begins anew.</summary>
    public bool IsLost { get; private set; }

    protected override Dictionary<string, object> Values => m_values ??= Load();

    static IFiles Files => Host.Current.Platform.Data;

    /// <summary>Reads the file. Once that is done, another call changes nothing.</summary>
    public void Init() => _ = Values;

    public override bool Save() => Keep() && Flush();

    /// <summary>Does as <see cref="Save"/>, but the game goes on while the disk takes its time. What was to be saved meanwhile is written, too.</summary>
    public Task<bool> SaveBeside()
    {
        if (!Keep())
            return Task.FromResult(false);
        return m_writing.IsCompleted ? m_writing = WriteBeside() : m_writing;
    }

    /// <summary>Waits until everything that was to be saved is on the disk; false when that failed.</summary>
    public bool Flush() => m_kept == null || Tell(Write(Files, m_kept));

    bool Keep()
    {
        if (GetLockState() || IsHalf || m_values == null)   // which can't be read, or nobody has asked for
            return false;
        m_kept = new(++m_states, new(Values));   // a value never changes once it is set
        return true;
    }

    async Task<bool> WriteBeside()
    {
        Exception? fault = null;
        for (State? last = null; m_kept is { } state && state != last; last = state)
        {
            IFiles files = Files;
            fault = await files.Beside(() => Write(files, state));
        }
        return Tell(fault);
    }

    /// <summary>Writes the file, unless it has something newer. On any thread.</summary>
    /// <returns>Why the disk didn't take it, or null.</returns>
    Exception? Write(IFiles files, State state)
    {
        lock (m_disk)
        {
            if (state.Number <= m_written)
                return null;
            try
            {
                SafeFile.Write(files, file, SaveForm.Write(state.Values));
                m_written = state.Number;
                return null;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                return error;
            }
        }
    }

    bool Tell(Exception? fault)
    {
        if (fault == null)
            return true;
        if (fault is IOException error)
            OnIOError?.Invoke(error);
        else
            OnSecurityError?.Invoke((UnauthorizedAccessException)fault);
        GameDebug.LogError("DB", fault.Message);
        return false;
    }

    /// <summary>Everything as the file holds it.</summary>
    public byte[] LoadRawBytes() => SaveForm.Write(Values);

    /// <summary>What was saved last. What was set since may fit together only with the rest of the next save.</summary>
    public Task<byte[]> LoadSavedBytes()
    {
        Dictionary<string, object> values = m_kept?.Values ?? new(Values);   // the game goes on while they are packed
        return Wait.Worker(() => SaveForm.Write(values));
    }

    /// <summary>Takes over the content of another file; throws and keeps the own one when it can't be read.</summary>
    /// <exception cref="InvalidDataException">The bytes are damaged.</exception>
    public void AppendRaw(byte[] data) => (m_values, IsHalf, m_kept) = (SaveForm.Read(data), false, null);

    public void DeleteAll()
    {
        (m_values, m_kept) = ([], null);
        lock (m_disk)
        {
            m_written = m_states;   // nothing that is still on its way comes back
            SafeFile.Delete(Files, file);
        }
    }

    Dictionary<string, object> Load()
    {
        bool isThere = SafeFile.Exists(Files, file);
        Dictionary<string, object>? values = SafeFile.Read(Files, file, SaveForm.Read);
        IsLost = isThere && values == null;
        return values ?? [];
    }
}
