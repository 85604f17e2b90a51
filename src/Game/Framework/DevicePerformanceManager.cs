namespace Pebblewick;

/// <summary>What the game leaves out where memory is short.</summary>
public static class DevicePerformanceManager
{
    const int MegabytesForMapEffects = 4096;

    public static bool IsHideMapEffect() => Host.Current.Platform.Device.MemoryMegabytes < MegabytesForMapEffects;
}
