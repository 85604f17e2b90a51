namespace Pebblewick.Engine.Desktop;

/// <summary>
/// All presses of the left button, as the system tells them. Raylib only knows whether it is down when it is asked, and would miss a short tap: on
/// trackpads and touch screens, press and release come at once.
/// </summary>
static class Presses
{
    static readonly Queue<Vector2> s_places = [];

    /// <param name="place">From the upper left corner of the window, as Raylib counts.</param>
    public static void Add(Vector2 place) => s_places.Enqueue(place);

    public static bool Take(out Vector2 place) => s_places.TryDequeue(out place);

    /// <summary>Begins to hear them. A window must be open.</summary>
    public static void Listen()
    {
        if (OperatingSystem.IsLinux())
            X11Clicks.Listen();
        else if (OperatingSystem.IsMacOS())
            MacClicks.Listen();
    }
}
