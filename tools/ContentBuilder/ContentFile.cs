using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder;

/// <summary>A file as it goes into a bundle.</summary>
/// <param name="Bundle">"ui/common", or "resources" for what is always open.</param>
/// <param name="Path">Lower-case path inside the bundle: "windows/uishop.xml".</param>
/// <param name="Source">Where its author finds it: "content/ui/common/windows/UIShop.xml".</param>
public sealed record ContentFile(string Bundle, string Path, ReadOnlyMemory<byte> Bytes, string Source)
{
    /// <summary>The short name by which the game finds it.</summary>
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    public string Ending => System.IO.Path.GetExtension(Path);

    public string Text => System.Text.Encoding.UTF8.GetString(Bytes.Span);

    /// <summary>For the readers of the engine. It is named by the source, so that mistakes are told where the author finds them.</summary>
    public AssetSource ForReader()
    {
        int folder = Source.LastIndexOf('/');
        return new(Source[..folder], Source[(folder + 1)..], Bytes, _ => default);
    }
}
