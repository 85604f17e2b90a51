using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

/// <summary>What Windows tells a window and Raylib keeps to itself.</summary>
[SupportedOSPlatform("windows")]
static unsafe partial class WindowMessages
{
    const uint EndSession = 0x16, Timer = 0x113, LeftButtonDown = 0x201, LeftDoubleClick = 0x203, EnterMove = 0x231, ExitMove = 0x232;

    /// <summary>How Windows marks messages of the mouse that it has made from touches.</summary>
    const uint TouchMask = 0xFFFFFF00, TouchMark = 0xFF515700;

    /// <summary>The number of our timer, and its milliseconds: far less than music is read ahead.</summary>
    const int Moving = 0x5045, MovingPause = 15;

    static nint s_next;
    static Action s_end = static () => { }, s_moving = static () => { };

    /// <summary>Whether the last press was that of a finger or a pen, which Windows tells as one of the mouse.</summary>
    public static bool Touched { get; private set; }

    /// <param name="end">Called when the player shuts down or logs off; once it returns, Windows ends the process.</param>
    /// <param name="moving">Called again and again while the player drags the window or its edge, which holds up the loop of the game.</param>
    public static void Listen(Action end, Action moving)
    {
        const int procedure = -4;
        (s_end, s_moving) = (end, moving);
        s_next = SetWindowLongPtr((nint)Raylib.GetWindowHandle(), procedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Take);
    }

    [UnmanagedCallersOnly]
    static nint Take(nint window, uint message, nint first, nint second)
    {
        if (message is LeftButtonDown or LeftDoubleClick)
        {
            Touched = (GetMessageExtraInfo() & TouchMask) == TouchMark;
            Presses.Add(Raylib.GetMousePosition());
        }
        else if (message == EndSession && first != 0)
            s_end();
        else if (message == EnterMove)
            _ = SetTimer(window, Moving, MovingPause, 0);
        else if (message == ExitMove)
            _ = KillTimer(window, Moving);
        else if (message == Timer && first == Moving)
            s_moving();
        return CallWindowProc(s_next, window, message, first, second);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int index, nint value);

    [LibraryImport("user32")]
    private static partial nint GetMessageExtraInfo();

    [LibraryImport("user32")]
    private static partial nint SetTimer(nint window, nint number, uint milliseconds, nint function);

    [LibraryImport("user32")]
    private static partial int KillTimer(nint window, nint number);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProc(nint procedure, nint window, uint message, nint first, nint second);
}
