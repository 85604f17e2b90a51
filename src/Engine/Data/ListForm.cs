/*
 * Turns arrays and lists into JSON arrays and back, leaving each item to the form of the item
 * type. Read builds a new collection and ignores the old one. It ends on the closing bracket,
 * where the caller's next Read goes on.
 */
using System.Collections;
using System.Text.Json;

namespace Pebblewick.Engine;

sealed class ListForm(Type type, Type item) : JsonForm
{
    JsonForm? m_item;

    public override object Empty => type.IsArray ? Array.CreateInstance(item, 0) : Activator.CreateInstance(type)!;

    JsonForm Item => m_item ??= Of(item);

    public override void Write(Utf8JsonWriter writer, object value)
    {
        writer.WriteStartArray();
        foreach (object? one in (IList)value)
        {
            // A null item is stored as the empty value of its form; JSON null appears only where
            // that is null too.
            if ((one ?? Item.Empty) is { } written)
                Item.Write(writer, written);
            else
                writer.WriteNullValue();
        }
        writer.WriteEndArray();
    }

    public override object Read(ref Utf8JsonReader reader, object? old)
    {
        if (reader.TokenType != JsonTokenType.StartArray)
            throw new FormatException("A list should begin here.");
        // An array is gathered in a list first, since its length is known only at the closing
        // bracket.
        var list = (IList)Activator.CreateInstance(type.IsArray ? typeof(List<>).MakeGenericType(item) : type)!;
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            list.Add(reader.TokenType == JsonTokenType.Null ? Item.Empty : Item.Read(ref reader, null));
        if (!type.IsArray)
            return list;
        var array = Array.CreateInstance(item, list.Count);
        list.CopyTo(array, 0);
        return array;
    }
}
