namespace Pebblewick;

/// <summary>Fetches newer content before the game begins. Where that fails, the game begins with what it has.</summary>
partial class GameBundleManager
{
    static readonly VersionList s_forcedVersions = new("ForceBundleVersions");

    public static event Action? OnForceUpgradeStart, OnForceUpgradeComplete;

    static Action? s_forceComplete;
    static Action<List<BundleRequest>>? s_forceError;

    /// <summary>Whether there is newer content that is required, and the network to fetch it.</summary>
    public static bool DetectForceUpgrade() => Host.Current.Platform.Device.Reachability != Reachability.None && !s_forcedVersions.IsEmpty;

    /// <summary>Whether a newer version of a bundle is required and not yet open. Without the network nothing is.</summary>
    public static bool IsForceUpgradeBundle(string bundle) => Host.Current.Platform.Device.Reachability != Reachability.None
        && s_forcedVersions.Find(bundle) is { } version && !(s_loaded.TryGetValue(bundle, out BundleAsset? loaded) && loaded.Bundle.Hash == version.hash128);

    /// <summary>Fetches all newer content that is required, and then runs one of the two actions, once.</summary>
    public static void StartForceUpgrade(Action onComplete, Action<List<BundleRequest>> onError)
    {
        (s_forceComplete, s_forceError) = (onComplete, onError);
        foreach (BundleVersionItem version in s_forcedVersions.Items.ToArray())
            ForceDownloadBundle(version.bundle).SetGroup("ForceUpgrade").Start();
        Listeners.Tell(OnForceUpgradeStart, Tag);
    }

    /// <summary>Fetches the newer version of one bundle, if there is one.</summary>
    public static IBundleRequestAction ForceDownloadBundle(string bundleName) => s_loading.Has(bundleName) || s_forcedVersions.Find(bundleName) is not { } version
        ? EmptyRequest
        : new BundleRequest(bundleName, version.url, version.hash128, BundleRequest.State.ForceUpgrade, autoLoadAtlas: false);

    /// <summary>The newer version is here and takes the place of the build's own.</summary>
    static void UseUpgraded(VersionList upgrades, string bundle, string hash)
    {
        List<string> dependencies = upgrades.Find(bundle)?.dependencies ?? [];
        upgrades.Remove(hash);
        s_localVersions.Set(new BundleVersionItem { bundle = bundle, hash128 = hash, dependencies = dependencies });
    }

    /// <param name="failed">Null when all went well.</param>
    static void EndForceUpgrade(List<BundleRequest>? failed)
    {
        (Action? onComplete, Action<List<BundleRequest>>? onError) = (s_forceComplete, s_forceError);
        (s_forceComplete, s_forceError) = (null, null);
        if (failed != null)
            onError?.Invoke(failed);
        else if (onComplete != null)
        {
            onComplete();
            Listeners.Tell(OnForceUpgradeComplete, Tag);
        }
    }
}
