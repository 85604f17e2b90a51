using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Pebblewick.Engine.Desktop;

/// <summary>Hears of each press where Xlib takes it off the wire, since Raylib keeps its own callbacks to itself.</summary>
[SupportedOSPlatform("linux")]
static unsafe partial class X11Clicks
{
    const int ButtonPress = 4;
    const byte Left = 1;

    /// <summary>Raylib's connection.</summary>
    static nint s_display;

    static delegate* unmanaged<nint, nint, Press*, int> s_next;

    /// <summary>An event as it comes, up to what we read of it.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 32)]
    struct Press
    {
        [FieldOffset(1)] public byte Button;
        [FieldOffset(24)] public short X;
        [FieldOffset(26)] public short Y;
    }

    /// <summary>Xlib has read more than Raylib knows of by now.</summary>
    public static bool IsAhead => s_display != 0 && XQLength(s_display) > 0;

    /// <summary>A window must be open.</summary>
    public static void Listen()
    {
        s_display = DisplayOfWindow();
        if (s_display != 0)
            s_next = (delegate* unmanaged<nint, nint, Press*, int>)XESetWireToEvent(s_display, ButtonPress, (nint)(delegate* unmanaged<nint, nint, Press*, int>)&Take);
    }

    /// <summary>Whoever draws knows the connection.</summary>
    static nint DisplayOfWindow()
    {
        foreach (string library in (ReadOnlySpan<string>)["libGLX.so.0", "libGL.so.1"])
        {
            if (NativeLibrary.TryLoad(library, out nint gl) && NativeLibrary.TryGetExport(gl, "glXGetCurrentDisplay", out nint ask))
                return ((delegate* unmanaged<nint>)ask)();
        }
        return 0;
    }

    [UnmanagedCallersOnly]
    static int Take(nint display, nint e, Press* press)
    {
        if (press->Button == Left)
            Presses.Add(new(press->X, press->Y));
        return s_next(display, e, press);
    }

    const string Library = "libX11.so.6";

    [LibraryImport(Library)]
    private static partial int XQLength(nint display);

    [LibraryImport(Library)]
    private static partial nint XESetWireToEvent(nint display, int type, nint take);
}
