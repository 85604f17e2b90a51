namespace Pebblewick;

/// <summary>A table of rows and columns, stored row by row.</summary>
public class SerializableArray<T> : IStored
{
    public int row;
    public int col;
    public T[] values;

    [NonSerialized] public T[,] array;

    public SerializableArray(int row, int col)
    {
        (this.row, this.col) = (row, col);
        (values, array) = (new T[row * col], new T[row, col]);
    }

    public T this[int row, int col]
    {
        get => array[row, col];
        set => array[row, col] = value;
    }

    // Without its constructor, as it stands for a missing one in a record, it has neither values nor an array.

    void IStored.BeforeWrite() => values = array == null ? [] : [.. array.Cast<T>()];

    void IStored.AfterRead()
    {
        values ??= [];
        if (row < 0 || col < 0 || values.Length < (long)row * col)
            throw new FormatException($"{values.Length} values are too few for {row} × {col}.");
        array = new T[row, col];
        for (int i = 0; i < row * col; i++)
            array[i / col, i % col] = values[i];
    }
}
