namespace Pebblewick;

partial class GameBundleManager
{
    /// <summary>One known version of a bundle.</summary>
    public sealed class BundleVersionItem
    {
        public string bundle = "";
        public string hash128 = "";

        /// <summary>Where it was downloaded from; empty for one of the package.</summary>
        public string url = "";

        public List<string> dependencies = [];
        public int upgradeVersion;
    }

    /// <summary>Versions that outlive the run, under a key of the preferences.</summary>
    sealed class VersionList(string key)
    {
        readonly JsonTemplate<BundleVersionItem> m_stored = new();

        public bool IsEmpty => m_stored.values.Count == 0;
        public IReadOnlyList<BundleVersionItem> Items => m_stored.values;

        public BundleVersionItem? Find(string bundle) => m_stored.values.Find(item => item.bundle == bundle);
        public BundleVersionItem? WithHash(string hash) => m_stored.values.Find(item => item.hash128 == hash);

        /// <summary>False when nothing is stored that can be read.</summary>
        public bool Load()
        {
            m_stored.values.Clear();
            if (!Preferences.Has(key))
                return false;
            try
            {
                m_stored.values.AddRange(EngineJson.Read<JsonTemplate<BundleVersionItem>>(Preferences.GetText(key))?.values ?? []);
                return true;
            }
            catch (InvalidDataException error)
            {
                GameDebug.LogError(Tag, $"{key}: {error.Message}");
                return false;
            }
        }

        /// <summary>Changes and stores the list.</summary>
        public void Change(Action<List<BundleVersionItem>> change)
        {
            change(m_stored.values);
            Preferences.Set(key, EngineJson.Write(m_stored));
        }
    }
}
