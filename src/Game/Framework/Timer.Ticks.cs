namespace Pebblewick;

partial class Timer
{
    /// <summary>When each slot was last asked, in milliseconds of the machine.</summary>
    static readonly long[] s_ticker = new long[100];

    /// <summary>Begins to measure how long something takes.</summary>
    public static void StartTicker(int slot) => s_ticker[slot] = Environment.TickCount64;

    /// <summary>Writes how long it took since the last call for this slot, and begins anew.</summary>
    public static void LogTick(int slot, string text)
    {
        Log.Info($"LogTick: {text} takes {Environment.TickCount64 - s_ticker[slot]}");
        StartTicker(slot);
    }
}
