/*
 * Works out where the content lies and where saves and cached files go. The folders are computed
 * anew at each call and none is created here, so whoever writes to one must make it first.
 */
namespace Pebblewick.Engine.Desktop;

/// <summary>Folders of the game on this machine.</summary>
static class Places
{
    const string Name = "Pebblewick";

    static string Beside => Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>On Windows and Linux so for players, and not in a checkout.</summary>
    public static bool HasContentBeside => Directory.Exists(Beside);

    /// <summary>Beside the program, where macOS wants it, or in the checkout that it was built in.</summary>
    public static string Package
    {
        get
        {
            if (HasContentBeside)
                return Beside;
            // In a macOS bundle the program lies in Contents/MacOS, so one step up leads to
            // Contents/Resources.
            string resources = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "..", "Resources", "content"));
            if (Directory.Exists(resources))
                return resources;
            // Climbs from the program's folder to the root and takes the nearest artifacts/content
            // on the way.
            for (DirectoryInfo? folder = new(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            {
                string built = Path.Combine(folder.FullName, "artifacts", "content");
                if (Directory.Exists(built))
                    return built;
            }
            // Nothing was found; the caller gets a path that doesn't exist and has to check it.
            return Beside;
        }
    }

    public static string Data => Path.Combine(Known(Environment.SpecialFolder.LocalApplicationData), Name);

    public static string Cache
    {
        get
        {
            if (OperatingSystem.IsWindows())
                return Path.Combine(Data, "Cache");
            string home = Known(Environment.SpecialFolder.UserProfile);
            if (OperatingSystem.IsMacOS())
                return Path.Combine(home, "Library", "Caches", Name);
            // An empty XDG_CACHE_HOME counts as not set.
            return Path.Combine(Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } cache ? cache : Path.Combine(home, ".cache"), Name);
        }
    }

    /// <summary>
    /// Without DoNotVerify, a folder that doesn't exist yet would come back as an empty text and
    /// lead to the temporary folder.
    /// </summary>
    static string Known(Environment.SpecialFolder folder) =>
        Environment.GetFolderPath(folder, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } path ? path : Path.GetTempPath();
}
