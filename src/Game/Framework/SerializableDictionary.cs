namespace Pebblewick;

/// <summary>A dictionary in the order in which its keys came, stored as a list of keys and one of their values.</summary>
public class SerializableDictionary<TKey, TValue> : OrderedDictionary<TKey, TValue>, IStored where TKey : notnull
{
    public TKey[] keys = [];
    public TValue[] values = [];

    void IStored.BeforeWrite() => (keys, values) = ([.. Keys], [.. Values]);

    void IStored.AfterRead()
    {
        Clear();
        foreach ((TKey key, TValue value) in keys.Zip(values))
        {
            if (!TryAdd(key, value))
                throw new FormatException($"The key \"{key}\" is there twice.");
        }
    }
}
