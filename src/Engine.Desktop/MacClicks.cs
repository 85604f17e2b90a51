/*
 * Swaps the window view's handler for presses for Take, which queues the pointer's place in
 * Presses and then calls the handler that was there.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

/// <summary>Hears of each press before Raylib's window does.</summary>
[SupportedOSPlatform("macos")]
static unsafe class MacClicks
{
    /// <summary>
    /// The handler that Replace gave back. Take must pass the press on to it, or the window would
    /// not learn of it.
    /// </summary>
    static nint s_next;

    /// <summary>A window must be open.</summary>
    public static void Listen() =>
        s_next = MacObjects.Replace("GLFWContentView", "mouseDown:", (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, void>)&Take, "v@:@");

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Take(nint view, nint name, nint what)
    {
        Presses.Add(Raylib.GetMousePosition());
        ((delegate* unmanaged[Cdecl]<nint, nint, nint, void>)s_next)(view, name, what);
    }
}
