using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

/// <summary>Hears of each press before Raylib's window does.</summary>
[SupportedOSPlatform("macos")]
static unsafe partial class MacClicks
{
    const string Library = "/usr/lib/libobjc.A.dylib";

    static nint s_next;

    /// <summary>A window must be open.</summary>
    public static void Listen() =>
        s_next = class_replaceMethod(objc_getClass("GLFWContentView"), sel_registerName("mouseDown:"), (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, void>)&Take, "v@:@");

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Take(nint view, nint name, nint what)
    {
        Presses.Add(Raylib.GetMousePosition());
        ((delegate* unmanaged[Cdecl]<nint, nint, nint, void>)s_next)(view, name, what);
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint objc_getClass(string name);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint sel_registerName(string name);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint class_replaceMethod(nint type, nint name, nint code, string types);
}
