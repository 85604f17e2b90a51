namespace Pebblewick;

/// <summary>Which game this is, and where its servers are.</summary>
public class GameProject
{
    public enum BuildPlatform { Android, IOS, WebGL }

    public enum Continent { None, NA, SA, EU, AS, AF }

    public sealed class LogicServer
    {
        public BuildPlatform platform;

        /// <summary>Blank when there is none; then nothing is asked.</summary>
        public string url = "";

        public string appid = "";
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

    /// <summary>Null when none is listed for this platform.</summary>
    public LogicServer? GetServer() => throw new NotImplementedException();

    /// <summary>The content server for the player's part of the world, and the others as its stand-ins.</summary>
    public CDNResult GetBestCDN(string countryCode) => throw new NotImplementedException();
}
