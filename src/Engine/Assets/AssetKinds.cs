namespace Pebblewick.Engine;

/// <summary>Which reader serves which file ending.</summary>
public static class AssetKinds
{
    static readonly Dictionary<string, (Type Kind, Func<AssetSource, Asset> Read)> s_readers = new()
    {
        [".xml"] = (typeof(Template), Template.Read),
        [".atlas"] = (typeof(SpriteAtlas), SpriteAtlas.Read),
        [".mat"] = (typeof(Material), Material.Read),
        [".wav"] = (typeof(SoundAsset), SoundAsset.Read),
        [".clip"] = (typeof(Clip), Clip.Read),
        [".font"] = (typeof(Font), Font.Read),
        [".style"] = (typeof(TextStyle), TextStyle.Read),
        [".manifest"] = (typeof(BundleManifest), BundleManifest.Read),
        [".txt"] = (typeof(TextAsset), Text),
        [".json"] = (typeof(TextAsset), Text),
        [".bytes"] = (typeof(TextAsset), Text),
    };

    /// <summary>Reads a file as what its ending says; throws an <see cref="InvalidDataException"/> that names the file when it is damaged.</summary>
    public static Asset Read(AssetSource source) =>
        s_readers.TryGetValue(Path.GetExtension(source.Path), out var reader)
            ? reader.Read(source)
            : throw new InvalidDataException($"{source.Bundle}/{source.Path}: no reader for this kind of file.");

    /// <summary>The class that a file is read as, or null for an unknown ending.</summary>
    public static Type? Of(string path) => s_readers.TryGetValue(Path.GetExtension(path), out var reader) ? reader.Kind : null;

    static TextAsset Text(AssetSource source) => new() { Name = source.Name, Bytes = source.Read().ToArray() };
}
