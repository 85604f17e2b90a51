namespace Pebblewick;

/// <summary>What was downloaded before.</summary>
partial class GameBundleManager
{
    /// <summary>Knows the versions of bundles that were downloaded. A bundle is told by its address or its name.</summary>
    public interface IBundleCache
    {
        bool IsCached(string url, string hash);

        /// <summary>Drops every version but one.</summary>
        void ClearOtherCache(string url, string hash);

        void ClearAll();
        void ClearBundleCache(string bundleName);
    }

    sealed class DefaultBundleCache : IBundleCache
    {
        public bool IsCached(string url, string hash) => BundleCache.Has(url, hash);
        public void ClearOtherCache(string url, string hash) => BundleCache.ClearOthers(url, hash);
        public void ClearAll() => BundleCache.ClearAll();
        public void ClearBundleCache(string bundleName) => BundleCache.Clear(bundleName);
    }

    public static IBundleCache Cache { get; private set; } = new DefaultBundleCache();

    /// <summary>Takes the place of the game's own, before <see cref="Init"/>.</summary>
    public static void SetCacheApi(IBundleCache cacheApi) => Cache = cacheApi;
}
