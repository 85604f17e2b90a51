namespace Pebblewick.ContentBuilder;

/// <summary>A file of the content that goes into a bundle.</summary>
/// <param name="File">From the root of the project: "content/ui/common/buttons.sprites".</param>
/// <param name="Bundle">"ui/common", or "resources" for what is always open.</param>
/// <param name="Path">Inside the bundle: "buttons.sprites".</param>
sealed record SourceFile(string File, string Bundle, string Path)
{
    public const string Resources = "resources";

    /// <summary>Read by importers through <see cref="Import.Content"/>, in no bundle itself.</summary>
    const string Shared = "art";

    /// <summary>Sorts a file of the content; null for one that only importers and authors read.</summary>
    public static SourceFile? Of(string file)
    {
        string[] parts = file.Split('/', 4);
        return parts switch
        {
            [_, Resources, ..] => new(file, Resources, file[(Folders.Content.Length + Resources.Length + 1)..]),
            [_, _] or [_, Shared, ..] => null,
            [_, var folder, var bundle, var path] => new(file, $"{folder}/{bundle}".ToLowerInvariant(), path),
            _ => throw new ContentException(file, 1, $"It must lie in the folder of a bundle: \"{file[..file.LastIndexOf('/')]}/NAME/\"."),
        };
    }
}
