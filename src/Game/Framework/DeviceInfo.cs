namespace Pebblewick;

/// <summary>How much the game may ask of this machine.</summary>
public sealed class DeviceInfo
{
    public enum PerformanceLevel { High, Medium, Low, VeryLow }

    public static DeviceInfo Instance { get; } = new();

    public PerformanceLevel Performance => throw new NotImplementedException();
}
