namespace Pebblewick.Engine;

/// <summary>
/// Finds assets by their short name, in any case of letters, in the packaged resources, whose sprites are always there, and in all
/// open bundles. What was there first wins, so no bundle takes the place of another's assets. For the main thread.
/// </summary>
public static class Assets
{
    internal const string Resources = "resources";

    static readonly List<AssetBundle> s_open = [];
    static bool s_resourcesAsked;

    /// <summary>Null when no open bundle has one.</summary>
    public static T? Find<T>(string name) where T : Asset => Holder<T>(name)?.Load<T>(name);

    /// <summary>Finds an asset with the reading on another thread.</summary>
    public static Task<T?> FindAsync<T>(string name) where T : Asset => Holder<T>(name)?.LoadAsync<T>(name) ?? Task.FromResult<T?>(null);

    /// <summary>Where the asset of that name lies, whatever it is.</summary>
    public static (AssetBundle Bundle, string Path)? PlaceOf(string name) => Holder<Asset>(name) is { } bundle ? (bundle, bundle.Find<Asset>(name)!) : null;

    internal static void Add(AssetBundle bundle)
    {
        OpenResources(null);
        s_open.Add(bundle);
    }

    internal static void Remove(AssetBundle bundle) => s_open.Remove(bundle);

    /// <summary>Lets go of what takes much memory and is seldom used. It is read again when somebody asks for it.</summary>
    internal static void Drop(Asset asset) => s_open.Exists(bundle => bundle.Drop(asset));

    static AssetBundle? Holder<T>(string name)
    {
        OpenResources(null);
        foreach (AssetBundle bundle in s_open)
        {
            if (bundle.Find<T>(name) != null)
                return bundle;
        }
        return null;
    }

    /// <param name="package">Where they lie, as long as there is no engine that tells it.</param>
    internal static void OpenResources(IFiles? package)
    {
        if (s_resourcesAsked)
            return;
        s_resourcesAsked = true;
        try
        {
            AssetBundle bundle = AssetBundle.Open(Resources, new BundleArchive(Resources, (package ?? Host.Current.Platform.Package).Open(Resources)));
            foreach (string path in bundle.Paths)
            {
                bundle.Load<SpriteAtlas>(path);
                if (package != null)
                    bundle.Load<TextAsset>(path);   // all that the start would read one after another
            }
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            Log.Error("The packaged resources can't be opened", error);
        }
    }
}
