namespace Pebblewick;

/// <summary>What the package says of itself.</summary>
public sealed class BundleReleaseManifest
{
    public const int CurrentSchemaVersion = 1;
    public const string FileName = "BundleReleaseManifest.json";

    public int schemaVersion;

    /// <summary>The version that players see.</summary>
    public string businessVersion = "";

    /// <summary>Counts the releases of the content.</summary>
    public int cdnVersion;

    /// <summary>"test" or "release".</summary>
    public string bundleEnvironment = "";

    public bool developPackage;
    public string packagePrefix = "";

    /// <summary>Of the package that runs. Until it is read, it is the first release.</summary>
    public static BundleReleaseManifest Current { get; private set; } = new() { cdnVersion = 1 };

    /// <summary>Throws when there is none that can be used.</summary>
    public static async Task<BundleReleaseManifest> LoadPackagedAsync()
    {
        using var request = WebRequest.Get(WebRequest.Package + FileName);
        await request.Send();
        if (request.Outcome != WebOutcome.Success)
            throw new InvalidOperationException($"Packaged build identity could not be loaded: {request.Error} ({request.Address})");
        return Current = Validate(EngineJson.Read<BundleReleaseManifest>(request.Text));
    }

    public static BundleReleaseManifest Validate(BundleReleaseManifest? manifest)
    {
        if (manifest is not { schemaVersion: CurrentSchemaVersion })
            throw new InvalidOperationException("Packaged build identity is missing or unsupported.");
        if (string.IsNullOrWhiteSpace(manifest.businessVersion) || manifest.cdnVersion < 1)
            throw new InvalidOperationException("Packaged build identity has no usable version.");
        if (manifest.bundleEnvironment is not ("test" or "release"))
            throw new InvalidOperationException("Packaged build identity environment must be test or release.");
        return manifest;
    }
}
