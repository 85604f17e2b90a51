using Newtonsoft.Json;

namespace Pebblewick.ContentBuilder;

/// <summary>What the game says of its own version, from content/release.json.</summary>
/// <param name="Build">Counts up with every release of the content.</param>
sealed record Release(string Version, int Build, bool DevelopPackage)
{
    const string File = Folders.Content + "release.json";

    /// <summary>Whose content server the game asks: "test" or "release".</summary>
    public string Environment { get; init; } = "test";

    /// <summary>The languages that players may choose, besides English.</summary>
    public IReadOnlyList<GameLanguage> Languages { get; init; } = [];

    public static Release Read(Folders folders)
    {
        try
        {
            string text = System.Text.Encoding.UTF8.GetString(folders.Read(File) ?? throw new ContentException(File, 1, "This file is missing."));
            return JsonConvert.DeserializeObject<Release>(text) is { Version.Length: > 0, Build: > 0 } release
                ? release
                : throw new ContentException(File, 1, "The game needs a version and a build number above 0.");
        }
        catch (JsonException error)
        {
            throw new ContentException(File, (error as JsonReaderException)?.LineNumber ?? 1, error.Message);
        }
    }
}
