namespace Pebblewick;

/// <summary>The stored form of tables that are one list.</summary>
public class JsonTemplate<T>
{
    public List<T> values = [];
}
