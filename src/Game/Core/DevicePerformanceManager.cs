namespace Pebblewick;

/// <summary>What the game leaves out where memory is short.</summary>
public static class DevicePerformanceManager
{
    const int MegabytesForMapEffects = 4096, MegabytesToKeepBundles = 6144;
    const string ForceKeepBundleKey = "ForceKeepBundle";

    public static bool IsHideMapEffect() => Host.Current.Platform.Device.MemoryMegabytes < MegabytesForMapEffects;

    /// <summary>Whether there is room for bundles that nobody needs at the moment.</summary>
    public static bool IsKeepBundle() => IsForceKeepBundle() || Host.Current.Platform.Device.MemoryMegabytes >= MegabytesToKeepBundles;

    /// <summary>Developers may try it on any device.</summary>
    public static bool IsForceKeepBundle() => GameApp.DevelopMode && DB.HasKey(ForceKeepBundleKey);

    public static void SetForceKeepBundle(bool on)
    {
        if (on)
            DB.SetInt(ForceKeepBundleKey, 1);
        else
            DB.DeleteKey(ForceKeepBundleKey);
    }
}
