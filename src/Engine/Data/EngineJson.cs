using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Pebblewick.Engine;

/// <summary>
/// The form of tables and saved records: public fields by name in the order of their declaration, enumerations as numbers, vectors
/// as {x, y, z}, colours as {r, g, b, a}, curves as lists of their keys. Fields marked <see cref="NonSerializedAttribute"/> stay
/// out. Reading ignores unknown names and leaves alone what the text lacks. Nothing is written as null: a missing record stands
/// there with its defaults, a missing list is empty. Any thread may use it.
/// </summary>
public static class EngineJson
{
    static readonly JsonWriterOptions s_plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    static readonly JsonWriterOptions s_indented = s_plain with { Indented = true };

    public static string Write(object value, bool indented = false)
    {
        var bytes = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(bytes, indented ? s_indented : s_plain))
            JsonForm.Of(value.GetType()).Write(writer, value);
        return Encoding.UTF8.GetString(bytes.WrittenSpan);
    }

    /// <summary>Blank text gives nothing. Any other that doesn't fit throws an <see cref="InvalidDataException"/> with the line.</summary>
    public static T? Read<T>(string? text) => string.IsNullOrWhiteSpace(text) ? default : Read<T>(Encoding.UTF8.GetBytes(text));

    /// <summary>Reads a value out of UTF-8.</summary>
    public static T? Read<T>(ReadOnlySpan<byte> text) => Read(text, typeof(T)) is T value ? value : default;

    /// <summary>
    /// Reads a value of a type that is only known when it runs. The line of a mistake is also its <see cref="Exception.Data"/> "line".
    /// </summary>
    public static object? Read(ReadOnlySpan<byte> text, Type type)
    {
        text = text.StartsWith(Encoding.UTF8.Preamble) ? text[Encoding.UTF8.Preamble.Length..] : text;
        if (text.IndexOfAnyExcept(" \t\r\n"u8) < 0)
            return null;
        var reader = new Utf8JsonReader(text);
        try
        {
            reader.Read();
            object? value = JsonForm.Of(type).Read(ref reader, null);
            reader.Read();   // refuses what follows the value
            return value;
        }
        catch (Exception error) when (error is JsonException or FormatException or OverflowException or InvalidOperationException)
        {
            int line = text[..(int)reader.BytesConsumed].Count((byte)'\n') + 1;
            throw new InvalidDataException($"This is not a {type.Name}, line {line}: {error.Message}", error) { Data = { ["line"] = line } };
        }
    }
}
