namespace Pebblewick;

/// <summary>What the package says of itself.</summary>
public sealed class BundleReleaseManifest
{
    public int schemaVersion;

    /// <summary>The version that players see.</summary>
    public string businessVersion = "";

    /// <summary>Counts the releases of the content.</summary>
    public int cdnVersion;

    /// <summary>"test" or "release".</summary>
    public string bundleEnvironment = "";

    public bool developPackage;
    public string packagePrefix = "";

    /// <summary>Throws when there is none that can be used.</summary>
    public static Task<BundleReleaseManifest> LoadPackagedAsync() => throw new NotImplementedException();
}
