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
            if (s_told.Add($"{name} {error.GetType()} {error.StackTrace}"))
                GameDebug.LogError(name, error.ToString());
            return false;
        }
    }
}
