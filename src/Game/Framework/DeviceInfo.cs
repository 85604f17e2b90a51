/*
 * Sorts a machine into a memory level and a performance level, once, when the object is built from
 * an IDevice. Very little memory settles the performance at once; otherwise the graphics name
 * decides, by its Adreno number if it has one, else by desktop names, cores, clock and screen. A
 * table of makers can then raise the result to High, but never lower it. Instance keeps one object
 * for the running machine.
 */
using System.Text.RegularExpressions;

namespace Pebblewick;

/// <summary>How much the game may ask of this machine, told from its parts.</summary>
public sealed class DeviceInfo
{
    /// <summary>
    /// Runs from strong to weak, so a greater value means a weaker machine.
    /// </summary>
    public enum PerformanceLevel { High, Medium, Low, VeryLow }

    public enum MemoryLevel { High, Medium, Low }

    /// <summary>Behind so much memory and speed, many cores are worth more than the graphics tell.</summary>
    const int GoodMemory = 3501, GoodMegahertz = 1951, GoodCores = 8;

    /// <summary>What was found out about single makers.</summary>
    static readonly Maker[] s_makers =
    [
        new("huawei") { GoodModels = ["vtr", "vky", "duk", "stf"] },
        new("honor") { GoodModels = ["vtr", "vky", "duk", "stf"] },
        new("samsung") { NotWithAdreno = true },
    ];

    static DeviceInfo? s_instance;

    /// <summary>
    /// Kept because GetAndroidAPILevel searches it at each call.
    /// </summary>
    readonly string m_system;

    /// <param name="Brand">How its name begins.</param>
    sealed record Maker(string Brand)
    {
        /// <summary>Parts of the names of models that can do everything.</summary>
        public string[] GoodModels { get; init; } = [];

        /// <summary>
        /// With a known Adreno number, that number alone decides, and neither model names nor the
        /// Good limits raise the level.
        /// </summary>
        public bool NotWithAdreno { get; init; }
    }

    public DeviceInfo(IDevice device)
    {
        m_system = device.SystemName;
        Log.Info($"processorType = {device.ProcessorName}");
        Log.Info($"processorCount  = {device.ProcessorCount}");
        Log.Info($"graphicsDeviceName  = {device.GraphicsName}");
        Log.Info($"processorFrequency = {device.ProcessorMegahertz}");
        Log.Info($"operatingSystem  = {device.SystemName}");
        Log.Info($"systemMemorySize  = {device.MemoryMegabytes}");
        // 1499 MB is Low, 1500 to 2099 Medium, 2100 and more High. Must be set before Judge runs,
        // since JudgeOther reads Memory.
        Memory = device.MemoryMegabytes switch { < 1500 => MemoryLevel.Low, < 2100 => MemoryLevel.Medium, _ => MemoryLevel.High };
        Performance = Memory == MemoryLevel.Low ? PerformanceLevel.VeryLow : Judge(device);
        Log.Info($"Performance  = {Performance}");
    }

    public static DeviceInfo Instance => s_instance ??= new(Host.Current.Platform.Device);

    public PerformanceLevel Performance { get; }
    public MemoryLevel Memory { get; }

    /// <summary>The number by which the system counts what it offers to programs; that of a usual one where it has none.</summary>
    public int GetAndroidAPILevel() => int.TryParse(Regex.Match(m_system, @"API\D*(\d+)", RegexOptions.IgnoreCase).Groups[1].ValueSpan, out int level) ? level : 30;

    PerformanceLevel Judge(IDevice device)
    {
        // The searches below are case-sensitive and look for lower-case names.
        string graphics = device.GraphicsName.ToLowerInvariant();
        int adreno = AdrenoNumber(graphics);
        PerformanceLevel level = adreno > 0 ? JudgeAdreno(adreno) : JudgeOther(device, graphics);
        // Brands outside the table keep their level.
        if (Array.Find(s_makers, maker => device.Brand.StartsWith(maker.Brand, StringComparison.OrdinalIgnoreCase)) is not { } maker || maker.NotWithAdreno && adreno > 0)
            return level;
        // A listed model part is enough; otherwise memory, clock and cores must all reach their
        // limits, as 4000 MB, 2000 MHz and 8 cores do.
        return Array.Exists(maker.GoodModels, part => device.Model.Contains(part, StringComparison.OrdinalIgnoreCase))
            || device is { MemoryMegabytes: >= GoodMemory, ProcessorMegahertz: >= GoodMegahertz, ProcessorCount: >= GoodCores }
            ? PerformanceLevel.High : level;
    }

    PerformanceLevel JudgeOther(IDevice device, string graphics)
    {
        // Comes before the core count, so a desktop with two cores is still High. An Adreno name
        // without a usable number ends here too.
        if (IsOfDesktop(graphics))
            return PerformanceLevel.High;
        if (device.ProcessorCount < 4)
            return PerformanceLevel.VeryLow;
        // At 2000 MHz and 1080 lines, High memory gives Medium, while Medium memory falls through
        // to Low.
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

    /// <summary>
    /// From 600 on the last two digits decide, whatever the series: 640 is High, 618 Medium, 605
    /// Low. Below that the order of the arms matters: 430 must precede the range from 410, which
    /// would make it Low.
    /// </summary>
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
        // The index can't be negative, as rest begins with the six letters of the name.
        if (rest[start - 1] == 'x')
            return 0;
        rest = rest[start..];
        int end = rest.IndexOfAnyExceptInRange('0', '9');
        // For "adreno (tm) 640" the digits reach the end, so end is -1 and all of rest is parsed.
        // A number too big for int gives 0.
        return int.TryParse(end < 0 ? rest : rest[..end], out int number) ? number : 0;
    }
}
