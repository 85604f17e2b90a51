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

    /// <summary>Asks one of them something. It must not keep the others from being asked.</summary>
    /// <param name="otherwise">The answer of one that throws.</param>
    public static bool Ask(string name, Func<bool> question, bool otherwise)
    {
        try
        {
            return question();
        }
        catch (Exception error)
        {
            Tell(name, error);
            return otherwise;
        }
    }

    /// <summary>Asks one of them about something, for which no closure is made.</summary>
    /// <returns>Null also from one that throws.</returns>
    public static TAnswer? Ask<T, TAnswer>(string name, Func<T, TAnswer?> question, T about) where TAnswer : class
    {
        try
        {
            return question(about);
        }
        catch (Exception error)
        {
            Tell(name, error);
            return null;
        }
    }

    static void Tell(string name, Exception error)
    {
        if (s_told.Add($"{name} {error.GetType()} {error.StackTrace}"))
            GameDebug.LogError(name, error.ToString());
    }
}
