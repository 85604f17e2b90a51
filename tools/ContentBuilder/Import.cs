namespace Pebblewick.ContentBuilder;

/// <summary>One run of an <see cref="Importer"/>: its source, what else it reads, and what it makes.</summary>
public sealed class Import
{
    /// <summary>The source file as it is told in errors, from the root of the project: "content/ui/common/buttons.sprites".</summary>
    public required string File { get; init; }

    /// <summary>Its path inside the bundle without the ending: "buttons".</summary>
    public required string Path { get; init; }

    public required byte[] Source { get; init; }

    public string Text => System.Text.Encoding.UTF8.GetString(Source);

    /// <summary>Files of the project or of its art packages that were read; the import runs again when one changes.</summary>
    internal List<string> Inputs { get; } = [];

    internal Dictionary<string, byte[]> Outputs { get; } = [];

    /// <summary>Reads a file of the art packages: "@lobehub/fluent-emoji-3d/assets/1f330.webp".</summary>
    public byte[] Package(string path) => throw new NotImplementedException();

    /// <summary>Reads another file of the content: "art/palette.json".</summary>
    public byte[] Content(string path) => throw new NotImplementedException();

    /// <summary>Puts a file into the bundle: "buttons.atlas", "buttons/0.webp".</summary>
    public void Write(string path, byte[] bytes) => Outputs.Add(path.ToLowerInvariant(), bytes);

    public ContentException Error(int line, string message) => new(File, line, message);
}
