namespace Pebblewick.Engine;

/// <summary>Wall clocks. The scaled game time is made by the <see cref="Host"/> from the frame lengths that it is given.</summary>
public interface IClock
{
    DateTime UtcNow { get; }

    /// <summary>Seconds since the process started; stands still while the game is paused.</summary>
    double RealTime { get; }

    DateTime ToLocal(DateTime utc);

    /// <summary>Knows of the hour that daylight saving takes or gives until then.</summary>
    DateTime ToUtc(DateTime local);
}
