using Pebblewick.GenData;

namespace Pebblewick;

/// <summary>Sends the neighbours to the rankings: each comes once before anybody comes again.</summary>
public static class FakeNameManager
{
    const string Key = "FakeNameUserData";

    static readonly Dictionary<int, FakeName> s_all = [];
    static FakeNameUserData? s_data;

    sealed class FakeNameUserData
    {
        /// <summary>The ids of those who have not come since the order was drawn.</summary>
        public List<int> waiting = [];
    }

    /// <summary>Null for one who has moved away.</summary>
    public static FakeName? Get(int id)
    {
        Init();
        return s_all.GetValueOrDefault(id);
    }

    /// <summary>Pictures of some others, in any order.</summary>
    public static IEnumerable<string> GetOthers(int id, int count)
    {
        Init();
        return s_all.Values.Where(name => name.ID != id).Shuffle().Take(count).Select(static name => name.head);
    }

    /// <param name="present">Those who take part already.</param>
    /// <returns>The ID of the next neighbour.</returns>
    public static int GetFakeName(IEnumerable<int> present)
    {
        Init();
        s_data!.waiting.RemoveAll(static id => !s_all.ContainsKey(id));
        if (!s_data.waiting.Except(present).Any())
            ShuffNames();
        List<int> waiting = s_data.waiting;
        int next = waiting.Except(present).FirstOrDefault(waiting.FirstOrDefault());
        waiting.Remove(next);
        ArchiveLoader.Save(Key, s_data);
        return next;
    }

    static void ShuffNames() => s_data!.waiting = s_all.Keys.Shuffle();

    static void Init()
    {
        if (s_data != null)
            return;
        s_data = ArchiveLoader.Load<FakeNameUserData>(Key);
        foreach (FakeName name in ConfigLoader.Load<JsonTemplate<FakeName>>(nameof(FakeName), "LocalRankingManager", "没有Excel配置表：FakeName")?.values ?? [])
            s_all[name.ID] = name;
    }
}
