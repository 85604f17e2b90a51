namespace Pebblewick;

/// <summary>Which game this is, and where its servers are. Records of the same code are equal.</summary>
public record GameProject
{
    public enum BuildPlatform { Android, IOS, WebGL }

    public enum Continent { None, NA, SA, EU, AS, AF }

    public sealed class LogicServer
    {
        public BuildPlatform platform;

        /// <summary>Blank when there is none; then nothing is asked.</summary>
        public string url = "";

        public string appid = "";

        /// <summary>See <see cref="CloudSetting.SignUpPassword"/>. It never stands in the repository.</summary>
        public string signUpPassword = "";
    }

    public sealed class BundleUrl
    {
        public Continent code;
        public string url = "";
    }

    public sealed class BundleUrlOption
    {
        public BuildPlatform platform;
        public List<BundleUrl> bundleUrls = [];
    }

    public sealed class CDNResult
    {
        public string bestCdnUrl = "";
        public List<string> backupCdnUrls = [];
    }

    public long code;
    public string name = "";
    public List<LogicServer> LogicServers = [];
    public List<BundleUrlOption> bundleServers = [];
    public string rateUs_Url = "";

    /// <summary>Tells in which country somebody is; see <see cref="IpDetector"/>. Blank when nobody is asked.</summary>
    public string ipLookupUrl = "";

    /// <summary>Where pictures of players lie who have logged in elsewhere; with a slash at its end. See <see cref="FBLoginAdapter"/>.</summary>
    public string socialApiUrl = "";

    /// <summary>Null when none is listed for this platform.</summary>
    public LogicServer? GetServer() => LogicServers.Find(static server => server.platform == BuildPlatform.Android);

    /// <summary>The content server for the player's part of the world, and the others as its stand-ins.</summary>
    /// <param name="countryCode">For the log.</param>
    public CDNResult GetBestCDN(string countryCode)
    {
        List<BundleUrl> servers = bundleServers.Find(static option => option.platform == BuildPlatform.Android)?.bundleUrls ?? [];
        if (FindNearest(servers, IpDetector.GetCountryCode(), IpDetector.GetContinentCode()) is not { } best)
            return new();
        GameDebug.Log(nameof(GameProject), $"CountryCode:{countryCode}  CDN:{best.url}");
        return new() { bestCdnUrl = best.url, backupCdnUrls = [.. servers.Where(server => server.url != best.url).Select(static server => server.url)] };
    }

    /// <summary>Africa and Oceania are served from Asia. Everybody without a server nearby gets the first one.</summary>
    public static BundleUrl? FindNearest(List<BundleUrl> servers, string country, string continent)
    {
        string wanted = continent is "AF" or "OC" ? nameof(Continent.AS) : continent;
        BundleUrl? nearest = string.IsNullOrWhiteSpace(country) ? null : servers.Find(server => server.code.ToString() == wanted);
        return nearest ?? servers.FirstOrDefault();
    }

    public virtual bool Equals(GameProject? other) => code == other?.code;
    public override int GetHashCode() => code.GetHashCode();
}
