namespace Pebblewick;

/// <summary>How much the game may ask of this machine, told from its parts.</summary>
public sealed class DeviceInfo
{
    public enum PerformanceLevel { High, Medium, Low, VeryLow }

    public enum MemoryLevel { High, Medium, Low }

    static DeviceInfo? s_instance;

    public DeviceInfo(IDevice device)
    {
        Log.Info($"processorType = {device.ProcessorName}");
        Log.Info($"processorCount  = {device.ProcessorCount}");
        Log.Info($"graphicsDeviceName  = {device.GraphicsName}");
        Log.Info($"processorFrequency = {device.ProcessorMegahertz}");
        Log.Info($"operatingSystem  = {device.SystemName}");
        Log.Info($"systemMemorySize  = {device.MemoryMegabytes}");
        Memory = device.MemoryMegabytes switch { < 1500 => MemoryLevel.Low, < 2100 => MemoryLevel.Medium, _ => MemoryLevel.High };
        Performance = Memory == MemoryLevel.Low ? PerformanceLevel.VeryLow : Judge(device);
        Log.Info($"Performance  = {Performance}");
    }

    public static DeviceInfo Instance => s_instance ??= new(Host.Current.Platform.Device);

    public PerformanceLevel Performance { get; }
    public MemoryLevel Memory { get; }

    PerformanceLevel Judge(IDevice device)
    {
        string graphics = device.GraphicsName.ToLowerInvariant();
        if (AdrenoNumber(graphics) is > 0 and int number)
            return JudgeAdreno(number);
        if (IsOfDesktop(graphics))
            return PerformanceLevel.High;
        if (device.ProcessorCount < 4)
            return PerformanceLevel.VeryLow;
        if (device.ProcessorMegahertz > 1950 && device.ScreenHeight > 1000 && Memory == MemoryLevel.High)
            return PerformanceLevel.Medium;
        return device.ProcessorMegahertz > 1450 && device.ScreenHeight > 700 ? PerformanceLevel.Low : PerformanceLevel.VeryLow;
    }

    static bool IsOfDesktop(string graphics)
    {
        foreach (string maker in (ReadOnlySpan<string>)["intel", "amd", "radeon", "nvidia", "geforce", "quadro", "apple", "adreno"])
        {
            if (graphics.Contains(maker))
                return true;
        }
        return false;
    }

    static PerformanceLevel JudgeAdreno(int number) => number switch
    {
        >= 600 => (number % 100) switch { >= 30 => PerformanceLevel.High, >= 10 => PerformanceLevel.Medium, _ => PerformanceLevel.Low },
        >= 530 => PerformanceLevel.High,
        >= 510 => PerformanceLevel.Medium,
        >= 506 => PerformanceLevel.Low,
        >= 500 => PerformanceLevel.VeryLow,
        430 => PerformanceLevel.Medium,
        >= 410 or 330 => PerformanceLevel.Low,
        _ => PerformanceLevel.VeryLow,
    };

    /// <summary>The first number after the name; 0 when it is none of these, as those of laptops ("X1-85"), which count anew.</summary>
    static int AdrenoNumber(string graphics)
    {
        int at = graphics.IndexOf("adreno", StringComparison.Ordinal);
        if (at < 0)
            return 0;
        ReadOnlySpan<char> rest = graphics.AsSpan(at);
        int start = rest.IndexOfAnyInRange('0', '9');
        if (start < 0)
            return 0;
        if (rest[start - 1] == 'x')
            return 0;
        rest = rest[start..];
        int end = rest.IndexOfAnyExceptInRange('0', '9');
        return int.TryParse(end < 0 ? rest : rest[..end], out int number) ? number : 0;
    }
}
