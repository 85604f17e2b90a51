using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

/// <summary>The first size and place of the window: as high as the desktop has room, in the shape of the design.</summary>
static class WindowPlace
{
    public const int FirstWidth = 405, FirstHeight = 900;

    /// <summary>The title of the window, and the bars where the system doesn't tell its room.</summary>
    const int Title = 40, Bars = 80;

    /// <summary>In a window that is lower and as narrow as the design, nobody could read anything.</summary>
    const int LeastHeight = FirstHeight / 2;

    public static void FillHeight()
    {
        int monitor = Raylib.GetCurrentMonitor();
        Vector2 corner = Raylib.GetMonitorPosition(monitor);
        var screen = new Rect(corner.X, corner.Y, Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        Rect room = Desk.Room is { } free ? screen.Intersect(free) : screen with { Height = screen.Height - Bars };
        int title = OperatingSystem.IsMacOS() ? Title : (int)(Title * Raylib.GetWindowScaleDPI().Y);
        int height = (int)room.Height - title, width = Math.Min((int)room.Width, height * FirstWidth / FirstHeight);
        if (height < LeastHeight)
            (room, title, width, height) = (screen, 0, (int)screen.Width, (int)screen.Height);
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition((int)room.Center.X - width / 2, (int)room.Y + title);
    }
}
