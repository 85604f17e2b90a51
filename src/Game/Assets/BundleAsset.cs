namespace Pebblewick;

partial class GameBundleManager
{
    /// <summary>An open bundle with the sprite atlases that the bundle list names for it.</summary>
    sealed class BundleAsset(AssetBundle bundle, BundleStructure.Bundle? listed)
    {
        /// <summary>Whether the small atlases are opened. Decided once, so that a switch in between brings no sprite twice.</summary>
        readonly bool m_small = UsesSmallAtlases;

        public AssetBundle Bundle => bundle;

        IEnumerable<string> Atlases => from atlas in listed?.atlas ?? [] where !atlas.name.EndsWith(AtlasFile.Small, StringComparison.Ordinal) select atlas.name;

        public void LoadSpriteAtlas(string atlas)
        {
            if (bundle.Load<SpriteAtlas>(Variant(atlas)) == null)
                throw Missing(atlas);
        }

        public void LoadAllSpriteAtlas()
        {
            foreach (string atlas in Atlases)
                LoadSpriteAtlas(atlas);
        }

        public async Task LoadSpriteAtlasAsync(string atlas)
        {
            if (await bundle.LoadAsync<SpriteAtlas>(Variant(atlas)) == null)
                throw Missing(atlas);
        }

        /// <summary>Reads them side by side on other threads.</summary>
        public Task LoadAllSpriteAtlasAsync() => Task.WhenAll(Atlases.Select(LoadSpriteAtlasAsync));

        /// <summary>The small one for weak devices, where there is one.</summary>
        string Variant(string atlas) =>
            m_small && listed?.atlas.Exists(other => other.name == atlas + AtlasFile.Small) == true ? atlas + AtlasFile.Small : atlas;

        static InvalidDataException Missing(string atlas) => new($"图集[{atlas}]不存在请检查 BundleStructure.json !");
    }
}
