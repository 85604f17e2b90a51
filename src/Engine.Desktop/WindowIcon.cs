using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

/// <summary>The picture by which the system shows the window. It and src/Desktop/Icon.ico are the sprite "app-icon" in other sizes.</summary>
static class WindowIcon
{
    const string File = "Icon.png";

    /// <summary>As a PNG file.</summary>
    public static byte[] Read()
    {
        using Stream file = typeof(WindowIcon).Assembly.GetManifestResourceStream(File)!;
        byte[] bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }

    public static void Show()
    {
        var icon = Raylib.LoadImageFromMemory(".png", Read());
        Raylib.SetWindowIcon(icon);
        Raylib.UnloadImage(icon);
    }
}
