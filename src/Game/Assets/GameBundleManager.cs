namespace Pebblewick;

/// <summary>Brings asset bundles onto the device and into memory, and finds assets in them by name.</summary>
public static partial class GameBundleManager
{
    const string Tag = nameof(GameBundleManager);

    public enum RemoteServerType { Local, Test, Release }

    /// <summary>How a caller sets a request up. The chain ends with <see cref="Start"/>, in the same frame.</summary>
    public interface IBundleRequestAction
    {
        /// <summary>Asked at the start; false drops the request without a word.</summary>
        IBundleRequestAction OnCondition(Func<bool> condition);

        /// <summary>The bundle is ready. Never comes for a request that failed for good.</summary>
        IBundleRequestAction OnComplete(Action<IBundleRequestState> callback);

        IBundleRequestAction OnStart(Action<IBundleRequestState> callback);
        IBundleRequestAction OnProgressChange(Action<IBundleRequestState> callback);
        IBundleRequestAction SetTag(object? tag);
        IBundleRequestAction SetGroup(string group);
        void Start();
    }

    /// <summary>Whoever asks for bundles, and knows how they are used.</summary>
    public interface IBundleOwner
    {
        /// <summary>Whether the pictures of a bundle are seen now and then only, and may leave the memory meanwhile.</summary>
        bool SeldomShows(string bundle);
    }

    public interface IBundleRequestState
    {
        float GetProgress();
        object? GetTag();
        string GetGroup();
        BundleRequest.State GetState();
        string GetBundleName();
        bool IsComplete();
        bool IsDownloading();
        ulong GetSize();
        ulong GetDownloadedSize();
        string GetUrl();
    }

    /// <summary>What builders answer when nothing needs doing. Its callbacks never run.</summary>
    public static IBundleRequestAction EmptyRequest { get; } = new BundleRequest();

    /// <summary>Owns what others ask for; null before the first state.</summary>
    internal static IBundleOwner? CurrentOwner { get; set; }

    /// <summary>A request has succeeded; told just before its own completion.</summary>
    public static event Action<IBundleRequestState>? OnBundleComplete;

    /// <summary>A request has failed for good.</summary>
    public static event Action<IBundleRequestState>? OnBundleErrorHappen;

    /// <summary>Requests have failed for good, and no others are left.</summary>
    public static event Action<List<BundleRequest>>? OnErrorHappen;

    /// <summary>A request is on its way; with the progress of all of its kind together.</summary>
    public static event Action<IBundleRequestState, float>? OnBundleProgressChange;

    /// <summary>
    /// A bundle is about to be downloaded. One that was expected in the package waits until a listener calls what comes with it, so that the player can be
    /// asked; one that comes for later doesn't, and brings null.
    /// </summary>
    public static event Action<IBundleRequestState, Action?>? OnBeforeDownload;

    /// <summary>Brings a bundle into memory.</summary>
    /// <param name="autoLoadAtlas">Opens its sprite atlases, too, before it counts as loaded.</param>
    public static IBundleRequestAction LoadBundle(string bundleName, bool autoLoadAtlas)
    {
        if (s_loading.Has(bundleName))
            return Nothing($"Bundle:{bundleName} 已在请求队列!");
        if (s_loaded.ContainsKey(bundleName))
            return Nothing($"Bundle:{bundleName} 已经装载成功!");
        if (s_serverVersions.Find(bundleName) is { } server)
            return new BundleRequest(bundleName, server.url, server.hash128, BundleRequest.State.CacheLoad, autoLoadAtlas);
        BundleVersionItem? local = s_localVersions.Find(bundleName);
        // The package can be opened without its manifest.
        if (local != null || BundleStructure.Find(bundleName) is { local: true })
            return new BundleRequest(bundleName, "", local?.hash128 ?? "", BundleRequest.State.Local, autoLoadAtlas);
        return Nothing($"BundleVersionItem is null:{bundleName}");
    }

    /// <summary>Fetches a bundle into the download cache, for later.</summary>
    public static IBundleRequestAction DownloadBundle(string bundleName)
    {
        if (s_loading.Has(bundleName) || s_downloading.Has(bundleName) || s_loaded.ContainsKey(bundleName) || s_serverVersions.Find(bundleName) != null)
            return EmptyRequest;
        return s_localVersions.Find(bundleName) is { } local && !Cache.IsCached(ReleaseAddress(bundleName), local.hash128)
            ? new BundleRequest(bundleName, ReleaseAddress(bundleName), local.hash128, BundleRequest.State.Download, autoLoadAtlas: false)
            : EmptyRequest;
    }

    static IBundleRequestAction Nothing(string why)
    {
        Log.Error(why);
        return EmptyRequest;
    }
}
