namespace Pebblewick;

/// <summary>Runs what stands side by side, so that one which throws doesn't take the others with it.</summary>
public static class Neighbours
{
    static readonly HashSet<string> s_told = [];

    /// <summary>A failure is told once for each kind, since many of these steps run every frame.</summary>
    /// <returns>Whether it went well.</returns>
    public static bool Run(string name, Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception error)
        {
            Tell(name, error);
            return false;
        }
    }

    /// <summary>Runs a step that is told some news, for which no closure is made. A failure is told once here, too.</summary>
    public static void Run<T>(string name, Action<T> step, T news)
    {
        try
        {
            step(news);
        }
        catch (Exception error)
        {
            Tell(name, error);
        }
    }

    static void Tell(string name, Exception error)
    {
        if (s_told.Add($"{name} {error.GetType()} {error.StackTrace}"))
            GameDebug.LogError(name, error.ToString());
    }
}
