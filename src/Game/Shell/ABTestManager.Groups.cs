namespace Pebblewick;

partial class ABTestManager
{
    /// <summary>The player's groups in all tests of a type, in the save and as a property of the player for analytics.</summary>
    sealed class Groups(string key, Action<List<string>> report)
    {
        SerializableDictionary<string, int>? m_groups;

        SerializableDictionary<string, int> Stored => m_groups ??= ArchiveLoader.Load<SerializableDictionary<string, int>>(key);

        public List<string> Names => [.. Stored.Keys];

        public bool Has(string test) => Stored.ContainsKey(test);
        public int Get(string test) => Stored.GetValueOrDefault(test);

        public void Set(string test, int group)
        {
            if (Stored.TryGetValue(test, out int old) && old == group)
                return;
            Stored[test] = group;
            Save();
        }

        /// <summary>Forgets tests that are over.</summary>
        public void Keep(Func<string, bool> isOn)
        {
            List<string> over = [.. Stored.Keys.Where(test => !isOn(test))];
            if (over.Count == 0)
                return;
            over.ForEach(test => Stored.Remove(test));
            Save();
        }

        void Save()
        {
            ArchiveLoader.Save(key, Stored);
            report([.. Stored.Select(static entry => $"{entry.Key}_{entry.Value}")]);
        }
    }
}
