using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>What the backend's JSON needs again and again.</summary>
public static class CloudTool
{
    /// <summary>Whether a value of that kind is read as a T. Long numbers are never asked for.</summary>
    public static bool CheckType<T>(JTokenType type) => type switch
    {
        JTokenType.Integer => typeof(T) == typeof(int),
        JTokenType.Float => typeof(T) == typeof(float),
        JTokenType.String => typeof(T) == typeof(string),
        JTokenType.Boolean => typeof(T) == typeof(bool),
        JTokenType.Date => typeof(T) == typeof(DateTime),
        JTokenType.Guid => typeof(T) == typeof(Guid),
        JTokenType.Uri => typeof(T) == typeof(Uri),
        JTokenType.TimeSpan => typeof(T) == typeof(TimeSpan),
        _ => false,
    };

    /// <summary>Whether a text can be an answer of the backend; the record is told when not.</summary>
    public static bool ValidateJson(string text, CloudRequestState state)
    {
        if (!string.IsNullOrWhiteSpace(text) && CloudRequestState.LooksLikeReply(text))
            return true;
        state.Result = WebOutcome.DataError;
        return false;
    }

    /// <summary>A neutral value of that kind.</summary>
    public static JToken? GetDefaultType(JTokenType type) => type switch
    {
        JTokenType.Object => new JObject(),
        JTokenType.Array => new JArray(),
        JTokenType.Constructor => new JConstructor(),
        JTokenType.Property => new JProperty("default", JValue.CreateNull()),
        JTokenType.Comment or JTokenType.String or JTokenType.Raw => new JValue(""),
        JTokenType.Integer => new JValue(0),
        JTokenType.Float => new JValue(0f),
        JTokenType.Boolean => new JValue(false),
        JTokenType.Null or JTokenType.Undefined or JTokenType.Uri => null,
        JTokenType.Date => new JValue(default(DateTime)),
        JTokenType.Bytes => new JValue(Array.Empty<byte>()),
        JTokenType.Guid => new JValue(Guid.Empty),
        JTokenType.TimeSpan => new JValue(TimeSpan.Zero),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    /// <summary>The text by which the client tells whether a value has changed: a text by itself, all else as it is sent.</summary>
    public static string TextOf(JToken? value) => value switch
    {
        null => "null",
        { Type: JTokenType.String } => (string?)value ?? "null",
        _ => value.ToString(Formatting.None),
    };

    /// <summary>The value as a T, or the fallback when it is missing or can't be read as one.</summary>
    public static T? Convert<T>(JToken? value, T? fallback)
    {
        if (value is null or { Type: JTokenType.Null })
            return fallback;
        try
        {
            return value.ToObject<T>() ?? fallback;
        }
        catch (Exception error) when (error is JsonException or FormatException or OverflowException or InvalidCastException or ArgumentException)
        {
            return fallback;
        }
    }
}
