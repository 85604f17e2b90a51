namespace Pebblewick;

/// <summary>Which version of each bundle to use, and where the servers are.</summary>
partial class GameBundleManager
{
    const string Platform = "android/", LastBuild = "LocalBundleBuild", LastVersion = "LocalBundleVersionNum";

    /// <summary>The versions of this build.</summary>
    static readonly VersionList s_localVersions = new("LocalBundleVersions");

    /// <summary>The versions that were downloaded. They go before the build's own.</summary>
    static readonly VersionList s_serverVersions = new("ServerBundleVersions");

    static List<string> s_backupUrls = [];
    static string s_serverUrl = "";
    static RemoteServerType s_serverType;

    /// <summary>Weak devices take the small pictures, where there are some.</summary>
    internal static bool UsesSmallAtlases { get; set; }

    /// <summary>The number of the content that was taken over since the game was installed; 0 while it is the build's own.</summary>
    public static int LocalBundleVersionNum => Preferences.GetInt(LastVersion);

    /// <summary>Must have ended before any bundle is asked for.</summary>
    /// <param name="cdnurl">The content server that is best for the player. Blank: the package has to do.</param>
    /// <param name="isUpgrade">The save was last played with another build, which counts where this machine has not noted its own.</param>
    public static async Task Init(RemoteServerType serverType, string cdnurl, List<string>? backupUrls, bool isUpgrade = false)
    {
        (s_serverType, s_serverUrl, s_backupUrls) = (serverType, cdnurl, backupUrls ?? []);
        GameDebug.Log(Tag, $"best url:{cdnurl}");
        foreach (string url in s_backupUrls)
            GameDebug.Log(Tag, $"backup url:{url}");

        bool updated = IsUpdated(isUpgrade);
        if (updated)
        {
            s_localVersions.Clear();
            ForgetUpgrades();
        }
        else if (BundleStructure.NeedClearLocalBundleVersion)
        {
            s_localVersions.Clear();
            BundleStructure.NeedClearLocalBundleVersion = false;
        }
        s_forcedVersions.Load();
        s_upgradeVersions.Load();
        if (!s_localVersions.Load() || IsOfAnotherBuild())
            await LoadLocalManifest();
        s_serverVersions.Load();
        if (updated)
            DropOutdatedDownloads();
    }

    static void ForgetUpgrades()
    {
        s_forcedVersions.Clear();
        s_upgradeVersions.Clear();
        AgreeUpgrade = false;
        Preferences.Delete(LastVersion);
        Preferences.Delete(StructureVersion);
        BundleStructure.UpgradedBundleStructure = "";
    }

    /// <summary>Deletes all that was downloaded. The next start begins with what came with the game.</summary>
    public static void ClearCache()
    {
        ForgetUpgrades();
        s_serverVersions.Clear();
        BundleStructure.NeedClearLocalBundleVersion = true;   // until then this run needs them
        Cache.ClearAll();
    }

    /// <summary>True when the bundle can be loaded without a download.</summary>
    public static bool ExistInLocal(string bundle) =>
        s_serverVersions.Find(bundle) != null
        || BundleStructure.Find(bundle) is { local: true }
        || s_localVersions.Find(bundle) is { } version && Cache.IsCached(ReleaseAddress(bundle), version.hash128);

    /// <summary>Where a bundle was downloaded from; null for one that came with the game.</summary>
    public static string? GetBundleUrl(string bundleName) => s_serverVersions.Find(bundleName)?.url;

    /// <summary>Asks every content server in turn whether it is there.</summary>
    /// <param name="onComplete">After each: its place, from 0 for the first one, how it went, and the seconds that it took.</param>
    public static async Task Ping(Action<int, WebOutcome, float> onComplete)
    {
        string[] servers = [s_serverUrl, .. s_backupUrls];
        for (int i = 0; i < servers.Length; i++)
        {
            double asked = Time.Real;
            using var request = WebRequest.Get(servers[i] + "/ping");
            await request.Send();
            onComplete(i, request.Outcome, (float)(Time.Real - asked));
        }
    }

