using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

/// <summary>What Raylib doesn't tell of the desktop: whether there is one, and how much of it bars leave free.</summary>
static unsafe partial class Desk
{
    /// <summary>Stays open: an X server that loses its last guest starts anew, and whoever comes meanwhile is turned away.</summary>
    static readonly nint s_display = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libX11.so.6", out _) ? XOpenDisplay(null) : 0;

    /// <summary>Without an X server Raylib would not fail but crash.</summary>
    public static bool IsThere => !OperatingSystem.IsLinux() || s_display != 0;

    /// <summary>The part of the desktop that bars leave free, from the top, or null where the system doesn't tell.</summary>
    public static Rect? Room
    {
        get
        {
            if (OperatingSystem.IsWindows())
            {
                const int length = 10, nearest = 2;
                int* about = stackalloc int[length];   // its own size, the edges of the monitor, those of its free part, flags
                about[0] = length * sizeof(int);
                return GetMonitorInfo(MonitorFromWindow((nint)Raylib.GetWindowHandle(), nearest), about) == 0
                    ? null : new Rect(about[5], about[6], about[7] - about[5], about[8] - about[6]);
            }
            return OperatingSystem.IsLinux() ? XRoom() : null;
        }
    }

    /// <summary>On the console, or in a small window where Windows or macOS gave the program none.</summary>
    public static void Tell(string text)
    {
        Console.Error.WriteLine(text);
        const int errors = -12, errorSign = 0x10;
        if (OperatingSystem.IsWindows() && GetStdHandle(errors) == 0)
            _ = MessageBox(0, text, "Pebblewick", errorSign);
        else if (OperatingSystem.IsMacOS())
            MacDesk.Tell(text);
    }

    /// <summary>Windows lets only the program that the player has just started bring a window to the front, unless that one allows it.</summary>
    public static void LetOthersComeForward()
    {
        const int anyProcess = -1;
        if (OperatingSystem.IsWindows())
            _ = AllowSetForegroundWindow(anyProcess);
    }

    static Rect? XRoom()
    {
        const nint cardinal = 6;
        fixed (byte* name = "_NET_WORKAREA\0"u8)
        {
            nint property = XInternAtom(s_display, name, 1);
            if (property == 0 || XGetWindowProperty(s_display, XDefaultRootWindow(s_display), property, 0, 4, 0, cardinal, out _, out _, out nint count, out _, out nint* values) != 0 || values == null)
                return null;
            Rect? room = count < 4 ? null : new Rect(values[0], values[1], values[2], values[3]);
            XFree(values);
            return room;
        }
    }

    [LibraryImport("kernel32")]
    private static partial nint GetStdHandle(int which);

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint window, string text, string title, uint kind);

    [LibraryImport("user32")]
    private static partial int AllowSetForegroundWindow(int process);

    [LibraryImport("user32")]
    private static partial nint MonitorFromWindow(nint window, uint otherwise);

    [LibraryImport("user32", EntryPoint = "GetMonitorInfoW")]
    private static partial int GetMonitorInfo(nint monitor, int* about);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(byte* name);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XInternAtom(nint display, byte* name, int onlyIfExists);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetWindowProperty(nint display, nint window, nint property, nint offset, nint length, int delete, nint type,
        out nint actualType, out int format, out nint count, out nint left, out nint* values);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(void* data);
}
