using SkiaSharp;

namespace Pebblewick.Engine;

/// <summary>What an asset is read from.</summary>
/// <param name="Path">Lower-case path inside the bundle: "windows/uishop.xml".</param>
/// <param name="Read">Reads the file itself.</param>
/// <param name="Open">Another file of the same bundle, for an atlas its pages; null when there is none.</param>
public sealed record AssetSource(string Bundle, string Path, Func<ReadOnlyMemory<byte>> Read, Func<string, SKData?> Open)
{
    /// <summary>For a file that is in memory.</summary>
    public AssetSource(string bundle, string path, ReadOnlyMemory<byte> bytes, Func<string, SKData?> open) : this(bundle, path, () => bytes, open) { }

    /// <summary>Only the beginning of such a file, where that is quicker.</summary>
    public Func<string, SKData?>? OpenHead { get; init; }

    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);
}
