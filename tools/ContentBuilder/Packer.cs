/*
 * Turns the content files of a build into the finished package, a dictionary from path to bytes.
 * Pack groups the files by bundle and archives the ordinary bundles first, because the manifest
 * and the list of bundles are drawn from the archives' bytes. The list then travels inside the
 * archive of resources, which is therefore written after it. Archives go through Kept, so that a
 * bundle whose files are the same as before isn't written anew.
 */
using System.Text;
using Newtonsoft.Json;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder;

/// <summary>Makes the package of the game: an archive for each bundle, and the files that tell which there are.</summary>
sealed class Packer(Kept kept)
{
    /// <summary>Changes with the form of archives.</summary>
    static readonly string s_form = Hash.Of(BundleArchive.Write([]));

    /// <returns>Files by their paths in the package.</returns>
    public Dictionary<string, byte[]> Pack(Content content, Release release)
    {
        // A lookup gives an empty sequence for a key it lacks, so content without resources, or
        // with nothing else, needs no case of its own.
        ILookup<bool, IGrouping<string, ContentFile>> folders = content.Files.GroupBy(file => file.Bundle).ToLookup(bundle => bundle.Key == SourceFile.Resources);
        // AsOrdered keeps the order of the groups, so the manifest doesn't depend on which archive
        // is done first. Archive runs on several threads here and may touch no shared state but
        // Kept, which locks its set.
        var bundles = folders[false].AsParallel().AsOrdered().Select(files => (Name: files.Key, Files: files, Bytes: Archive(files))).ToList();
        Dictionary<string, byte[]> package = bundles.ToDictionary(bundle => "bundles/" + bundle.Name, bundle => bundle.Bytes);

        // Neither the archive of resources nor the one that holds this manifest has an entry.
        var manifest = new BundleManifest
        {
            Bundles = [.. bundles.Select(bundle => new BundleManifest.Entry
            {
                Name = bundle.Name,
                Hash = new BundleArchive(bundle.Name, bundle.Bytes).Hash,
                Dependencies = [.. content.DependenciesOf(bundle.Name)],
            })],
        };
        package.Add("bundles/" + BundleManifest.Bundle, BundleArchive.Write([(BundleManifest.Path, manifest.Write())]));

        byte[] list = Json(new
        {
            Version = release.Build,
            packagePrefix = "",
            packageSuffix = "",
            // The game knows the list by this spelling.
            Bunldes = bundles.Select(bundle => new
            {
                name = bundle.Name,
                fileSize = bundle.Bytes.Length,
                atlas = bundle.Files.Where(file => file.Ending == ".atlas").Select(file => new { name = file.Name }),
                local = true,
            }),
        });
        package.Add("resources", Archive([.. folders[true].SelectMany(files => files), new(SourceFile.Resources, "bundlestructure.json", list, "")]));

        package.Add("BundleReleaseManifest.json", Json(new
        {
            schemaVersion = 1,
            businessVersion = release.Version,
            cdnVersion = release.Build,
            bundleEnvironment = release.Environment,
            developPackage = release.DevelopPackage,
            packagePrefix = "",
        }));
        return package;
    }

    byte[] Archive(IEnumerable<ContentFile> files)
    {
        // The key covers the form of archives and the path and bytes of the files in their order,
        // so a renamed or moved file makes a new archive even if no byte in it changed.
        string hash = Hash.Of(s_form + string.Join('\n', files.Select(file => $"{file.Path} {Hash.Of(file.Bytes.Span)}")));
        if (kept.Find(hash) is { } same)
            return same;
        byte[] archive = BundleArchive.Write(files.Select(file => (file.Path, file.Bytes)));
        kept.Add(hash, archive);
        return archive;
    }

    static byte[] Json(object value) => Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(value, Formatting.Indented));
}
