namespace Pebblewick.Engine;

/// <summary>The engine's own log lines. The game logs through its tagged logger, which ends here too.</summary>
public static class Log
{
    static readonly HashSet<string> s_told = [];

    /// <summary>Lines from before there is an engine, which wait for it.</summary>
    static readonly List<(LogLevel Level, string Line)> s_early = [];

    /// <summary>Hears of each error, on the thread that tells it.</summary>
    public static event Action<string>? ErrorTold;

    public static void Info(string line) => Write(LogLevel.Info, line);
    public static void Warning(string line) => Write(LogLevel.Warning, line);

    public static void Error(string line)
    {
        Write(LogLevel.Error, line);
        ErrorTold?.Invoke(line);
    }

    public static void Error(string where, Exception error) => Error($"{where}: {error}");

    /// <summary>Warns once of what would otherwise be told every frame: a missing sprite, sound or clip.</summary>
    public static void WarnOnce(string line)
    {
        if (IsNew(line))
            Warning(line);
    }

    public static void ErrorOnce(string where, Exception error)
    {
        if (IsNew($"{where}: {error.Message}"))
            Error(where, error);
    }

    static void Write(LogLevel level, string line)
    {
        if (Host.IsRunning)
            Host.Current.Platform.Log(level, line);
        else
            lock (s_early)
                s_early.Add((level, line));
    }

    internal static void WriteEarly()
    {
        lock (s_early)
        {
            foreach ((LogLevel level, string line) in s_early)
                Write(level, line);
            s_early.Clear();
        }
    }

    static bool IsNew(string line)
    {
        lock (s_told)
            return s_told.Add(line);
    }
}
