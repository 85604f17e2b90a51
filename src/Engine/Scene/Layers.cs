namespace Pebblewick.Engine;

/// <summary>The layers by which cameras choose what they draw.</summary>
public static class Layers
{
    public const int Default = 0, UI = 5, Drag = 7, Map = 8, Agile = 9, Game = 10;

    static readonly Dictionary<string, int> s_numbers = new(StringComparer.Ordinal)
    {
        [nameof(Default)] = Default,
        [nameof(UI)] = UI,
        [nameof(Drag)] = Drag,
        [nameof(Map)] = Map,
        [nameof(Agile)] = Agile,
        [nameof(Game)] = Game,
    };

    /// <summary>The number of a layer, or -1 for an unknown name.</summary>
    public static int Find(string name) => s_numbers.GetValueOrDefault(name, -1);

    /// <exception cref="FormatException">There is no layer of that name.</exception>
    public static int Parse(string name) => s_numbers.TryGetValue(name, out int layer) ? layer : throw new FormatException($"There is no layer \"{name}\".");

    /// <summary>The bits of some layers together, as cameras use them.</summary>
    public static int Mask(params ReadOnlySpan<int> layers)
    {
        int mask = 0;
        foreach (int layer in layers)
            mask |= 1 << layer;
        return mask;
    }
}
