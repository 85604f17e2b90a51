/*
 * Writes and reads an object field by field through reflection, with a form for each field type.
 * The field table is built at first use and serves both directions. Names in the JSON that match
 * no field are skipped, and fields that the JSON lacks keep the value they had. An IStored value
 * is told before its fields are written and after they are read.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Pebblewick.Engine;

/// <summary>A class or struct by its public fields, those of its base first.</summary>
sealed class RecordForm(Type type) : JsonForm
{
    readonly bool m_plain = type.IsValueType || type.GetConstructor(Type.EmptyTypes) != null;
    Field[]? m_fields;

    /// <param name="Endless">Its defaults would hold themselves again, so a missing one is left out.</param>
    readonly record struct Field(FieldInfo Info, JsonEncodedText Name, JsonForm Form, bool Endless);

    /// <summary>
    /// Without a public parameterless constructor the object is made with no constructor or field
    /// initializer run, so its fields start as zero or null.
    /// </summary>
    public override object Empty => m_plain ? Activator.CreateInstance(type)! : RuntimeHelpers.GetUninitializedObject(type);

    /// <summary>
    /// A class Node with a field of type Node is Endless: filling in a default for null would need
    /// another Node inside it, and so on.
    /// </summary>
    Field[] Fields => m_fields ??= [.. FieldsOf(type).Select(info =>
        new Field(info, JsonEncodedText.Encode(info.Name), FormOf(info), Holds(info.FieldType, type, [])))];

    public override void Write(Utf8JsonWriter writer, object value)
    {
        writer.WriteStartObject();
        WriteFields(writer, value);
        writer.WriteEndObject();
    }

    /// <summary>
    /// Writes no braces, so that KindsForm can put the kind into the same object first.
    /// </summary>
    public void WriteFields(Utf8JsonWriter writer, object value)
    {
        (value as IStored)?.BeforeWrite();
        foreach (Field field in Fields)
        {
            if ((field.Info.GetValue(value) ?? (field.Endless ? null : field.Form.Empty)) is not { } written)
                continue;
            writer.WritePropertyName(field.Name);
            field.Form.Write(writer, written);
        }
    }

    public override object Read(ref Utf8JsonReader reader, object? old)
    {
        object value = old ?? Empty;
        Field[] fields = Fields;
        int next = 0;
        Enter(ref reader);
        while (Next(ref reader))
        {
            int at = Find(fields, next, ref reader);
            reader.Read();
            // A null leaves the field as it is. Skip passes over a whole object or array, so the
            // loop goes on at the next name of this record.
            if (at < 0 || reader.TokenType == JsonTokenType.Null)
            {
                reader.Skip();
                continue;
            }
            (FieldInfo info, _, JsonForm form, _) = fields[at];
            // The present value goes along so that a nested record keeps what the JSON doesn't
            // mention. A struct comes out of GetValue as a boxed copy, so the result must be set
            // back.
            info.SetValue(value, form.Read(ref reader, info.GetValue(value)));
            next = at + 1;
        }
        (value as IStored)?.AfterRead();
        return value;
    }

    public static void Enter(ref Utf8JsonReader reader)
    {
        if (reader.TokenType != JsonTokenType.StartObject)
            throw new FormatException("A record should begin here.");
    }

    /// <summary>Goes to the next name of a record; false at its end.</summary>
    public static bool Next(ref Utf8JsonReader reader) => reader.Read() && reader.TokenType != JsonTokenType.EndObject;

    /// <summary>The field at whose name the reader stands, which mostly follows the one before.</summary>
    static int Find(Field[] fields, int next, ref Utf8JsonReader reader)
    {
        // With three fields and next at 2, the order is 2, 0, 1. After the last field next is 3,
        // which the remainder turns into 0.
        for (int i = 0; i < fields.Length; i++)
        {
            int at = (next + i) % fields.Length;
            if (reader.ValueTextEquals(fields[at].Name.EncodedUtf8Bytes))
                return at;
        }
        return -1;
    }

    static JsonForm FormOf(FieldInfo field)
    {
        try
        {
            return Of(field.FieldType);
        }
        catch (NotSupportedException error)
        {
            // Adds the class and field to the message, which shows where the unsupported type is
            // used.
            throw new NotSupportedException($"{field.DeclaringType!.Name}.{field.Name}: {error.Message}");
        }
    }

    /// <summary>
    /// DeclaredOnly keeps inherited fields from coming twice, as the recursion already brings them.
    /// Readonly and NonSerialized fields are left out.
    /// </summary>
    static IEnumerable<FieldInfo> FieldsOf(Type type) =>
        (type.BaseType is { } above ? FieldsOf(above) : []).Concat(type
            .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
            .Where(static field => !field.IsInitOnly && !field.IsDefined(typeof(NonSerializedAttribute)))
            .OrderBy(static field => field.MetadataToken));

    /// <summary>Whether a record of this type has one of the other type in it, at any depth.</summary>
    static bool Holds(Type type, Type other, HashSet<Type> seen) =>
        type == other || seen.Add(type) && Of(type) is RecordForm && FieldsOf(type).Any(field => Holds(field.FieldType, other, seen));
}
