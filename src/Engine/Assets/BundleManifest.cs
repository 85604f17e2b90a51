using System.Text;

namespace Pebblewick.Engine;

/// <summary>Which bundles a build has. It lies in a bundle of its own, so that a newer build's can be fetched.</summary>
public sealed class BundleManifest : Asset
{
    /// <summary>The bundle that holds it.</summary>
    public const string Bundle = "Android";

    /// <summary>The path of the manifest in its bundle.</summary>
    public const string Path = "bundles.manifest";

    public sealed class Entry
    {
        public string Name = "";

        /// <summary>The 128-bit hash of the content, as 32 hexadecimal digits.</summary>
        public string Hash = "";

        /// <summary>The bundles whose assets this one names.</summary>
        public List<string> Dependencies = [];
    }

    public required List<Entry> Bundles { get; init; }

    public byte[] Write() => Encoding.UTF8.GetBytes(EngineJson.Write(Bundles));

    public static BundleManifest Read(AssetSource source)
    {
        try
        {
            return new() { Name = source.Name, Bundles = EngineJson.Read<List<Entry>>(source.Read().Span) ?? [] };
        }
        catch (InvalidDataException error)
        {
            throw new InvalidDataException($"{source.Bundle}/{source.Path}: {error.Message}", error);
        }
    }
}
