using System.Globalization;

namespace Pebblewick;

/// <summary>The log of the game. Messages may carry colour mark-up.</summary>
public static class GameDebug
{
    /// <summary>Silences <see cref="Log"/>, as everywhere outside develop mode.</summary>
    public static bool CloseLog;

    public static void Log(string tag, object message)
    {
        if (!CloseLog)
            DebugTrace(tag, message);
    }

    /// <summary>Writes in any mode.</summary>
    public static void DebugTrace(string tag, object message) => Engine.Log.Info(Line(tag, message));

    public static void LogError(string tag, string message) => Engine.Log.Error(Line(tag, message));

    static string Line(string tag, object message) =>
        string.Format(CultureInfo.InvariantCulture, "<GameApp><{0}>---[{1}]---{2}", tag, Time.Now, message);
}
