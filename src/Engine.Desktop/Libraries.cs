using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

/// <summary>Finds the libraries of the system's own code where a game for players has them: out of sight, among its content.</summary>
static class Libraries
{
    static readonly ConcurrentDictionary<string, nint> s_open = new();

    /// <summary>To be called once, before any of them is used. Elsewhere they lie beside the program, where .NET looks by itself.</summary>
    public static void Find()
    {
        string folder = Path.Combine(Places.Package, "libraries");
        if (!Directory.Exists(folder))
            return;
        foreach (Type user in (Type[])[typeof(Raylib), typeof(SkiaSharp.SKBitmap), typeof(HarfBuzzSharp.Face)])
            NativeLibrary.SetDllImportResolver(user.Assembly, (name, _, _) => s_open.GetOrAdd(name, name =>
                NativeLibrary.TryLoad(Path.Combine(folder, FileOf(name)), out nint library) ? library : 0));   // they use some of the system, too
    }

    static string FileOf(string name) =>
        OperatingSystem.IsWindows() ? $"{name}.dll" : name.StartsWith("lib", StringComparison.Ordinal) ? $"{name}.so" : $"lib{name}.so";
}
