using Newtonsoft.Json;

namespace Pebblewick.Engine;

/// <summary>Which bundles a build has. It lies in a bundle of its own, so that a newer build's can be fetched.</summary>
public sealed class BundleManifest : Asset
{
    /// <summary>The bundle that holds it.</summary>
    public const string Bundle = "Android";

    /// <summary>Its path in that bundle.</summary>
    public const string Path = "bundles.manifest";

    /// <param name="Hash">The 128-bit hash of the content, as 32 hexadecimal digits.</param>
    /// <param name="Dependencies">The bundles whose assets this one names.</param>
    public sealed record Entry(string Name, string Hash, IReadOnlyList<string> Dependencies);

    public required IReadOnlyList<Entry> Bundles { get; init; }

    public byte[] Write() => System.Text.Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(Bundles));

    public static BundleManifest Read(AssetSource source)
    {
        try
        {
            string text = System.Text.Encoding.UTF8.GetString(source.Bytes.Span);
            return new() { Name = source.Name, Bundles = JsonConvert.DeserializeObject<Entry[]>(text) ?? [] };
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"{source.Bundle}/{source.Path}: {error.Message}", error);
        }
    }
}
