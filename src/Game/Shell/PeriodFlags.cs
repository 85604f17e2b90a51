namespace Pebblewick;

/// <summary>Remembers, under a key of the save, in which period something was last done. The number of the period grows with time.</summary>
public sealed class PeriodFlags(string key)
{
    SerializableDictionary<string, int>? m_items;

    SerializableDictionary<string, int> Items => m_items ??= ArchiveLoader.Load<SerializableDictionary<string, int>>(key);

    /// <summary>Whether it was done in this period, or in a later one, from which the clock has gone back since.</summary>
    public bool IsExecuted(string flag, int period) => Items.TryGetValue(flag, out int last) && last >= period;

    public void SetExecuted(string flag, int period)
    {
        Items[flag] = period;
        ArchiveLoader.Save(key, Items);
    }

    public void Clear(string flag)
    {
        if (Items.Remove(flag))
            ArchiveLoader.Save(key, Items);
    }
}
