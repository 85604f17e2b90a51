namespace Pebblewick;

/// <summary>Keeps one record as text under one key of the save store.</summary>
public static class ArchiveLoader
{
    /// <summary>A new record when the key is blank.</summary>
    public static T Load<T>(string key) where T : new() => throw new NotImplementedException();

    public static void Save<T>(string key, T data) => throw new NotImplementedException();
}
