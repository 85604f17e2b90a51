namespace Pebblewick.Engine;

/// <summary>An open archive of assets, for the main thread.</summary>
public sealed class AssetBundle
{
    readonly BundleArchive m_archive;
    readonly Dictionary<string, string> m_paths = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, Asset> m_assets = [];
    bool m_closed;

    AssetBundle(string name, BundleArchive archive)
    {
        (Name, m_archive) = (name, archive);
        foreach (string path in archive.Paths)
        {
            m_paths[path] = path;
            m_paths.TryAdd(System.IO.Path.GetFileNameWithoutExtension(path), path);
        }
        Assets.Add(this);
    }

    public string Name { get; }

    /// <summary>The bundle's large pictures take memory only while somebody looks at them. It is set before they are loaded.</summary>
    public bool IsRare { get; set; }

    /// <summary>The 128-bit hash of the content, as 32 hexadecimal digits.</summary>
    public string Hash => m_archive.Hash;

    /// <summary>Lower-case paths of all files.</summary>
    public IReadOnlyList<string> Paths => m_archive.Paths;

    /// <summary>Reads and checks an archive on another thread. One that is cut or altered opens nothing and throws an <see cref="InvalidDataException"/> that names it.</summary>
    public static async Task<AssetBundle> Open(string name, IFiles files, string file) =>
        new(name, await Wait.Worker(() => new BundleArchive(name, files.Open(file))));

    /// <summary>Opens an archive that was checked already.</summary>
    public static AssetBundle Open(string name, BundleArchive archive) => new(name, archive);

    /// <summary>The asset at a path or with a short name, in any case of letters. It is read once and kept. Null when there is none of that kind.</summary>
    public T? Load<T>(string name) where T : Asset => Find<T>(name) is { } path ? Kept(path) as T ?? Keep(path, Read(path)) as T : null;

    /// <summary>Loads an asset with the work on another thread.</summary>
    public async Task<T?> LoadAsync<T>(string name) where T : Asset =>
        Find<T>(name) is { } path ? Kept(path) as T ?? Keep(path, await Wait.Worker(() => Read(path))) as T : null;

    /// <summary>Lets its pictures leave the GPU while nobody sees them. Who draws one brings it back.</summary>
    public void Rest()
    {
        foreach (Asset asset in m_assets.Values)
            (asset as SpriteAtlas)?.Rest();
    }

    /// <summary>Closes the archive and unloads all that was read from it.</summary>
    public void Unload()
    {
        m_closed = true;
        Assets.Remove(this);
        foreach (Asset asset in m_assets.Values)
            asset.Unload();
        m_assets.Clear();
    }

    /// <summary>Lets go of an asset until somebody asks for it again.</summary>
    /// <returns>Whether it came from here.</returns>
    internal bool Drop(Asset asset)
    {
        if (Find<Asset>(asset.Name) is not { } path || Kept(path) != asset)
            return false;
        m_assets.Remove(path);
        asset.Unload();
        return true;
    }

    /// <summary>The path of an asset, or null when there is none of that kind.</summary>
    internal string? Find<T>(string name) =>
        !m_closed && m_paths.TryGetValue(name, out string? path) && typeof(T).IsAssignableFrom(AssetKinds.Of(path)) ? path : null;

    Asset? Kept(string path) => m_assets.GetValueOrDefault(path);

    Asset Read(string path) => AssetKinds.Read(new(Name, path, () => m_archive.Read(path)!.Value, m_archive.ReadData) { OpenHead = m_archive.ReadHead });

    /// <summary>Keeps what was read, unless the same was read meanwhile or the bundle was closed.</summary>
    Asset? Keep(string path, Asset asset)
    {
        if (m_closed)
            return null;
        if (!m_assets.TryAdd(path, asset))
            return m_assets[path];
        if (asset is SpriteAtlas atlas)
            atlas.IsRare = IsRare || Name == Assets.Resources && atlas.IsPainted;   // they are always open, and large pictures would stay for good
        asset.Load();
        return asset;
    }
}
