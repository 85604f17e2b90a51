namespace Pebblewick;

/// <summary>Random numbers that come again with the same seed, whatever else the game draws meanwhile.</summary>
public sealed class TileRandom(int seed)
{
    readonly Random m_random = new(seed);

    public TileRandom() : this(Dice.Range(1, int.MaxValue)) { }

    /// <summary>From <paramref name="min"/> up to, not with, <paramref name="max"/>; <paramref name="min"/> when both are equal.</summary>
    public int Range(int min, int max) => max <= min ? min : m_random.Next(min, max);

    public void Shuffle<T>(IList<T> items)
    {
        for (int k = items.Count; k >= 2; k--)
        {
            int other = Range(0, k);
            (items[other], items[k - 1]) = (items[k - 1], items[other]);
        }
    }
}
