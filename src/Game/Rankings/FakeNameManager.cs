using Pebblewick.GenData;

namespace Pebblewick;

/// <summary>Names for those who take part in rankings. Each comes once before any comes again.</summary>
public static class FakeNameManager
{
    const string Key = "FakeNameUserData";

    static readonly Dictionary<int, string> s_all = [];
    static FakeNameUserData? s_data;

    sealed class FakeNameUserData
    {
        /// <summary>The IDs of the names that have not come since the order was drawn.</summary>
        public List<int> waiting = [];
    }

    /// <summary>Null for one that isn't in the table any more.</summary>
    public static string? Get(int id)
    {
        Init();
        return s_all.GetValueOrDefault(id);
    }

    /// <param name="present">The names of those who take part already.</param>
    public static string GetFakeName(IEnumerable<string> present)
    {
        Init();
        s_data!.waiting.RemoveAll(static id => !s_all.ContainsKey(id));
        if (!s_data.waiting.Exists(IsFree))
            ShuffNames();
        List<int> waiting = s_data.waiting;
        int next = waiting.Exists(IsFree) ? waiting.Find(IsFree) : waiting.FirstOrDefault();
        waiting.Remove(next);
        ArchiveLoader.Save(Key, s_data);
        return s_all.GetValueOrDefault(next, "");

        bool IsFree(int id) => !present.Contains(s_all[id]);
    }

    static void ShuffNames() => s_data!.waiting = s_all.Keys.Shuffle();

    static void Init()
    {
        if (s_data != null)
            return;
        s_data = ArchiveLoader.Load<FakeNameUserData>(Key);
        foreach (FakeName name in ConfigLoader.Load<JsonTemplate<FakeName>>(nameof(FakeName), "LocalRankingManager", "没有Excel配置表：FakeName")?.values ?? [])
            s_all[name.ID] = name.robot_name.Trim();
    }
}
