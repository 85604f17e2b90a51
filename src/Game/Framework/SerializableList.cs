namespace Pebblewick;

/// <summary>A list that is stored as a record with a list.</summary>
public class SerializableList<T> : List<T>, IStored
{
    public List<T> data = [];

    public SerializableList() { }

    public SerializableList(IEnumerable<T> collection) : base(collection) { }

    void IStored.BeforeWrite() => data = [.. this];

    void IStored.AfterRead()
    {
        Clear();
        AddRange(data);
    }
}
