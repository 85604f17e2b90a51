namespace Pebblewick;

/// <summary>A store that one file keeps, and that is held in memory.</summary>
/// <param name="file">Read when the first value is asked for.</param>
public sealed class SaveFileDB(string file, params IEnumerable<string> coreResources) : BaseDB(coreResources)
{
    Dictionary<string, object>? m_values;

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

    public override bool Save()
    {
        if (GetLockState() || IsHalf)
            return false;
        try
        {
            SafeFile.Write(Files, file, LoadRawBytes());
            return true;
        }
        catch (IOException error)
        {
            OnIOError?.Invoke(error);
            GameDebug.LogError("DB", error.Message);
        }
        catch (UnauthorizedAccessException error)
        {
            OnSecurityError?.Invoke(error);
            GameDebug.LogError("DB", error.Message);
        }
        return false;
    }

    /// <summary>Everything as the file holds it.</summary>
    public byte[] LoadRawBytes() => SaveForm.Write(Values);

    /// <summary>Takes over the content of another file; throws and keeps the own one when it can't be read.</summary>
    /// <exception cref="InvalidDataException">The bytes are damaged.</exception>
    public void AppendRaw(byte[] data) => (m_values, IsHalf) = (SaveForm.Read(data), false);

    public void DeleteAll()
    {
        m_values = [];
        SafeFile.Delete(Files, file);
    }

    Dictionary<string, object> Load()
    {
        bool isThere = SafeFile.Exists(Files, file);
        Dictionary<string, object>? values = SafeFile.Read(Files, file, SaveForm.Read);
        IsLost = isThere && values == null;
        return values ?? [];
    }
}
