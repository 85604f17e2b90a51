namespace Pebblewick.Engine;

/// <summary>A set of layers with a bit for each. Templates write it as a list of their names, which may be empty.</summary>
public readonly record struct LayerMask(int Bits)
{
    public static implicit operator int(LayerMask mask) => mask.Bits;
    public static implicit operator LayerMask(int bits) => new(bits);

    /// <exception cref="FormatException">There is no layer of one of the names.</exception>
    public static LayerMask Parse(string names)
    {
        int mask = 0;
        foreach (string name in names.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            mask |= 1 << Layers.Parse(name);
        return mask;
    }
}
