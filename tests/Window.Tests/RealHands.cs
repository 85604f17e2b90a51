using System.Runtime.InteropServices;

namespace Pebblewick.Window.Tests;

/// <summary>Clicks and types into a window, also of another process, as the window system tells of it.</summary>
sealed unsafe partial class RealHands : IDisposable
{
    const int KeyPress = 2, KeyRelease = 3, ButtonPress = 4, ButtonRelease = 5, MotionNotify = 6;
    const uint LeftButton = 1;

    readonly nint m_display = XOpenDisplay(null);

    /// <summary>By default the end of the clicked window would be the end of this process.</summary>
    static RealHands() => XSetErrorHandler(&Ignore);

    [UnmanagedCallersOnly]
    static int Ignore(nint display, nint error) => 0;

    [StructLayout(LayoutKind.Sequential, Size = 192)]
    struct HandEvent
    {
        public int Type;
        public nuint Serial;
        public int Sent;
        public nint Display;
        public nuint Window, Root, Subwindow, Time;
        public int X, Y, RootX, RootY;
        public uint State, Detail;
        public int SameScreen;
    }

    /// <summary>
    /// Clicks into the middle of the window of that size, if it is there by now. Other tests have theirs on the same screen. Press and release come
    /// at once, as those of touch screens do.
    /// </summary>
    public void Click(uint width, uint height) => Send(width, height, (MotionNotify, 0u), (ButtonPress, LeftButton), (ButtonRelease, LeftButton));

    /// <summary>Presses a key, by its number on the keyboard, and releases it at once.</summary>
    public void Press(uint width, uint height, uint key) => Send(width, height, (KeyPress, key), (KeyRelease, key));

    void Send(uint width, uint height, params ReadOnlySpan<(int Type, uint Detail)> events)
    {
        nuint root = XDefaultRootWindow(m_display);
        if (XQueryTree(m_display, root, out _, out _, out nint windows, out uint count) == 0)
            return;
        for (int i = 0; i < count; i++)
        {
            nuint window = (nuint)Marshal.ReadIntPtr(windows, i * nint.Size);
            if (XGetGeometry(m_display, window, out _, out _, out _, out uint itsWidth, out uint itsHeight, out _, out _) == 0 || (itsWidth, itsHeight) != (width, height))
                continue;
            foreach ((int type, uint detail) in events)
            {
                var e = new HandEvent { Type = type, Display = m_display, Window = window, Root = root, X = (int)width / 2, Y = (int)height / 2, Detail = detail, SameScreen = 1 };
                _ = XSendEvent(m_display, window, propagate: 1, mask: 0, ref e);
            }
            _ = XSync(m_display, discard: 0);
        }
    }

    public void Dispose() => _ = XCloseDisplay(m_display);

    const string X11 = "libX11.so.6";

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport(X11)]
    private static partial nint XSetErrorHandler(delegate* unmanaged<nint, nint, int> handler);

    [LibraryImport(X11)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(X11)]
    private static partial nuint XDefaultRootWindow(nint display);

    [LibraryImport(X11)]
    private static partial int XQueryTree(nint display, nuint window, out nuint root, out nuint parent, out nint children, out uint count);

    [LibraryImport(X11)]
    private static partial int XGetGeometry(nint display, nuint window, out nuint root, out int x, out int y, out uint width, out uint height, out uint border, out uint depth);

    [LibraryImport(X11)]
    private static partial int XSendEvent(nint display, nuint window, int propagate, nint mask, ref HandEvent e);

    [LibraryImport(X11)]
    private static partial int XSync(nint display, int discard);
}
