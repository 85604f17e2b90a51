namespace Pebblewick;

/// <summary>Looks for newer content while the game runs, and fetches it. A bundle shows it when it is loaded the next time.</summary>
partial class GameBundleManager
{
    public enum UpgradeResult { HotUpgrade, ForceUpgrade, ForceAndHotUpgrade, VersionNoMatch, NetError }

    /// <summary>What the server has for which builds.</summary>
    public sealed class BundleUpgradeConfig
    {
        /// <summary>The number of the content, and the builds that can take it.</summary>
        public int upgradeVersion, minVersion, maxVersion;

        /// <summary>Bundles that are fetched at once, and those without which the next start doesn't begin.</summary>
        public List<string> upgradeBundles = [], forceBundles = [];

        /// <summary>Above the last one, there is a new list of bundles.</summary>
        public int upgradeBundleStructureVersion;
    }

    const string StructureVersion = "LocalBundleStructureVersionNum", Agreed = "Bundle_AgreeUpgrade";

    static readonly VersionList s_upgradeVersions = new("UpgradeBundleVersions");

    static bool s_isHotUpgrading;

    /// <summary>What came out of <see cref="DetectVersion"/>. Nothing is told when the newer content changes no bundle.</summary>
    public static event Action<UpgradeResult>? OnGetUpgradeResult;

    public static event Action? OnHotUpgradeStart, OnHotUpgradeComplete;

    /// <summary>The player's yes, which holds until the game itself is updated. Kept for who asks for it.</summary>
    public static bool AgreeUpgrade { get => Preferences.GetInt(Agreed) == 1; set => Preferences.Set(Agreed, value ? 1 : 0); }

    /// <summary>Asks the server, and begins to fetch what is newer.</summary>
    public static async Task DetectVersion()
    {
        if (Host.Current.Platform.Device.Reachability == Reachability.None || !IsServer(s_serverUrl))
            return;
        try
        {
            var config = EngineJson.Read<BundleUpgradeConfig>(await FetchText("upgrade_config.json")) ?? throw new InvalidDataException("The configuration is blank.");
            if (BundleReleaseManifest.Current.cdnVersion < config.minVersion || BundleReleaseManifest.Current.cdnVersion > config.maxVersion || LocalBundleVersionNum >= config.upgradeVersion)
            {
                TellResult(UpgradeResult.VersionNoMatch);
                StartHotUpgrade();   // an earlier one may have broken off
            }
            else if (Preferences.GetInt(StructureVersion) < config.upgradeBundleStructureVersion)
                await TakeStructure(config.upgradeBundleStructureVersion);
            else
                await CheckBundleUpgrade(config);
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            GameDebug.LogError(Tag, $"DetectVersion:{error.Message}");
            TellResult(UpgradeResult.NetError);
        }
    }

    /// <summary>Whether something newer is still to be fetched.</summary>
    public static bool IsHaveNeedDownloadingBundle() => !s_upgradeVersions.IsEmpty;

    /// <summary>Whether something newer is still to be fetched, and there is a network to do so.</summary>
    public static bool DetectHotUpgradeBundle() => Host.Current.Platform.Device.Reachability != Reachability.None && IsHaveNeedDownloadingBundle();

    public static void StartHotUpgrade()
    {
        if (!DetectHotUpgradeBundle())
            return;
        s_isHotUpgrading = true;
        foreach (BundleVersionItem version in s_upgradeVersions.Items)
        {
            if (!s_downloading.Has(version.bundle))
                new BundleRequest(version.bundle, version.url, version.hash128, BundleRequest.State.HotUpgrade, autoLoadAtlas: false).Start();
        }
        Listeners.Tell(OnHotUpgradeStart, Tag);
    }

    /// <summary>A new list holds from the next start on, which then looks for its bundles.</summary>
    static async Task TakeStructure(int version)
    {
        BundleStructure.UpgradedBundleStructure = BundleStructure.Checked(await FetchText("BundleStructure.json"));
        BundleStructure.NeedClearLocalBundleVersion = true;
        Preferences.Set(StructureVersion, version);
    }

    static async Task CheckBundleUpgrade(BundleUpgradeConfig config)
    {
        using var request = new WebBundleRequest(UpgradeAddress(BundleManifest.Bundle, s_serverUrl));
        await request.Send();
        BundleArchive archive = request.Archive ?? throw new IOException($"{request.Error}:{request.Address}");
        CompareToUpgradeBundle(ReadManifest(AssetBundle.Open(request.Address, archive)), config);
    }

    static void CompareToUpgradeBundle(BundleManifest serverMF, BundleUpgradeConfig config)
    {
        List<BundleVersionItem> upgrades = VersionsOf(config.upgradeBundles), forced = VersionsOf(config.forceBundles);
        s_upgradeVersions.Set(upgrades);
        s_forcedVersions.Set(forced);
        Preferences.Set(LastVersion, config.upgradeVersion);
        GameDebug.Log(Tag, $"<color=yellow>Need Hot Upgrade {upgrades.Count}, Force Upgrade {forced.Count} files!</color>");
        if (upgrades.Count + forced.Count > 0)
            TellResult(upgrades.Count == 0 ? UpgradeResult.ForceUpgrade : forced.Count == 0 ? UpgradeResult.HotUpgrade : UpgradeResult.ForceAndHotUpgrade);
        StartHotUpgrade();

        List<BundleVersionItem> VersionsOf(List<string> bundles) => [.. bundles.Select(name =>
        {
            BundleManifest.Entry entry = serverMF.Bundles.Find(entry => entry.Name == name) ?? throw new InvalidDataException($"The manifest lacks the bundle {name}.");
            return new BundleVersionItem { bundle = name, hash128 = entry.Hash, url = UpgradeAddress(name, s_serverUrl), dependencies = entry.Dependencies, upgradeVersion = config.upgradeVersion };
        })];
    }

    static async Task<string> FetchText(string file)
    {
        using var request = WebRequest.Get(UpgradeFolder(s_serverUrl) + file);
        await request.Send();
        return request.Outcome == WebOutcome.Success ? request.Text : throw new IOException($"{request.Error}:{file}");
    }

    static string UpgradeFolder(string server) => $"{server}/{(s_serverType == RemoteServerType.Release ? "upgrade" : "upgradetest")}/{Platform}";

    static string UpgradeAddress(string bundle, string server) => UpgradeFolder(server) + BundleStructure.GetBundlePackageName(bundle);

    static void EndHotUpgrade()
    {
        if (!s_isHotUpgrading)
            return;
        s_isHotUpgrading = false;
        if (s_upgradeVersions.IsEmpty)
            Listeners.Tell(OnHotUpgradeComplete, Tag);
    }

    static void TellResult(UpgradeResult result) => Listeners.Tell(OnGetUpgradeResult, result, static (listener, result) => listener(result), Tag);
}