    /// <summary>Whether another build ran on this machine the last time. The save may come from another one, where it was updated long ago.</summary>
    static bool IsUpdated(bool isUpgrade)
    {
        int build = BundleReleaseManifest.Current.cdnVersion;
        int last = Preferences.GetInt(LastBuild, isUpgrade ? 0 : build);
        Preferences.Set(LastBuild, build);
        return last != build;
    }

    /// <summary>Whether the stored versions are those of another build. Developers build new content without a new version number.</summary>
    static bool IsOfAnotherBuild() =>
        BundleStructure.Instance.Bunldes.Exists(static bundle => s_localVersions.Find(bundle.name) == null)
        || s_localVersions.Items.Any(static version => BundleStructure.Find(version.bundle) == null);

    static async Task LoadLocalManifest()
    {
        string path = PackagePath(BundleManifest.Bundle);
        try
        {
            Take(ReadManifest(await AssetBundle.Open(BundleManifest.Bundle, Host.Current.Platform.Package, path)));
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            GameDebug.LogError(Tag, $"LoadManifest error! {path} {error.Message}");
        }
    }

    /// <summary>Reads the manifest out of its bundle, which is of no more use then.</summary>
    static BundleManifest ReadManifest(AssetBundle bundle)
    {
        try
        {
            return bundle.Load<BundleManifest>(BundleManifest.Path) ?? throw new InvalidDataException($"There is no manifest in {bundle.Name}.");
        }
        finally
        {
            bundle.Unload();
        }
    }

    static void Take(BundleManifest manifest)
    {
        List<BundleVersionItem> versions = [];
        foreach (BundleStructure.Bundle listed in BundleStructure.Instance.Bunldes)
        {
            if (manifest.Bundles.Find(entry => entry.Name == listed.name) is not { } entry)
            {
                GameDebug.LogError(Tag, $"The manifest lacks the bundle {listed.name}.");
                continue;
            }
            versions.Add(new() { bundle = entry.Name, hash128 = entry.Hash, dependencies = entry.Dependencies });
            DropOtherDownloads(entry.Name, entry.Hash);
        }
        s_localVersions.Set(versions);
    }

    /// <summary>After an update of the game, what was downloaded for the old one and differs is of no use.</summary>
    static void DropOutdatedDownloads()
    {
        foreach (BundleVersionItem local in s_localVersions.Items)
        {
            if (s_serverVersions.Find(local.bundle) is { } server && server.hash128 != local.hash128)
            {
                s_serverVersions.Remove(server.hash128);
                DropOtherDownloads(local.bundle, local.hash128);
            }
        }
    }

    static void DropOtherDownloads(string bundle, string keptHash)
    {
        try
        {
            Cache.ClearOtherCache(BundleStructure.GetBundlePackageName(bundle), keptHash);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            GameDebug.LogError(Tag, $"删除Bundle缓存失败：{bundle} {error.Message}");
        }
    }

    static string PackagePath(string bundle) => $"bundles/{BundleStructure.GetBundlePackageName(bundle)}";

    static string ReleaseAddress(string bundle) => ReleaseAddress(bundle, s_serverUrl);

    static string ReleaseAddress(string bundle, string server)
    {
        string folder = s_serverType switch
        {
            RemoteServerType.Release => server + "/release/",
            RemoteServerType.Test => server + "/test/",
            _ => "",
        };
        return $"{folder}{Platform}{BundleReleaseManifest.Current.cdnVersion}/{BundleStructure.GetBundlePackageName(bundle)}";
    }

    /// <summary>False where no server is set; then nobody is asked.</summary>
    static bool IsServer(string url) => url.Contains("://", StringComparison.Ordinal);

    partial class BundleRequest
    {
        /// <summary>Notes what was downloaded, so that the next start finds it.</summary>
        void Record()
        {
            s_serverVersions.Set(new BundleVersionItem { bundle = m_bundleName, hash128 = m_hash, url = m_url });
            if (m_state is State.ForceUpgrade or State.HotUpgrade)
                UseUpgraded(m_state == State.ForceUpgrade ? s_forcedVersions : s_upgradeVersions, m_bundleName, m_hash);
        }
    }
}
