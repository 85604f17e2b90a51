namespace Pebblewick.Engine;

/// <summary>An open archive of assets. Opening checks the whole file; a damaged one opens nothing.</summary>
public sealed class AssetBundle
{
    public string Name => throw new NotImplementedException();

    /// <summary>The 128-bit hash of the content, as 32 hexadecimal digits.</summary>
    public string Hash => throw new NotImplementedException();

    /// <summary>Lower-case paths of all files.</summary>
    public IReadOnlyList<string> Paths => throw new NotImplementedException();

    /// <summary>Reads an archive, on a worker thread; throws an <see cref="InvalidDataException"/> that names it when it is cut or altered.</summary>
    public static Task<AssetBundle> Open(string name, IFiles files, string file) => throw new NotImplementedException();

    /// <summary>The asset at a path, read once and kept; null when there is none of that kind.</summary>
    public T? Load<T>(string path) where T : Asset => throw new NotImplementedException();

    /// <summary>The same with the work on another thread.</summary>
    public Task<T?> LoadAsync<T>(string path) where T : Asset => throw new NotImplementedException();

    /// <summary>Closes the archive and unloads all that was read from it.</summary>
    public void Unload() => throw new NotImplementedException();
}
