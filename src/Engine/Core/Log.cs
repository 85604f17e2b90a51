namespace Pebblewick.Engine;

/// <summary>The engine's own log lines. The game logs through its tagged logger, which ends here too.</summary>
public static class Log
{
    static readonly HashSet<string> s_told = [];

    public static void Info(string line) => Host.Current.Platform.Log(LogLevel.Info, line);
    public static void Warning(string line) => Host.Current.Platform.Log(LogLevel.Warning, line);
    public static void Error(string line) => Host.Current.Platform.Log(LogLevel.Error, line);

    public static void Error(string where, Exception error) => Error($"{where}: {error}");

    /// <summary>For what would otherwise be told every frame: a missing sprite, sound or clip.</summary>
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

    static bool IsNew(string line)
    {
        lock (s_told)
            return s_told.Add(line);
    }
}
