using System.Reflection;
using System.Security.Cryptography;
using SkiaSharp;

namespace Pebblewick.Engine;

/// <summary>What a start can do before there is an engine, beside the thread that opens the window.</summary>
public static class Ahead
{
    /// <summary>
    /// Reads the packaged resources, the letters and the scenes. Nothing else may ask for assets until this has ended. What is damaged is told
    /// when it is needed.
    /// </summary>
    /// <param name="components">Has the component classes that the scenes name.</param>
    public static void Prepare(IFiles package, Assembly components, params ReadOnlySpan<string> scenes)
    {
        Task fonts = Task.Run(static () => SKFontManager.Default);   // before it opens ours, the library looks at all fonts of the system
        Parallel.Invoke(
            () => ComponentKinds.Register(components),
            () => Assets.OpenResources(package),
            static () => SHA256.HashData([]));   // reading bundles waits for the library behind this
        Font? font = Font.Default;
        Task letters = Task.Run(() => font?.FaceFor('A'));   // its first letter opens a font
        foreach (string scene in scenes)
        {
            try
            {
                Assets.Find<Template>(scene)?.Prepare();
            }
            catch (InvalidDataException)
            {
            }
        }
        Task.WaitAll(fonts, letters);
    }
}
