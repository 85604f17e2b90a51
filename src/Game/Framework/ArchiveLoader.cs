namespace Pebblewick;

/// <summary>Keeps one record as text under one key of the save store.</summary>
public static class ArchiveLoader
{
    const string Damaged = "_Damaged";

    /// <summary>A new record when the key is blank, or holds what can't be read. That is kept beside it.</summary>
    public static T Load<T>(string key) where T : new() => Load(key, static () => new T());

    /// <summary>What <paramref name="begin"/> makes when the key is blank, or holds what can't be read. That is kept beside it.</summary>
    public static T Load<T>(string key, Func<T> begin)
    {
        string text = DB.GetString(key);
        try
        {
            return GameSerialization.FromEngineJson<T>(text) ?? begin();
        }
        catch (InvalidDataException error)
        {
            DB.SetString(key + Damaged, text);
            GameDebug.LogError("ArchiveLoader", $"\"{key}\" can't be read and begins anew; its text is now in \"{key + Damaged}\". {error.Message}");
            return begin();
        }
    }

    public static void Save<T>(string key, T data) where T : notnull => DB.SetString(key, GameSerialization.ToEngineJson(data, false));
}
