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

        /// <summary>False when nothing is stored that can be read.</summary>
        public bool Load()
        {
            m_stored.values.Clear();
            if (!Preferences.Has(key))
                return false;
            try
            {
                m_stored.values.AddRange(EngineJson.Read<JsonTemplate<BundleVersionItem>>(Preferences.GetText(key))?.values ?? []);
                m_stored.values.RemoveAll(static item => !BundleCache.IsHash(item.hash128));
                return true;
            }
            catch (InvalidDataException error)
            {
                GameDebug.LogError(Tag, $"{key}: {error.Message}");
                return false;
            }
        }

        /// <summary>Forgets what is stored, too.</summary>
        public void Clear()
        {
            m_stored.values.Clear();
            Preferences.Delete(key);
        }

        public void Set(List<BundleVersionItem> items)
        {
            m_stored.values = items;
            Store();
        }

        /// <summary>Takes the place of the other versions of its bundle.</summary>
        public void Set(BundleVersionItem version)
        {
            m_stored.values.RemoveAll(item => item.bundle == version.bundle);
            m_stored.values.Add(version);
            Store();
        }

        public void Remove(string hash)
        {
            if (m_stored.values.RemoveAll(item => item.hash128 == hash) > 0)
                Store();
        }

        void Store() => Preferences.Set(key, EngineJson.Write(m_stored));
    }
}
