using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.GameBundleManager;

namespace Pebblewick.Tests;

/// <summary>The bundle service of a test, without an application around it.</summary>
static class BundleTester
{
    public const string Shop = "ui/ui_shop";

    /// <summary>An archive with one text, "price".</summary>
    public static byte[] ShopWith(string price) => BundleArchive.Write([("price.txt", System.Text.Encoding.UTF8.GetBytes(price))]);

    public static string HashOf(byte[] archive) => new BundleArchive("", archive).Hash;

    /// <summary>
    /// Adds a bundle to the list and the manifest of the package, and when it is packaged, itself. It takes the place of a bundle that
    /// the game has under this name.
    /// </summary>
    public static void AddBundle(this TestGame game, string name, byte[] archive, bool packaged, params string[] atlases)
    {
        BundleStructure.Instance.Bunldes.RemoveAll(bundle => bundle.name == name);
        BundleStructure.Instance.Bunldes.Add(new()
        {
            name = name,
            fileSize = (ulong)archive.Length,
            local = packaged,
            atlas = [.. atlases.Select(static atlas => new BundleStructure.ImageAtlas { name = atlas })],
        });
        var old = new BundleArchive("manifest", game.Platform.Package.Read("bundles/Android"));
        BundleManifest manifest = BundleManifest.Read(new("manifest", BundleManifest.Path, old.Read(BundleManifest.Path)!.Value, static _ => default));
        manifest.Bundles.RemoveAll(bundle => bundle.Name == name);
        manifest.Bundles.Add(new() { Name = name, Hash = HashOf(archive) });
        game.Platform.Package.Write("bundles/Android", BundleArchive.Write([(BundleManifest.Path, manifest.Write())]));
        if (packaged)
            game.Platform.Package.Write($"bundles/{name}", archive);
    }

    /// <summary>Starts the service as the application does.</summary>
    public static void OpenBundles(this TestGame game, string server = "", params List<string> backups)
    {
        Task init = Init(RemoteServerType.Test, server, backups);
        game.RunUntil(() => init.IsCompleted);
        init.GetAwaiter().GetResult();
    }

    /// <summary>Where a content server has a bundle of this build.</summary>
    public static string PathOf(string bundle) => $"/test/android/{GameApp.BuildVersionNum}/{bundle}";

    /// <summary>Loads a bundle and answers whether it came, or fails when nothing is ever told about it.</summary>
    public static bool Load(this TestGame game, string bundle, bool atlases = false)
    {
        bool? success = null;
        Action<List<BundleRequest>> fail = failed => success = !failed.Exists(request => request.GetBundleName() == bundle);
        OnErrorHappen += fail;
        LoadBundle(bundle, atlases).OnComplete(_ => success = true).Start();
        game.Serve(() => success != null);
        OnErrorHappen -= fail;
        return success!.Value;
    }

    public static void Serve(this TestGame game, Func<bool> until) => game.RunUntil(() =>
    {
        GameBundleManager.Update();
        return until();
    });
}
