namespace Pebblewick;

/// <summary>Which version of each bundle to use, and where the servers are.</summary>
partial class GameBundleManager
{
    const string Platform = "android/";

    static readonly VersionList s_localVersions = new("LocalBundleVersions");
    static readonly VersionList s_serverVersions = new("ServerBundleVersions");
    static readonly VersionList s_forcedVersions = new("ForceBundleVersions");

    static List<string> s_backupUrls = [];
    static string s_serverUrl = "";
    static RemoteServerType s_serverType;

    static Action? s_forceComplete;
    static Action<List<BundleRequest>>? s_forceError;

    /// <summary>Must have ended before any bundle is asked for.</summary>
    /// <param name="cdnurl">The content server that is best for the player. Blank: the package has to do.</param>
    public static async Task Init(RemoteServerType serverType, string cdnurl, List<string>? backupUrls)
    {
        (s_serverType, s_serverUrl, s_backupUrls) = (serverType, cdnurl, backupUrls ?? []);
        GameDebug.Log(Tag, $"best url:{cdnurl}");
        bool updated = GameApp.installState == GameApp.InstallState.Upgrade;
        if (updated || BundleStructure.NeedClearLocalBundleVersion)
            Preferences.Delete("LocalBundleVersions");
        if (updated)
        {
            Preferences.Delete("ForceBundleVersions");
            Preferences.Delete("UpgradedBundleStructure");
        }
        else
            BundleStructure.NeedClearLocalBundleVersion = false;

        s_forcedVersions.Load();
        if (!s_localVersions.Load() || IsOfAnotherBuild())
            await LoadLocalManifest();
        s_serverVersions.Load();
        if (updated)
            DropOutdatedDownloads();
    }

    /// <summary>True when the bundle can be loaded without a download.</summary>
    public static bool ExistInLocal(string bundle) =>
        s_serverVersions.Find(bundle) != null
        || BundleStructure.Find(bundle) is { local: true }
        || s_localVersions.Find(bundle) is { } version && BundleCache.Has(bundle, version.hash128);

    /// <summary>Developers build new content without a new version number.</summary>
    static bool IsOfAnotherBuild() =>
        BundleStructure.Instance.Bunldes.Exists(bundle => s_localVersions.Find(bundle.name) == null)
        || s_localVersions.Items.Any(version => BundleStructure.Find(version.bundle) == null);

    static async Task LoadLocalManifest()
    {
        string path = PackagePath(BundleManifest.Bundle);
        try
        {
            AssetBundle bundle = await AssetBundle.Open(BundleManifest.Bundle, Host.Current.Platform.Package, path);
            BundleManifest manifest = bundle.Load<BundleManifest>(BundleManifest.Path) ?? throw new InvalidDataException("no manifest");
            bundle.Unload();
            s_localVersions.Change(items => Take(items, manifest));
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            GameDebug.LogError(Tag, $"LoadManifest error! {path} {error.Message}");
        }
    }

    static void Take(List<BundleVersionItem> items, BundleManifest manifest)
    {
        items.Clear();
        foreach (BundleStructure.Bundle listed in BundleStructure.Instance.Bunldes)
        {
            if (manifest.Bundles.Find(entry => entry.Name == listed.name) is not { } entry)
            {
                GameDebug.LogError(Tag, $"The manifest lacks the bundle {listed.name}.");
                continue;
            }
            items.Add(new() { bundle = entry.Name, hash128 = entry.Hash, dependencies = entry.Dependencies });
            Clean(entry.Name, entry.Hash);
        }
    }

    /// <summary>After an update of the game, what was downloaded for the old one and differs is of no use.</summary>
    static void DropOutdatedDownloads()
    {
        foreach (BundleVersionItem local in s_localVersions.Items)
        {
            if (s_serverVersions.Find(local.bundle) is not { } server || server.hash128 == local.hash128)
                continue;
            s_serverVersions.Change(items => items.RemoveAll(item => item.hash128 == server.hash128));
            Clean(local.bundle, local.hash128);
        }
    }

    static void Clean(string bundle, string keptHash)
    {
        try
        {
            BundleCache.ClearOthers(bundle, keptHash);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            GameDebug.LogError(Tag, $"删除Bundle缓存失败：{bundle}{error.Message}");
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
        return $"{folder}{Platform}{GameApp.BuildVersionNum}/{BundleStructure.GetBundlePackageName(bundle)}";
    }

    /// <summary>Whether a newer content must be fetched before the game may begin, and the network is there.</summary>
    public static bool DetectForceUpgrade() =>
        Host.Current.Platform.Device.Reachability != Reachability.None && !s_forcedVersions.IsEmpty;

    /// <summary>Fetches it and then runs one of the two, once.</summary>
    public static void StartForceUpgrade(Action onComplete, Action<List<BundleRequest>> onError)
    {
        (s_forceComplete, s_forceError) = (onComplete, onError);
        OnErrorHappen += FailForceUpgrade;
        foreach (BundleVersionItem version in s_forcedVersions.Items.ToArray())
        {
            if (BundleCache.Has(version.bundle, version.hash128))
                UseForced(version);
            else
                new BundleRequest(version.bundle, version.url, version.hash128, BundleRequest.State.ForceUpgrade, autoLoadAtlas: false).SetGroup("ForceUpgrade").Start();
        }
        if (s_forcedVersions.IsEmpty)
            EndForceUpgrade(complete: true);
    }

    static void FailForceUpgrade(List<BundleRequest> failed)
    {
        Action<List<BundleRequest>>? onError = s_forceError;
        EndForceUpgrade(complete: false);
        onError?.Invoke(failed);
    }

    static void EndForceUpgrade(bool complete)
    {
        OnErrorHappen -= FailForceUpgrade;
        Action? onComplete = s_forceComplete;
        (s_forceComplete, s_forceError) = (null, null);
        if (complete)
            onComplete?.Invoke();
    }

    static void UseForced(BundleVersionItem version)
    {
        s_forcedVersions.Change(items => items.RemoveAll(item => item.hash128 == version.hash128));
        s_localVersions.Change(items =>
        {
            items.RemoveAll(item => item.bundle == version.bundle);
            items.Add(new() { bundle = version.bundle, hash128 = version.hash128, dependencies = version.dependencies });
        });
    }

    partial class BundleRequest
    {
        /// <summary>Notes what was downloaded, so that the next start finds it.</summary>
        void Record()
        {
            s_serverVersions.Change(items =>
            {
                items.RemoveAll(item => item.bundle == m_bundleName);
                items.Add(new() { bundle = m_bundleName, hash128 = m_hash, url = m_url });
            });
            if (m_state == State.ForceUpgrade && s_forcedVersions.WithHash(m_hash) is { } version)
                UseForced(version);
        }
    }
}
