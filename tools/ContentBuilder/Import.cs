using System.Collections.Concurrent;

namespace Pebblewick.ContentBuilder;

/// <summary>One run of an <see cref="Importer"/>: its source, what else it reads, and what it makes. Any thread may use it.</summary>
public sealed class Import
{
    readonly Folders m_folders;
    readonly ConcurrentDictionary<string, string> m_inputs = new();
    readonly ConcurrentDictionary<string, byte[]> m_outputs = new();
    readonly ConcurrentQueue<ContentException> m_errors = new();

    internal Import(Folders folders, SourceFile source, byte[] bytes)
    {
        m_folders = folders;
        File = source.File;
        Path = System.IO.Path.ChangeExtension(source.Path, null);
        Source = bytes;
    }

    /// <summary>The source file as it is told in errors, from the root of the project: "content/ui/common/buttons.sprites".</summary>
    public string File { get; }

    /// <summary>Its path inside the bundle without the ending: "buttons".</summary>
    public string Path { get; }

    public byte[] Source { get; }

    public string Text => System.Text.Encoding.UTF8.GetString(Source);

    /// <summary>Files that were read, from the root of the project, with their hashes; the import runs again when one changes.</summary>
    internal IReadOnlyDictionary<string, string> Inputs => m_inputs;

    internal IReadOnlyDictionary<string, byte[]> Outputs => m_outputs;

    internal IReadOnlyCollection<ContentException> Errors => m_errors;

    /// <summary>Reads a file of the art packages: "@lobehub/fluent-emoji-3d/assets/1f330.webp".</summary>
    /// <param name="line">Where the source asks for it, told when there is none.</param>
    public byte[] Package(string path, int line = 1) => Read(Folders.Packages + path, line);

    /// <summary>Reads another file of the content: "art/palette.txt".</summary>
    /// <param name="line">Where the source asks for it, told when there is none.</param>
    public byte[] Content(string path, int line = 1) => Read(Folders.Content + path, line);

    /// <summary>
    /// Puts a file into the bundle: "buttons.atlas", "buttons_0.png". The last part without the ending is a short name, of which
    /// the whole content may have only one.
    /// </summary>
    public void Write(string path, byte[] bytes)
    {
        if (!m_outputs.TryAdd(path.ToLowerInvariant(), bytes))
            throw Error(1, $"\"{path}\" is made twice.");
    }

    /// <summary>Throw it to end the import here.</summary>
    public ContentException Error(int line, string what) => new(File, line, what);

    /// <summary>Tells a mistake and lets the import go on to find others. It fails in the end.</summary>
    public void Report(int line, string what) => Report(Error(line, what));

    internal void Report(ContentException error) => m_errors.Enqueue(error);

    byte[] Read(string path, int line)
    {
        byte[] bytes = m_folders.Read(path) ?? throw Error(line, $"There is no file \"{path}\".");
        m_inputs[path] = Hash.Of(bytes);
        return bytes;
    }
}
