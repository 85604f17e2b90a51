/*
 * Stores a value whose exact type varies, by writing the short name of that type as the first
 * property of its object. Write then has the RecordForm of that type add the fields. Read finds
 * the name and lets the same form read the whole object.
 */
using System.Text.Json;

namespace Pebblewick.Engine;

/// <summary>Records of several kinds; see <see cref="HasKindsAttribute"/>.</summary>
sealed class KindsForm(Type type) : JsonForm
{
    const string Kind = "kind";

    /// <summary>
    /// Keyed by the name without its namespace, so two concrete kinds with equal names would make
    /// ToDictionary throw.
    /// </summary>
    readonly Dictionary<string, RecordForm> m_kinds = type.Assembly.GetTypes()
        .Where(kind => type.IsAssignableFrom(kind) && !kind.IsAbstract && !kind.IsGenericType)
        .ToDictionary(static kind => kind.Name, static kind => new RecordForm(kind));

    public override object? Empty => null;

    public override void Write(Utf8JsonWriter writer, object value)
    {
        string kind = value.GetType().Name;
        writer.WriteStartObject();
        writer.WriteString(Kind, kind);
        m_kinds[kind].WriteFields(writer, value);
        writer.WriteEndObject();
    }

    public override object Read(ref Utf8JsonReader reader, object? old)
    {
        // KindAhead moves a copy of the reader, so this one still stands at the opening brace that
        // form.Read needs.
        string? kind = KindAhead(reader);
        return kind != null && m_kinds.TryGetValue(kind, out RecordForm? form)
            ? form.Read(ref reader, null)
            : throw new FormatException($"\"{kind}\" is no kind of {type.Name}.");
    }

    static string? KindAhead(Utf8JsonReader reader)
    {
        RecordForm.Enter(ref reader);
        while (RecordForm.Next(ref reader))
        {
            bool found = reader.ValueTextEquals(Kind);
            reader.Read();
            if (found)
                return reader.GetString();
            reader.Skip();
        }
        return null;
    }
}
