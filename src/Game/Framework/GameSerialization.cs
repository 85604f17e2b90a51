using System.Text;
using Newtonsoft.Json;

namespace Pebblewick;

/// <summary>
/// The data forms of the game: the field-based one of saves and tables, the general one of the backend, and that of tables with rows of
/// several kinds, which is the field-based one as bytes. None of them takes the name of a type from data.
/// </summary>
public static class GameSerialization
{
    static readonly JsonSerializerSettings s_general = new() { TypeNameHandling = TypeNameHandling.None };

    public static string ToEngineJson(object obj, bool prettyPrint) => EngineJson.Write(Existing(obj), prettyPrint);
    public static string ToArborJson(object obj, bool prettyPrint) => JsonConvert.SerializeObject(Existing(obj), prettyPrint ? Formatting.Indented : Formatting.None, s_general);
    public static byte[] ToGraphJson(object obj, bool prettyPrint) => Encoding.UTF8.GetBytes(ToEngineJson(obj, prettyPrint));
    public static byte[] ToGraphBinary(object obj, bool prettyPrint) => ToGraphJson(obj, prettyPrint);

    // Blank text or no bytes give nothing; what doesn't fit throws.

    public static T? FromGraphJson<T>(byte[]? content) => EngineJson.Read<T>(content);
    public static T? FromGraphBinary<T>(byte[]? content) => EngineJson.Read<T>(content);
    public static T? FromEngineJson<T>(string? content) => EngineJson.Read<T>(content);
    public static T? FromArborJson<T>(string? content) => FromArborJson(content, typeof(T)) is T value ? value : default;

    public static object? FromArborJson(string? content, Type type) => string.IsNullOrWhiteSpace(content) ? null : JsonConvert.DeserializeObject(content, type, s_general);

    static object Existing(object? obj) => obj ?? throw new ArgumentException("序列化的对象是null");
}
