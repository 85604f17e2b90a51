namespace Pebblewick.Engine;

/// <summary>Something that was read from a bundle: a template, a sprite atlas, a clip, a text.</summary>
public abstract class Asset
{
    /// <summary>The short name by which it is found: its file's, without folders and ending.</summary>
    public string Name { get; init; } = "";

    /// <summary>Called in the main loop after it was read, which may have happened on another thread.</summary>
    protected internal virtual void Load() { }

    /// <summary>Called when its bundle is unloaded with all that came from it.</summary>
    protected internal virtual void Unload() { }
}

/// <summary>Plain text or bytes.</summary>
public sealed class TextAsset : Asset
{
    public required byte[] Bytes { get; init; }

    public string Text => System.Text.Encoding.UTF8.GetString(Bytes);
}
