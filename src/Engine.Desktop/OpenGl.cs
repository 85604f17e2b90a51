using System.Runtime.InteropServices;

namespace Pebblewick.Engine.Desktop;

/// <summary>What we ask of the system's graphics library ourselves, since Raylib doesn't do it or not well.</summary>
static unsafe partial class OpenGl
{
    const string Library = "OpenGL";
    const int Texture2D = 0x0DE1, MaxLevel = 0x813D, Rgba = 0x1908, Rgba8 = 0x8058, UnsignedByte = 0x1401, Renderer = 0x1F01;

    static OpenGl() => NativeLibrary.SetDllImportResolver(typeof(OpenGl).Assembly, static (name, _, _) => name != Library ? 0 : NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "opengl32.dll" : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1"));

    /// <summary>The name that the graphics driver gives itself; a window must be open.</summary>
    public static string DriverName => Marshal.PtrToStringUTF8((nint)glGetString(Renderer)) ?? "unknown";

    /// <summary>
    /// Makes a texture, which stays bound. Raylib would tell of smaller copies too late, and it would make and fill the texture once more.
    /// </summary>
    /// <param name="pixels">All its copies, one behind the other; or none, when there is only one.</param>
    public static uint CreateTexture(int width, int height, int levels, ReadOnlySpan<byte> pixels)
    {
        uint texture;
        glGenTextures(1, &texture);
        glBindTexture(Texture2D, texture);
        glTexParameteri(Texture2D, MaxLevel, levels - 1);
        fixed (byte* first = pixels)
        {
            byte* next = first;
            for (int level = 0; level < levels; level++)
            {
                glTexImage2D(Texture2D, level, Rgba8, width, height, 0, Rgba, UnsignedByte, next);
                next += width * height * 4;
                (width, height) = (Mipmaps.Next(width), Mipmaps.Next(height));
            }
        }
        return texture;
    }

    [LibraryImport(Library)] private static partial byte* glGetString(int name);
    [LibraryImport(Library)] private static partial void glGenTextures(int count, uint* textures);
    [LibraryImport(Library)] private static partial void glBindTexture(int target, uint texture);
    [LibraryImport(Library)] private static partial void glTexParameteri(int target, int name, int value);
    [LibraryImport(Library)] private static partial void glTexImage2D(int target, int level, int kept, int width, int height, int border, int format, int type, void* pixels);
}
