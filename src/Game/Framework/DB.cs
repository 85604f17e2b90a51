namespace Pebblewick;

/// <summary>The save store: one file, held in memory, with a typed value for each key. For the main thread.</summary>
public static class DB
{
    const string SaveFile = "save";

    static Dictionary<string, object>? s_values;
    static bool s_lockWrite;

    public static Action<IOException>? OnIOError;
    public static Action<UnauthorizedAccessException>? OnSecurityError;

    /// <summary>Some of what fits together only as a whole was not set. Until it is, the file stays as it was.</summary>
    public static bool IsHalf { get; set; }

    /// <summary>There was a save, but it could not be read, nor the one before: the player begins anew.</summary>
    public static bool IsLost { get; private set; }

    static Dictionary<string, object> Values => s_values ??= Load();

    static Dictionary<string, object> Load()
    {
        IFiles files = Host.Current.Platform.Data;
        bool isThere = files.Exists(SaveFile);
        Dictionary<string, object>? values = SafeFile.Read(files, SaveFile, SaveForm.Read);
        IsLost = isThere && values == null;
        return values ?? [];
    }

    /// <summary>Reads the file. Once that is done, another call changes nothing.</summary>
    public static void Init() => _ = Values;

    /// <summary>Writes everything to the file; false when that failed, it isn't whole or writing is locked.</summary>
    public static bool Save()
    {
        if (s_lockWrite || IsHalf)
            return false;
        try
        {
            SafeFile.Write(Host.Current.Platform.Data, SaveFile, LoadRawBytes());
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

    /// <summary>From now on nothing is set and nothing saved, as after taking over another player's save.</summary>
    public static void LockWrite() => s_lockWrite = true;

    public static void UnlockWrite() => s_lockWrite = false;

    /// <summary>Everything as the file holds it.</summary>
    public static byte[] LoadRawBytes() => SaveForm.Write(Values);

    /// <summary>Takes over the content of another save; throws and keeps the own one when it can't be read.</summary>
    /// <exception cref="InvalidDataException">The bytes are damaged.</exception>
    public static void AppendRaw(byte[] data) => (s_values, IsHalf) = (SaveForm.Read(data), false);

    /// <summary>Looks into another save.</summary>
    /// <exception cref="InvalidDataException">The bytes are damaged.</exception>
    public static T ReadFromRaw<T>(byte[] data, string key, T defaultValue) => Find(SaveForm.Read(data), key, defaultValue);

    public static void DeleteAll()
    {
        s_values = [];
        SafeFile.Delete(Host.Current.Platform.Data, SaveFile);
    }

    public static bool HasKey(string key) => Values.ContainsKey(key);

    /// <summary>Also acts while writing is locked.</summary>
    public static void DeleteKey(string key) => Values.Remove(key);

    /// <summary>Kept as a number, 1 or 0.</summary>
    public static bool GetBool(string key, bool defaultValue = false) => GetInt(key, defaultValue ? 1 : 0) != 0;
    public static void SetBool(string key, bool value) => SetInt(key, value ? 1 : 0);
    public static int GetInt(string key, int defaultValue = 0) => Find(Values, key, defaultValue);
    public static void SetInt(string key, int value) => Set(key, value);
    public static long GetLong(string key, long defaultValue = 0) => Find(Values, key, defaultValue);
    public static void SetLong(string key, long value) => Set(key, value);
    public static float GetFloat(string key, float defaultValue = 0) => Find(Values, key, defaultValue);
    public static void SetFloat(string key, float value) => Set(key, value);
    public static double GetDouble(string key, double defaultValue = 0) => Find(Values, key, defaultValue);
    public static void SetDouble(string key, double value) => Set(key, value);
    public static string GetString(string key, string defaultValue = "") => Find(Values, key, defaultValue);
    public static void SetString(string key, string value) => Set(key, value);
    public static Vector3 GetVector3(string key) => Find(Values, key, Vector3.Zero);
    public static bool SetVector3(string key, Vector3 vector) => Set(key, vector);
    public static int[] GetIntArray(string key) => [.. Find<int[]>(Values, key, [])];

    /// <summary>An empty array never takes the place of a stored one; false then.</summary>
    public static bool SetIntArray(string key, int[] intArray) => intArray.Length > 0 && Set(key, (int[])[.. intArray]);

    public static byte[] GetBytes(string key) => [.. Find<byte[]>(Values, key, [])];
    public static void SetBytes(string key, byte[] value) => Set(key, (byte[])[.. value]);
    public static List<T> GetList<T>(string key) => [.. Find<List<T>>(Values, key, [])];

    /// <summary>For numbers, texts, vectors and <see langword="bool"/>. Sets and queues go this way too.</summary>
    public static void SetList<T>(string key, IEnumerable<T> value) => Set(key, (List<T>)[.. value]);

    public static Dictionary<TKey, TValue> GetDictionary<TKey, TValue>(string key) where TKey : notnull => new(Find<Dictionary<TKey, TValue>>(Values, key, []));

    /// <summary>For the same values as in lists, by texts or whole numbers.</summary>
    public static void SetDictionary<TKey, TValue>(string key, Dictionary<TKey, TValue> value) where TKey : notnull => Set(key, new Dictionary<TKey, TValue>(value));

    static T Find<T>(Dictionary<string, object> values, string key, T fallback) => values.GetValueOrDefault(key) is T value ? value : fallback;

    static bool Set(string key, object value)
    {
        if (s_lockWrite)
            return false;
        // Found out only when everything is written, it would cost the player every save from here on.
        if (!SaveForm.CanHold(value))
            throw new ArgumentException($"The value of \"{key}\" can't be saved: {value?.GetType().Name ?? "null"}.", nameof(value));
        Values[key] = value;
        return true;
    }
}
