namespace Pebblewick.ContentBuilder;

/// <summary>All files of all bundles, as the game will find them.</summary>
public sealed class Content
{
    readonly Dictionary<string, ContentFile> m_byName = new(StringComparer.OrdinalIgnoreCase);

    internal Content(IEnumerable<ContentFile> files)
    {
        Files = [.. files.OrderBy(file => file.Bundle, StringComparer.Ordinal).ThenBy(file => file.Path, StringComparer.Ordinal)];
        foreach (ContentFile file in Files)
            m_byName.TryAdd(file.Name, file);
    }

    /// <summary>By bundle, then by path.</summary>
    public IReadOnlyList<ContentFile> Files { get; }

    /// <summary>The file with that short name, in any case of letters, or null.</summary>
    public ContentFile? Find(string name) => m_byName.GetValueOrDefault(name);
}
