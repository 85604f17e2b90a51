using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class DeviceInfoTests
{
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
            Assert.Equal((graphics, level), (graphics, new DeviceInfo(game.Platform.Device).Performance));
        }
    });
}
