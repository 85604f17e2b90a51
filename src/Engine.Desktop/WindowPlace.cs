using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

/// <summary>The first size and place of the window: as high as the screen has room, in the shape of the design.</summary>
static partial class WindowPlace
{
    public const int FirstWidth = 405, FirstHeight = 900;

    /// <summary>The title of the window, and where the system doesn't tell its room, its bars.</summary>
    const int Title = 40, Bars = 80;

    public static void FillHeight()
    {
        int monitor = Raylib.GetCurrentMonitor();
        Vector2 corner = Raylib.GetMonitorPosition(monitor);
        int left = (int)corner.X, top = (int)corner.Y, width = Raylib.GetMonitorWidth(monitor), height = Raylib.GetMonitorHeight(monitor);
        if (OperatingSystem.IsWindows() && SystemParametersInfo(0x30, 0, out Edges room, 0) != 0)
            (left, top, width, height) = (room.Left, room.Top, room.Right - room.Left, room.Bottom - room.Top);
        else
            height -= Bars;
        int windowHeight = height - Title, windowWidth = Math.Min(width, windowHeight * FirstWidth / FirstHeight);
        Raylib.SetWindowSize(windowWidth, windowHeight);
        Raylib.SetWindowPosition(left + (width - windowWidth) / 2, top + Title);
    }

    [StructLayout(LayoutKind.Sequential)]
    struct Edges
    {
        public int Left, Top, Right, Bottom;
    }

    [LibraryImport("user32", EntryPoint = "SystemParametersInfoW")]
    private static partial int SystemParametersInfo(uint action, uint parameter, out Edges room, uint change);
}
