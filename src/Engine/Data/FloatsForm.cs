/*
 * Treats a struct as a row of floats in memory and pairs each with the name at the same index. The
 * names must therefore follow the order of the struct's fields, one for each float. JsonForm holds
 * one such form for each vector-like type.
 */
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Pebblewick.Engine;

/// <summary>A small struct of floats, written as an object of them.</summary>
sealed class FloatsForm<T>(params string[] names) : JsonForm where T : unmanaged
{
    public override object Empty => default(T);

    public override void Write(Utf8JsonWriter writer, object value)
    {
        T vector = (T)value;
        // The span lies over the local copy, so writing to it in Read changes that copy and not
        // the boxed old value.
        Span<float> floats = MemoryMarshal.Cast<T, float>(MemoryMarshal.CreateSpan(ref vector, 1));
        writer.WriteStartObject();
        for (int i = 0; i < floats.Length; i++)
            writer.WriteNumber(names[i], Finite(floats[i]));
        writer.WriteEndObject();
    }

    public override object Read(ref Utf8JsonReader reader, object? old)
    {
        // Starts from the old value, so {"y": 2} read over (1, 5) gives (1, 2).
        T vector = old is T value ? value : default;
        Span<float> floats = MemoryMarshal.Cast<T, float>(MemoryMarshal.CreateSpan(ref vector, 1));
        RecordForm.Enter(ref reader);
        while (RecordForm.Next(ref reader))
        {
            int i = Array.IndexOf(names, reader.GetString());
            reader.Read();
            if (i < 0)
                reader.Skip();
            else
                floats[i] = reader.GetSingle();
        }
        return vector;
    }
}
