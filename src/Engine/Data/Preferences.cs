using System.Buffers;
using System.Text.Json;

namespace Pebblewick.Engine;

/// <summary>
/// Small settings that belong to the machine and not to the save. They reach the disk with <see cref="Flush"/>, which the engine also
/// calls when the game is paused or quits. For the main thread.
/// </summary>
public static class Preferences
{
    const string File = "preferences.json";

    static readonly Lock s_disk = new();
    static Dictionary<string, object>? s_values;

    /// <summary>Changes so far, and how many of them the file has.</summary>
    static int s_changes, s_written;

    static Dictionary<string, object> Values => s_values ??= SafeFile.Read(Host.Current.Platform.Data, File, Parse) ?? [];

    public static bool Has(string key) => Values.ContainsKey(key);

    public static int GetInt(string key, int fallback = 0) => Values.GetValueOrDefault(key) is int value ? value : fallback;

    public static float GetFloat(string key, float fallback = 0) => Values.GetValueOrDefault(key) switch
    {
        float value => value,
        int value => value,
        _ => fallback,
    };

    public static string GetText(string key, string fallback = "") => Values.GetValueOrDefault(key) as string ?? fallback;

    public static void Set(string key, int value) => Put(key, value);

    public static void Set(string key, float value) => Put(key, float.IsFinite(value) ? value : throw new ArgumentOutOfRangeException(nameof(value), value, key));

    public static void Set(string key, string value) => Put(key, value);

    public static void Delete(string key) => s_changes += Values.Remove(key) ? 1 : 0;

    public static void DeleteAll()
    {
        s_changes += Values.Count;
        Values.Clear();
    }

    /// <summary>Writes what changed. When the disk refuses, that is logged and tried again the next time.</summary>
    public static void Flush()
    {
        if (s_written < s_changes)
            Tell(Write(Host.Current.Platform.Data, Format(), s_changes));
    }

    /// <summary>Does as <see cref="Flush"/>, but the game goes on while the disk takes its time.</summary>
    public static async Task FlushBeside()
    {
        (IFiles files, byte[] bytes, int changes) = (Host.Current.Platform.Data, Format(), s_changes);
        Tell(await files.Beside(() => Write(files, bytes, changes)));
    }

    /// <summary>Writes the file, unless it has something newer. On any thread.</summary>
    /// <returns>Why the disk didn't take it, or null.</returns>
    static Exception? Write(IFiles files, byte[] bytes, int changes)
    {
        lock (s_disk)
        {
            if (changes <= s_written)
                return null;
            try
            {
                SafeFile.Write(files, File, bytes);
                s_written = changes;
                return null;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                return error;
            }
        }
    }

    static void Tell(Exception? fault)
    {
        if (fault != null)
            Log.Error("The preferences can't be written", fault);
    }

    static void Put(string key, object value)
    {
        if (value.Equals(Values.GetValueOrDefault(key)))
            return;
        Values[key] = value;
        s_changes++;
    }

    static byte[] Format()
    {
        var bytes = new ArrayBufferWriter<byte>();
        using var writer = new Utf8JsonWriter(bytes, new() { Indented = true });
        writer.WriteStartObject();
        foreach ((string key, object value) in Values)
        {
            writer.WritePropertyName(key);
            if (value is int whole)
                writer.WriteNumberValue(whole);
            else if (value is float number)
                writer.WriteNumberValue(number);
            else
                writer.WriteStringValue((string)value);
        }
        writer.WriteEndObject();
        writer.Flush();
        return bytes.WrittenSpan.ToArray();
    }

    static Dictionary<string, object> Parse(byte[] bytes)
    {
        using var document = JsonDocument.Parse(bytes);
        return document.RootElement.EnumerateObject().ToDictionary(
            static property => property.Name,
            static property => property.Value.ValueKind == JsonValueKind.String ? property.Value.GetString()!
                : property.Value.TryGetInt32(out int whole) ? whole
                : (object)property.Value.GetSingle());
    }
}
