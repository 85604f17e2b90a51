namespace Pebblewick;

/// <summary>Remembers what was done today, by the calendar of the server's clock.</summary>
public static class PerDayLogicManager
{
    const string Key = "PerDayItems";

    static SerializableDictionary<string, int>? s_items;

    static SerializableDictionary<string, int> Items => s_items ??= ArchiveLoader.Load<SerializableDictionary<string, int>>(Key);

    public static int GetToday() => GameApp.Today;

    public static bool IsTodayExcuted(string flag) => Items.TryGetValue(flag, out int day) && day >= GetToday();

    public static void SetTodayExcute(string flag)
    {
        Items[flag] = GetToday();
        ArchiveLoader.Save(Key, Items);
    }
}
