namespace Pebblewick;

partial class GameBundleManager
{
    /// <summary>An open bundle with the sprite atlases that the bundle list names for it.</summary>
    sealed class BundleAsset(AssetBundle bundle, BundleStructure.Bundle? listed)
    {
        const string LowQuality = "_low";

        readonly HashSet<string> m_atlases = [];

        public AssetBundle Bundle => bundle;

        public async Task LoadAllSpriteAtlasAsync()
        {
            foreach (string atlas in Wanted())
            {
                if (m_atlases.Add(atlas) && await bundle.LoadAsync<SpriteAtlas>(atlas) == null)
                    throw Missing(atlas);
            }
        }

        public void LoadAllSpriteAtlas()
        {
            foreach (string atlas in Wanted())
            {
                if (m_atlases.Add(atlas) && bundle.Load<SpriteAtlas>(atlas) == null)
                    throw Missing(atlas);
            }
        }

        /// <summary>One of each atlas: the small one for weak devices where there is one.</summary>
        IEnumerable<string> Wanted()
        {
            List<BundleStructure.ImageAtlas> all = listed?.atlas ?? [];
            bool high = GameApp.Instance?.OpenHighQuality ?? true;
            foreach (BundleStructure.ImageAtlas atlas in all)
            {
                if (atlas.name.EndsWith(LowQuality, StringComparison.Ordinal))
                    continue;
                yield return !high && all.Exists(other => other.name == atlas.name + LowQuality) ? atlas.name + LowQuality : atlas.name;
            }
        }

        static InvalidOperationException Missing(string atlas) => new($"图集[{atlas}]不存在请检查 BundleStructure.json !");
    }
}
