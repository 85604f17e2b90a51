namespace Pebblewick;

/// <summary>A store with a typed value for each key. For the main thread.</summary>
/// <param name="coreResources">Keys of numbers of which the store adds up how far they have moved; see <see cref="SaveIntChanges"/>.</param>
public abstract class BaseDB(params IEnumerable<string> coreResources)
{
    const string Change = "_Change";

    readonly HashSet<string> m_coreResources = [.. coreResources];
    bool m_lockWrite;

    protected abstract Dictionary<string, object> Values { get; }

    /// <summary>Writes everything where it stays; false when that failed or writing is locked.</summary>
    public abstract bool Save();

    public void LockWrite() => m_lockWrite = true;
    public void UnlockWrite() => m_lockWrite = false;
    public bool GetLockState() => m_lockWrite;

    public bool HasKey(string key) => Values.ContainsKey(key);

    /// <summary>Deletes a value, also while writing is locked.</summary>
    public void DeleteKey(string key) => Values.Remove(key);

    /// <summary>Deletes every key with that text in it.</summary>
    public void DeleteKeyByContainString(string str)
    {
        foreach (string key in Values.Keys.Where(key => key.Contains(str, StringComparison.Ordinal)).ToArray())
            DeleteKey(key);
    }

    public T Get<T>(string key, T defaultValue) => Values.GetValueOrDefault(key) is T value ? value : defaultValue;

    /// <summary>False while writing is locked.</summary>
    /// <exception cref="ArgumentException">Nothing can save such a value.</exception>
    public bool Set(string key, object value)
    {
        if (m_lockWrite)
            return false;
        // Found out only when everything is written, it would cost the player every save from here on.
        if (!SaveForm.CanHold(value))
            throw new ArgumentException($"The value of \"{key}\" can't be saved: {value?.GetType().Name ?? "null"}.", nameof(value));
        if (m_coreResources.Contains(key))
            SaveChanges(key, value);
        Values[key] = value;
        return true;
    }

    /// <summary>Adds to another key by how much a new value differs from the stored one. The value itself stays.</summary>
    public void SaveIntChanges(string key, int value) => Set(key + Change, Get(key + Change, 0) + value - Get(key, 0));

    /// <inheritdoc cref="SaveIntChanges"/>
    public void SaveLongChanges(string key, long value) => Set(key + Change, Get(key + Change, 0L) + value - Get(key, 0L));

    /// <inheritdoc cref="SaveIntChanges"/>
    public void SaveFloatChanges(string key, float value) => Set(key + Change, Get(key + Change, 0f) + value - Get(key, 0f));

    /// <summary>Does as <see cref="SaveIntChanges"/>, number by number. What one of the arrays doesn't have counts as 0.</summary>
    public void SaveIntArrayChanges(string key, int[] value)
    {
        int[] before = Get<int[]>(key, []), changes = Get<int[]>(key + Change, []);
        int[] sum = new int[Math.Max(value.Length, Math.Max(before.Length, changes.Length))];
        for (int i = 0; i < sum.Length; i++)
            sum[i] = changes.ElementAtOrDefault(i) + value.ElementAtOrDefault(i) - before.ElementAtOrDefault(i);
        Set(key + Change, sum);
    }

    void SaveChanges(string key, object value)
    {
        switch (value)
        {
            case int number: SaveIntChanges(key, number); break;
            case long number: SaveLongChanges(key, number); break;
            case float number: SaveFloatChanges(key, number); break;
            case int[] numbers: SaveIntArrayChanges(key, numbers); break;
        }
    }
}
