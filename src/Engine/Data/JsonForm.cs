/*
 * Finds, by type, the form that turns a value into JSON and back. Of looks in a shared table that
 * begins with the simple types, the curve and the float structs; Make adds any other type when it
 * is first asked for. Forms call Of again for the types inside them, so nested data is handled
 * piece by piece. PlainForm wraps a pair of functions, and EnumForm leaves numbers to the form of
 * its underlying type.
 */
using System.Collections.Concurrent;
using System.Text.Json;

namespace Pebblewick.Engine;

/// <summary>How values of one type are written and read.</summary>
abstract class JsonForm
{
    /// <summary>
    /// The curve's functions call Of only when they run, since this table isn't assigned yet while
    /// its entries are made. Integers up to 32 bits are read as a long and narrowed with a check:
    /// 300 for a byte throws an OverflowException instead of wrapping to 44, and EngineJson.Read
    /// reports it with its line.
    /// </summary>
    static readonly ConcurrentDictionary<Type, JsonForm> s_forms = new(
    [
        Plain(false, static (writer, value) => writer.WriteBooleanValue(value), static (ref reader) => reader.GetBoolean()),
        Plain("", static (writer, value) => writer.WriteStringValue(value), static (ref reader) => reader.GetString()!),
        Plain((sbyte)0, static (writer, value) => writer.WriteNumberValue(value), static (ref reader) => checked((sbyte)Whole(ref reader))),
        Plain((byte)0, static (writer, value) => writer.WriteNumberValue(value), static (ref reader) => checked((byte)Whole(ref reader))),
        Plain((short)0, static (writer, value) => writer.WriteNumberValue(value), static (ref reader) => checked((short)Whole(ref reader))),
        Plain((ushort)0, static (writer, value) => writer.WriteNumberValue(value), static (ref reader) => checked((ushort)Whole(ref reader))),
        Plain(0, static (writer, value) => writer.WriteNumberValue(value), static (ref reader) => checked((int)Whole(ref reader))),
        Plain(0u, static (writer, value) => writer.WriteNumberValue(value), static (ref reader) => checked((uint)Whole(ref reader))),
        Plain(0L, static (writer, value) => writer.WriteNumberValue(value), static (ref reader) => Whole(ref reader)),
        Plain(0ul, static (writer, value) => writer.WriteNumberValue(value), static (ref reader) => reader.GetUInt64()),
        Plain(0f, static (writer, value) => writer.WriteNumberValue(Finite(value)), static (ref reader) => reader.GetSingle()),
        Plain(0d, static (writer, value) => writer.WriteNumberValue(double.IsFinite(value) ? value : 0), static (ref reader) => reader.GetDouble()),
        Plain(new Curve(), static (writer, value) => Of(typeof(CurveKey[])).Write(writer, value.Keys.ToArray()), static (ref reader) => new Curve((CurveKey[])Of(typeof(CurveKey[])).Read(ref reader, null)!)),
        new(typeof(CurveKey), new FloatsForm<CurveKey>("time", "value", "in", "out")),
        new(typeof(Vector2), new FloatsForm<Vector2>("x", "y")),
        new(typeof(Vector3), new FloatsForm<Vector3>("x", "y", "z")),
        new(typeof(Vector4), new FloatsForm<Vector4>("x", "y", "z", "w")),
        new(typeof(Quaternion), new FloatsForm<Quaternion>("x", "y", "z", "w")),
        new(typeof(Color), new FloatsForm<Color>("r", "g", "b", "a")),
        new(typeof(Rect), new FloatsForm<Rect>("x", "y", "width", "height")),
    ]);

    /// <summary>
    /// Threads that ask for a new type at the same moment may each run Make, but all get the one
    /// form that was stored. Make must therefore do no more than build a form.
    /// </summary>
    public static JsonForm Of(Type type) => s_forms.GetOrAdd(type, Make);

    /// <summary>What stands for a missing value; null where nothing can.</summary>
    public abstract object? Empty { get; }

    /// <summary>
    /// The value must be of this form's own type, as the forms cast it without asking.
    /// </summary>
    public abstract void Write(Utf8JsonWriter writer, object value);

