namespace Pebblewick;

/// <summary>The names of windows that somebody keeps in mind, such as those that are still to come. There is room for 15.</summary>
public static class GamePopManager
{
    static readonly string?[] s_windows = new string?[15];

    /// <summary>False when there is no room left, or it is there already.</summary>
    public static bool AddWindow(string windowName)
    {
        int free = Array.IndexOf(s_windows, null);
        if (free < 0 || HasWindow(windowName))
            return false;
        s_windows[free] = windowName;
        return true;
    }

    public static bool HasWindow(string windowName) => s_windows.Contains(windowName);

    public static void RemoveWindow(string windowName)
    {
        if (Array.IndexOf(s_windows, windowName) is >= 0 and var place)
            s_windows[place] = null;
    }

    public static void ClearWindow() => Array.Clear(s_windows);
}
