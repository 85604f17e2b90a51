using System.Runtime.InteropServices;

namespace Pebblewick.Engine.Desktop;

/// <summary>Pictures on their way to the GPU take large blocks of memory for a moment.</summary>
static partial class LargeBlocks
{
    const int MapThreshold = -3, Megabyte = 1 << 20;

    /// <summary>The usual C library of Linux keeps freed blocks for later, unless it is told from which size on they go back to the system.</summary>
    public static void GoBackAtOnce()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            mallopt(MapThreshold, Megabyte);
        }
        catch (Exception error) when (error is EntryPointNotFoundException or DllNotFoundException)
        {
            // Another C library, which has its own way.
        }
    }

    [LibraryImport("libc")] private static partial int mallopt(int parameter, int value);
}
