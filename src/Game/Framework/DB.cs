namespace Pebblewick;

/// <summary>The save store: one file, held in memory, with a typed value for each key.</summary>
public static class DB
{
    public static Action<IOException>? OnIOError;
    public static Action<UnauthorizedAccessException>? OnSecurityError;

    public static void Init() => throw new NotImplementedException();

    /// <summary>Writes everything to the file; false when that failed or writing is locked.</summary>
    public static bool Save() => throw new NotImplementedException();

    public static void LockWrite() => throw new NotImplementedException();
    public static void UnlockWrite() => throw new NotImplementedException();
    public static byte[] LoadRawBytes() => throw new NotImplementedException();

    /// <summary>Takes over the content of another save; throws and keeps the own one when it can't be read.</summary>
    public static void AppendRaw(byte[] data) => throw new NotImplementedException();

    public static T ReadFromRaw<T>(byte[] data, string key, T defaultValue) => throw new NotImplementedException();
    public static void DeleteAll() => throw new NotImplementedException();
    public static bool HasKey(string key) => throw new NotImplementedException();
    public static void DeleteKey(string key) => throw new NotImplementedException();

    public static int GetInt(string key, int defaultValue = 0) => throw new NotImplementedException();
    public static void SetInt(string key, int value) => throw new NotImplementedException();
    public static long GetLong(string key, long defaultValue = 0) => throw new NotImplementedException();
    public static void SetLong(string key, long value) => throw new NotImplementedException();
    public static float GetFloat(string key, float defaultValue = 0) => throw new NotImplementedException();
    public static void SetFloat(string key, float value) => throw new NotImplementedException();
    public static double GetDouble(string key, double defaultValue = 0) => throw new NotImplementedException();
    public static void SetDouble(string key, double value) => throw new NotImplementedException();
    public static string GetString(string key, string defaultValue = "") => throw new NotImplementedException();
    public static void SetString(string key, string value) => throw new NotImplementedException();
    public static int[] GetIntArray(string key) => throw new NotImplementedException();
    public static bool SetIntArray(string key, int[] intArray) => throw new NotImplementedException();
    public static Vector3 GetVector3(string key) => throw new NotImplementedException();
    public static bool SetVector3(string key, Vector3 vector) => throw new NotImplementedException();
    public static List<T> GetList<T>(string key) => throw new NotImplementedException();
    public static void SetList<T>(string key, List<T> value) => throw new NotImplementedException();
}
