namespace Pebblewick;

/// <summary>The save of the player: one file, held in memory, with a typed value for each key. For the main thread.</summary>
public static class DB
{
    /// <summary>The build that has saved last. An older one leaves such a save alone: it would drop what it doesn't know.</summary>
    public const string BuildKey = "ClientVersion";

    static readonly SaveFileDB s_save = new("save");

    public static Action<IOException>? OnIOError { set => s_save.OnIOError = value; }
    public static Action<UnauthorizedAccessException>? OnSecurityError { set => s_save.OnSecurityError = value; }

    /// <inheritdoc cref="SaveFileDB.IsHalf"/>
    public static bool IsHalf { get => s_save.IsHalf; set => s_save.IsHalf = value; }

    /// <inheritdoc cref="SaveFileDB.IsLost"/>
    public static bool IsLost => s_save.IsLost;

    /// <inheritdoc cref="SaveFileDB.Init"/>
    public static void Init() => s_save.Init();

    /// <summary>Writes everything to the file; false when that failed, it isn't whole or writing is locked.</summary>
    public static bool Save() => s_save.Save();

    /// <inheritdoc cref="SaveFileDB.SaveBeside"/>
    public static Task<bool> SaveBeside() => s_save.SaveBeside();

    /// <inheritdoc cref="SaveFileDB.Flush"/>
    public static bool Flush() => s_save.Flush();

    /// <summary>From now on nothing is set and nothing saved, as after taking over another player's save.</summary>
    public static void LockWrite() => s_save.LockWrite();

    public static void UnlockWrite() => s_save.UnlockWrite();
    public static bool GetLockState() => s_save.GetLockState();

    /// <inheritdoc cref="SaveFileDB.LoadRawBytes"/>
    public static byte[] LoadRawBytes() => s_save.LoadRawBytes();

    /// <summary>The whole save as a text, which is how the cloud keeps it. See <see cref="SaveFileDB.LoadSavedBytes"/>.</summary>
    public static async Task<string> LoadStringData() => Convert.ToBase64String(await s_save.LoadSavedBytes());

    /// <inheritdoc cref="SaveFileDB.AppendRaw"/>
    public static void AppendRaw(byte[] data) => s_save.AppendRaw(data);

    /// <summary>Looks into another save.</summary>
    /// <exception cref="InvalidDataException">The bytes are damaged.</exception>
    public static T ReadFromRaw<T>(byte[] data, string key, T defaultValue) => SaveForm.Read(data).GetValueOrDefault(key) is T value ? value : defaultValue;

    public static void DeleteAll() => s_save.DeleteAll();
    public static bool HasKey(string key) => s_save.HasKey(key);

    /// <inheritdoc cref="BaseDB.DeleteKey"/>
    public static void DeleteKey(string key) => s_save.DeleteKey(key);

    /// <inheritdoc cref="BaseDB.DeleteKeyByContainString"/>
    public static void DeleteKeyByContainString(string str) => s_save.DeleteKeyByContainString(str);

    /// <summary>Kept as a number, 1 or 0.</summary>
    public static bool GetBool(string key, bool defaultValue = false) => GetInt(key, defaultValue ? 1 : 0) != 0;
    public static void SetBool(string key, bool value) => SetInt(key, value ? 1 : 0);
    public static int GetInt(string key, int defaultValue = 0) => s_save.Get(key, defaultValue);
    public static void SetInt(string key, int value) => s_save.Set(key, value);
    public static long GetLong(string key, long defaultValue = 0) => s_save.Get(key, defaultValue);
    public static void SetLong(string key, long value) => s_save.Set(key, value);
    public static float GetFloat(string key, float defaultValue = 0) => s_save.Get(key, defaultValue);
    public static void SetFloat(string key, float value) => s_save.Set(key, value);
    public static double GetDouble(string key, double defaultValue = 0) => s_save.Get(key, defaultValue);
    public static void SetDouble(string key, double value) => s_save.Set(key, value);
    public static string GetString(string key, string defaultValue = "") => s_save.Get(key, defaultValue);
    public static void SetString(string key, string value) => s_save.Set(key, value);
    public static Vector3 GetVector3(string key) => s_save.Get(key, Vector3.Zero);
    public static bool SetVector3(string key, Vector3 vector) => s_save.Set(key, vector);
    public static int[] GetIntArray(string key) => [.. s_save.Get<int[]>(key, [])];

    /// <summary>Reads a list of at least so many numbers. Those that nobody has stored are <paramref name="defaultValue"/>.</summary>
    public static int[] GetIntArray(string key, int defaultValue, int minSize)
    {
        int[] stored = GetIntArray(key);
        return [.. stored, .. Enumerable.Repeat(defaultValue, Math.Max(0, minSize - stored.Length))];
    }

    /// <summary>An empty array never takes the place of a stored one; false then.</summary>
    public static bool SetIntArray(string key, int[] intArray) => intArray.Length > 0 && s_save.Set(key, (int[])[.. intArray]);

    public static byte[] GetBytes(string key) => [.. s_save.Get<byte[]>(key, [])];
    public static void SetBytes(string key, byte[] value) => s_save.Set(key, (byte[])[.. value]);
    public static List<T> GetList<T>(string key) => [.. s_save.Get<List<T>>(key, [])];

    /// <summary>For numbers, texts, vectors and <see langword="bool"/>. Sets and queues go this way too.</summary>
    public static void SetList<T>(string key, IEnumerable<T> value) => s_save.Set(key, (List<T>)[.. value]);

    public static Dictionary<TKey, TValue> GetDictionary<TKey, TValue>(string key) where TKey : notnull => new(s_save.Get<Dictionary<TKey, TValue>>(key, []));

    /// <summary>For the same values as in lists, by texts or whole numbers.</summary>
    public static void SetDictionary<TKey, TValue>(string key, Dictionary<TKey, TValue> value) where TKey : notnull => s_save.Set(key, new Dictionary<TKey, TValue>(value));

    /// <inheritdoc cref="BaseDB.SaveIntChanges"/>
    public static void SaveIntChanges(string key, int value) => s_save.SaveIntChanges(key, value);

    /// <inheritdoc cref="BaseDB.SaveIntChanges"/>
    public static void SaveLongChanges(string key, long value) => s_save.SaveLongChanges(key, value);

    /// <inheritdoc cref="BaseDB.SaveIntChanges"/>
    public static void SaveFloatChanges(string key, float value) => s_save.SaveFloatChanges(key, value);

    /// <inheritdoc cref="BaseDB.SaveIntArrayChanges"/>
    public static void SaveIntArrayChanges(string key, int[] value) => s_save.SaveIntArrayChanges(key, value);
}
