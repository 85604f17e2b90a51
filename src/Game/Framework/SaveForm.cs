using System.IO.Compression;
using System.Text;

namespace Pebblewick;

/// <summary>
/// The bytes of a save, packed with a checksum: how many values there are, then for each its key, the number of its kind, and itself.
/// </summary>
static class SaveForm
{
    const long MostBytes = 64 << 20;

    // Saves name a kind by its place here, so new ones come last.
    static readonly Kind[] s_kinds =
    [
        Of(static (writer, value) => writer.Write(value), static reader => reader.ReadInt32()),
        Of(static (writer, value) => writer.Write(value), static reader => reader.ReadInt64()),
        Of(static (writer, value) => writer.Write(value), static reader => reader.ReadSingle()),
        Of(static (writer, value) => writer.Write(value), static reader => reader.ReadDouble()),
        Of(static (writer, value) => writer.Write(value), static reader => reader.ReadString()),
        Of(
            static (writer, value) =>
            {
                writer.Write(value.X);
                writer.Write(value.Y);
                writer.Write(value.Z);
            },
            static reader => new Vector3(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle())),
        Of(
            static (writer, value) => WriteAll(writer, value, writer.Write),
            static reader => ReadAll(reader, reader.ReadInt32).ToArray()),
        Of(
            static (writer, value) => WriteAll(writer, value, writer.Write),
            static reader => ReadAll(reader, reader.ReadString)),
        Of(static (writer, value) => writer.Write(value), static reader => reader.ReadBoolean()),
        Of(
            static (writer, value) =>
            {
                writer.Write(value.Length);
                writer.Write(value);
            },
            static reader => reader.ReadBytes(reader.ReadInt32())),
        .. Collections<int>(), .. Collections<long>(), .. Collections<float>(), .. Collections<double>(), .. Collections<string>(), .. Collections<Vector3>(), .. Collections<bool>(),
    ];

    readonly record struct Kind(Type Type, Action<BinaryWriter, object> Write, Func<BinaryReader, object> Read);

    public static bool CanHold(object? value) => KindOf(value) >= 0;

    public static byte[] Write(Dictionary<string, object> values)
    {
        var bytes = new MemoryStream();
        using (var packed = new GZipStream(bytes, CompressionLevel.Fastest))
        using (var writer = new BinaryWriter(packed, Encoding.UTF8))   // by itself it would refuse a text cut within a character
        {
            writer.Write(values.Count);
            foreach ((string key, object value) in values)
            {
                int kind = KindOf(value);
                writer.Write(key);
                writer.Write((byte)kind);
                s_kinds[kind].Write(writer, value);
            }
        }
        return bytes.ToArray();
    }

    /// <exception cref="InvalidDataException">The bytes are cut or altered, or no save at all.</exception>
    public static Dictionary<string, object> Read(byte[] bytes)
    {
        try
        {
            var unpacked = new MemoryStream();
            using (var packed = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress))
                Unpack(packed, unpacked);
            unpacked.Position = 0;
            using var reader = new BinaryReader(unpacked);
            Dictionary<string, object> values = [];
            for (int left = reader.ReadInt32(); left > 0; left--)
            {
                string key = reader.ReadString();
                int kind = reader.ReadByte();
                if (kind >= s_kinds.Length)
                {
                    values[DB.BuildKey] = int.MaxValue;   // only a newer build can have written it, and only that can read the rest
                    break;
                }
                values.Add(key, s_kinds[kind].Read(reader));
            }
            return values;
        }
        catch (Exception error) when (error is IOException or FormatException or ArgumentException or IndexOutOfRangeException)
        {
            throw new InvalidDataException("The save is damaged.", error);
        }
    }

    /// <summary>Unpacks to the end, where the checksum stands. A few bytes could be made to unpack to more than the machine has.</summary>
    static void Unpack(Stream packed, Stream unpacked)
    {
        byte[] part = new byte[1 << 16];
        for (int count; (count = packed.Read(part)) > 0;)
        {
            if (unpacked.Length + count > MostBytes)
                throw new IOException("It is larger than any save.");
            unpacked.Write(part, 0, count);
        }
    }

    static int KindOf(object? value) => Array.FindIndex(s_kinds, kind => kind.Type == value?.GetType());

    static Kind Of<T>(Action<BinaryWriter, T> write, Func<BinaryReader, T> read) where T : notnull =>
        new(typeof(T), (writer, value) => write(writer, (T)value), reader => read(reader));

    /// <summary>The kinds for several values of a type: in a list, by texts, and by numbers.</summary>
    static Kind[] Collections<T>() where T : notnull =>
    [
        Of(static (writer, list) => WriteAll(writer, list, item => WriteOne(writer, item)), static reader => ReadAll(reader, () => ReadOne<T>(reader))),
        Map<string, T>(), Map<int, T>(),
    ];

    static Kind Map<TKey, TValue>() where TKey : notnull where TValue : notnull => Of(
        static (writer, map) => WriteAll(writer, map, pair =>
        {
            WriteOne(writer, pair.Key);
            WriteOne(writer, pair.Value);
        }),
        static reader => new Dictionary<TKey, TValue>(ReadAll(reader, () => KeyValuePair.Create(ReadOne<TKey>(reader), ReadOne<TValue>(reader)))));

    static void WriteOne<T>(BinaryWriter writer, T value) where T : notnull => s_kinds[KindOf(value)].Write(writer, value);

    static T ReadOne<T>(BinaryReader reader) => (T)Array.Find(s_kinds, static kind => kind.Type == typeof(T)).Read(reader);

    static void WriteAll<T>(BinaryWriter writer, IReadOnlyCollection<T> list, Action<T> write)
    {
        writer.Write(list.Count);
        foreach (T item in list)
            write(item);
    }

    static List<T> ReadAll<T>(BinaryReader reader, Func<T> read)
    {
        List<T> list = [];
        for (int left = reader.ReadInt32(); left > 0; left--)
            list.Add(read());
        return list;
    }
}
