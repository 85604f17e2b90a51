using System.Security.Cryptography;
using System.Text;

namespace Pebblewick.Engine;

/// <summary>
/// Downloaded bundles by content hash, in a folder for each file name. A bundle may be told by its address or by its name: what
/// counts is the part after the last "/", so that one fetched from another server is the same.
/// </summary>
public static class BundleCache
{
    const string Folder = "bundles";

    static IFiles Files => Host.Current.Platform.Cache;

    /// <summary>Whether a text has the form of such a hash.</summary>
    public static bool IsHash(string text) => text.Length == 32 && text.All(char.IsAsciiHexDigitLower);

    public static bool Has(string bundle, string hash) => Files.Exists(Place(bundle, hash));

    /// <summary>Drops every version of a bundle but one.</summary>
    public static void ClearOthers(string bundle, string hash) => Clear(FolderOf(bundle), except: Place(bundle, hash));

    /// <summary>Drops every version of a bundle.</summary>
    public static void Clear(string bundle) => Clear(FolderOf(bundle), except: null);

    public static void ClearAll() => Clear(Folder, except: null);

    /// <summary>Reads a bundle; null when it isn't there. A damaged one is dropped, since it can be fetched again.</summary>
    internal static BundleArchive? Read(string bundle, string hash)
    {
        string file = Place(bundle, hash);
        if (!Files.Exists(file))
            return null;
        try
        {
            return Checked(bundle, hash, Files.Open(file));
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            Log.Warning($"A cached bundle is dropped: {error.Message}");
            Files.Delete(file);
            return null;
        }
    }

    internal static void Write(string bundle, string hash, byte[] bytes)
    {
        // The same may be stored by another transfer at this moment.
        string beside = $"{Place(bundle, hash)}.{Guid.NewGuid():N}";
        try
        {
            Files.Write(beside, bytes);
            Files.Move(beside, Place(bundle, hash));
        }
        catch
        {
            Files.Delete(beside);
            throw;
        }
    }

    /// <exception cref="InvalidDataException">The archive is damaged, or whole but another version.</exception>
    internal static BundleArchive Checked(string bundle, string hash, Stream file)
    {
        var archive = new BundleArchive(bundle, file);
        return archive.Hash == hash ? archive : throw new InvalidDataException($"Bundle \"{bundle}\" has the hash {archive.Hash} in place of {hash}.");
    }

    static void Clear(string folder, string? except)
    {
        foreach (string file in Files.List(folder))
        {
            if (file != except)
                Files.Delete(file);
        }
    }

    static string Place(string bundle, string hash) => IsHash(hash)
        ? $"{FolderOf(bundle)}/{hash}"
        : throw new ArgumentException($"\"{hash}\" is not the hash of a bundle.", nameof(hash));

    static string FolderOf(string bundle)
    {
        byte[] name = Encoding.UTF8.GetBytes(bundle[(bundle.LastIndexOf('/') + 1)..]);
        return $"{Folder}/{Convert.ToHexStringLower(SHA256.HashData(name).AsSpan(0, 16))}";
    }
}
