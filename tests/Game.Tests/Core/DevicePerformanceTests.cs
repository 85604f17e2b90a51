/*
 * Checks the two memory limits of DevicePerformanceManager from both sides: map effects are hidden
 * below 4096 megabytes, and bundles are kept from 6144 on. Below that, bundles are kept only if
 * this is forced and DevelopMode is on; either one alone changes nothing.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class DevicePerformanceTests
{
    [Theory]
    [InlineData(4095, false, false, true, false)]
    [InlineData(4096, false, false, false, false)]
    [InlineData(6143, false, true, false, false)]
    [InlineData(6143, true, false, false, false)]
    [InlineData(6143, true, true, false, true)]
    [InlineData(6144, false, false, false, true)]
    public void Memory_decides_what_is_left_out(int megabytes, bool develops, bool forced, bool hidesEffects, bool keepsBundles) =>
        Fresh.Game((megabytes, develops, forced, hidesEffects, keepsBundles), static (game, it) =>
        {
            game.Platform.Device.MemoryMegabytes = it.megabytes;
            GameApp.DevelopMode = it.develops;
            DevicePerformanceManager.SetForceKeepBundle(true);
            // The second call must replace the first, so that a forced setting can be withdrawn.
            DevicePerformanceManager.SetForceKeepBundle(it.forced);
            Assert.Equal((it.hidesEffects, it.keepsBundles), (DevicePerformanceManager.IsHideMapEffect(), DevicePerformanceManager.IsKeepBundle()));
        });
}
