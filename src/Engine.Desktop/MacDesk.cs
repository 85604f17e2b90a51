using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Pebblewick.Engine.Desktop;

/// <summary>What Raylib doesn't do on macOS.</summary>
[SupportedOSPlatform("macos")]
static unsafe partial class MacDesk
{
    const string Foundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    static string? s_link;

    /// <summary>The system hands links to the open program instead of starting another. Raylib must be loaded, but have no window yet.</summary>
    public static void HearLinks() =>
        MacObjects.Add("GLFWApplicationDelegate", "application:openURLs:", (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, nint, void>)&Open, "v@:@@");

    /// <summary>The link that came since the last time, or null.</summary>
    public static string? TakeLink() => Interlocked.Exchange(ref s_link, null);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Open(nint self, nint name, nint application, nint links) =>
        s_link = Marshal.PtrToStringUTF8(MacObjects.Ask(MacObjects.Ask(MacObjects.Ask(links, "firstObject"), "absoluteString"), "UTF8String"));

    /// <summary>Shows a small window, unless a terminal or another program started this one and so shows what it writes.</summary>
    public static void Tell(string text)
    {
        const int system = 1;
        const nuint stopSign = 0;
        if (getppid() != system)
            return;
        nint title = CFStringCreateWithCharacters(0, "Pebblewick", "Pebblewick".Length), message = CFStringCreateWithCharacters(0, text, text.Length);
        _ = CFUserNotificationDisplayAlert(0, stopSign, 0, 0, 0, title, message, 0, 0, 0, out _);
        CFRelease(message);
        CFRelease(title);
    }

    [LibraryImport("libc")]
    private static partial int getppid();

    [LibraryImport(Foundation, StringMarshalling = StringMarshalling.Utf16)]
    private static partial nint CFStringCreateWithCharacters(nint allocator, string text, nint length);

    [LibraryImport(Foundation)]
    private static partial void CFRelease(nint value);

    [LibraryImport(Foundation)]
    private static partial int CFUserNotificationDisplayAlert(double timeout, nuint flags, nint icon, nint sound, nint localization,
        nint title, nint message, nint button, nint secondButton, nint thirdButton, out nuint answer);
}
