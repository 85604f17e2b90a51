namespace Pebblewick;

/// <summary>The player's energy. It neither comes back by itself nor is it saved yet.</summary>
public static class HeartManager
{
    public static int heartCount { get; private set; } = 100;

    public static bool CanUseHeart(int count) => heartCount >= count;

    /// <param name="refresh">Whether the bar shows it now, and not when something lands there.</param>
    public static void UseHeart(string source, int count, bool refresh)
    {
        if (count < 1)
            GameDebug.LogError("HeartManager", "使用体力必须为正数，要增加体力请调用AddHeart");
        else
            heartCount -= count;
    }

    public static void AddHeart(int count, string source, bool refresh) => heartCount += Math.Max(0, count);

    /// <summary>A time in which energy costs nothing.</summary>
    public static void StartInfiniteEnergy() { }
}
