namespace Pebblewick;

partial class GameBundleManager
{
    /// <summary>The way of one bundle onto the device and into memory.</summary>
    public sealed class BundleRequest
    {
        public enum State { CacheLoad, HotUpgrade, Local, RemoteLoad, ForceUpgrade, Download }
    }
}
