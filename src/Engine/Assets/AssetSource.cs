using SkiaSharp;

namespace Pebblewick.Engine;

/// <summary>What an asset is read from.</summary>
/// <param name="Path">Lower-case path inside the bundle: "windows/uishop.xml".</param>
/// <param name="Open">Another file of the same bundle, for an atlas its pages; null when there is none.</param>
public sealed record AssetSource(string Bundle, string Path, ReadOnlyMemory<byte> Bytes, Func<string, SKData?> Open)
{
    /// <summary>Only the beginning of such a file, where that is quicker.</summary>
    public Func<string, SKData?>? OpenHead { get; init; }

    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);
}