    /// <summary>Reads the value at which the reader stands.</summary>
    /// <param name="old">Filled when it is a record, so that what the text lacks stays as it was.</param>
    public abstract object? Read(ref Utf8JsonReader reader, object? old);

    /// <summary>The number, or 0 when it isn't finite. JSON knows no such number, and writing one must not cost the whole save.</summary>
    protected static float Finite(float value) => float.IsFinite(value) ? value : 0;

    /// <summary>
    /// The order of the tests matters. Enumerations and List&lt;&gt; come before the refusal of
    /// System types, which would otherwise catch DayOfWeek and every list. Likewise HasKinds comes
    /// before the refusal of abstract types, so a marked interface gets its form.
    /// </summary>
    static JsonForm Make(Type type)
    {
        if (type.IsEnum)
            return new EnumForm(type);
        // True only for arrays of one dimension that start at 0; int[,] falls through and is
        // refused below.
        if (type.IsSZArray)
            return new ListForm(type, type.GetElementType()!);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return new ListForm(type, type.GetGenericArguments()[0]);
        if (type.IsDefined(typeof(HasKindsAttribute), inherit: false))
            return new KindsForm(type);
        if (type.IsAbstract || type.IsArray || type.IsSubclassOf(typeof(Delegate)) || type.Namespace?.StartsWith("System", StringComparison.Ordinal) == true)
            throw new NotSupportedException($"{type} has no form in JSON. Mark the field [NonSerialized], or store it as something else.");
        return new RecordForm(type);
    }

    /// <summary>Reads a whole number. A field that once held fractions may have become one since it was written.</summary>
    static long Whole(ref Utf8JsonReader reader) => reader.TryGetInt64(out long value) ? value : checked((long)reader.GetDouble());

    /// <summary>
    /// Takes the table's key from T, so the type of the empty value decides which type the entry
    /// serves: 0u is for uint, 0L for long.
    /// </summary>
    static KeyValuePair<Type, JsonForm> Plain<T>(T empty, Action<Utf8JsonWriter, T> write, PlainForm<T>.Reading read) where T : notnull =>
        new(typeof(T), new PlainForm<T>(empty, write, read));
}

sealed class PlainForm<T>(T empty, Action<Utf8JsonWriter, T> write, PlainForm<T>.Reading read) : JsonForm where T : notnull
{
    /// <summary>
    /// A delegate of its own, because Func can't pass the reader by ref, and a copied reader would
    /// leave the caller's where it was.
    /// </summary>
    public delegate T Reading(ref Utf8JsonReader reader);

    public override object Empty => empty;

    public override void Write(Utf8JsonWriter writer, object value) => write(writer, (T)value);

    public override object Read(ref Utf8JsonReader reader, object? old) => read(ref reader);
}

/// <summary>Written as its number; whoever writes data by hand may use the name.</summary>
sealed class EnumForm(Type type) : JsonForm
{
    /// <summary>
    /// Of is called here while it makes this form; that ends at once, as the number types are in
    /// the table from the start.
    /// </summary>
    readonly JsonForm m_number = Of(Enum.GetUnderlyingType(type));

    /// <summary>
    /// The value with number 0, even if no member has it.
    /// </summary>
    public override object Empty => Enum.ToObject(type, 0);

    public override void Write(Utf8JsonWriter writer, object value) => m_number.Write(writer, Convert.ChangeType(value, Enum.GetUnderlyingType(type)));

    public override object Read(ref Utf8JsonReader reader, object? old)
    {
        // A number is taken without a look at the members, so one that no member has is kept as it
        // is.
        if (reader.TokenType != JsonTokenType.String)
            return Enum.ToObject(type, m_number.Read(ref reader, null)!);
        string name = reader.GetString()!;
        // IsDefined wants one exact name, in the same case. Parse alone would also take "2" or "A,
        // B" as text.
        return Enum.IsDefined(type, name) ? Enum.Parse(type, name) : throw new FormatException($"\"{name}\" is no {type.Name}.");
    }
}
