/*
 * Checks how DeviceInfo ranks a machine from its graphics name, memory, maker, model and core
 * count, and how it reads the Android API level. Each test works through a table of cases, writes
 * every row into the fake device and builds a new DeviceInfo from it.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class DeviceInfoTests
{
    /// <summary>
    /// Graphics set the level and little memory lowers it: Mali-G72 falls from Medium to Low at
    /// 2000 MB, and the RTX from High to VeryLow at 1400 MB.
    /// </summary>
    [Fact]
    public void A_machine_is_judged_by_its_parts() => Fresh.Game(static game =>
    {
        (string Graphics, int Memory, DeviceInfo.PerformanceLevel Level)[] cases =
        [
            ("Adreno (TM) 640", 4096, DeviceInfo.PerformanceLevel.High),
            ("Adreno (TM) 610", 4096, DeviceInfo.PerformanceLevel.Medium),
            ("Adreno (TM) 506", 4096, DeviceInfo.PerformanceLevel.Low),
            ("Adreno (TM) 306", 4096, DeviceInfo.PerformanceLevel.VeryLow),
            ("Qualcomm(R) Adreno(TM) X1-85 GPU", 16384, DeviceInfo.PerformanceLevel.High),
            ("Mali-G72", 4096, DeviceInfo.PerformanceLevel.Medium),
            ("Mali-G72", 2000, DeviceInfo.PerformanceLevel.Low),
            ("NVIDIA RTX", 4096, DeviceInfo.PerformanceLevel.High),
            ("NVIDIA RTX", 1400, DeviceInfo.PerformanceLevel.VeryLow),
        ];
        foreach ((string graphics, int memory, DeviceInfo.PerformanceLevel level) in cases)
        {
            (game.Platform.Device.GraphicsName, game.Platform.Device.MemoryMegabytes) = (graphics, memory);
            // The input stands on both sides so that a failure names its row.
            Assert.Equal((graphics, level), (graphics, new DeviceInfo(game.Platform.Device).Performance));
        }
    });

    /// <summary>
    /// A maker can lift the level, but under conditions. For samsung, eight cores raise the
    /// Mali-G72 to High, seven don't, and the Adreno 506 stays Low even with eight. The model
    /// VKY-L29 counts for Honor but not for another brand.
    /// </summary>
    [Fact]
    public void Some_makers_build_more_than_the_graphics_tell() => Fresh.Game(static game =>
    {
        TestDevice device = game.Platform.Device;
        // Fixed at an amount that lowers no level, so that only maker, model, graphics and cores
        // matter.
        device.MemoryMegabytes = 4096;
        (string Brand, string Model, string Graphics, int Cores, DeviceInfo.PerformanceLevel Level)[] cases =
        [
            ("samsung", "", "Mali-G72", 8, DeviceInfo.PerformanceLevel.High),
            ("samsung", "", "Mali-G72", 7, DeviceInfo.PerformanceLevel.Medium),
            ("samsung", "", "Adreno (TM) 506", 8, DeviceInfo.PerformanceLevel.Low),
            ("HUAWEI", "", "Adreno (TM) 506", 8, DeviceInfo.PerformanceLevel.High),
            ("Honor", "VKY-L29", "Mali-G71", 4, DeviceInfo.PerformanceLevel.High),
            ("Other", "VKY-L29", "Mali-G71", 8, DeviceInfo.PerformanceLevel.Medium),
        ];
        foreach ((string brand, string model, string graphics, int cores, DeviceInfo.PerformanceLevel level) in cases)
        {
            (device.Brand, device.Model, device.GraphicsName, device.ProcessorCount) = (brand, model, graphics, cores);
            Assert.Equal((brand, model, cores, level), (brand, model, cores, new DeviceInfo(device).Performance));
        }
        // The level is the number after "API-"; a name without one gives 30.
        foreach ((string system, int level) in (ReadOnlySpan<(string, int)>)[("Android OS 10 / API-29 (QP1A)", 29), ("Linux 6.1", 30), ("API", 30)])
        {
            device.SystemName = system;
            Assert.Equal(level, new DeviceInfo(device).GetAndroidAPILevel());
        }
    });
}
