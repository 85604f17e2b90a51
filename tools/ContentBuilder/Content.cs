using System.Collections.Concurrent;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder;

/// <summary>All files of all bundles, as the game will find them.</summary>
public sealed class Content
{
    readonly Dictionary<string, ContentFile> m_byName = new(StringComparer.OrdinalIgnoreCase);

    readonly ConcurrentDictionary<(string User, string Used), bool> m_dependencies = new();

    readonly Folders m_folders;

    internal Content(IEnumerable<ContentFile> files, Folders folders, IReadOnlyList<GameLanguage> languages)
    {
        m_folders = folders;
        ILookup<bool, ContentFile> texts = Sort(files).ToLookup(file => file.Ending == Texts.Ending);
        Texts = new(texts[true], languages, new(folders));
        Files = [.. Sort(texts[false].Concat(Texts.Tables()))];
        foreach (ContentFile file in Files)
            m_byName.TryAdd(file.Name, file);
        Sprites = Files.Where(file => AtlasFile.IsWhole(file.Path))
            .SelectMany(atlas => AtlasFile.Read(atlas.Text).Sprites.Select(sprite => (sprite.Name, Atlas: atlas)))
            .ToLookup(sprite => sprite.Name, sprite => sprite.Atlas, StringComparer.OrdinalIgnoreCase);
    }

    static IEnumerable<ContentFile> Sort(IEnumerable<ContentFile> files) =>
        files.OrderBy(file => file.Bundle, StringComparer.Ordinal).ThenBy(file => file.Path, StringComparer.Ordinal);

    /// <summary>By bundle, then by path.</summary>
    public IReadOnlyList<ContentFile> Files { get; }

    public Texts Texts { get; }

    /// <summary>The atlases that have a sprite, by its name in any case of letters.</summary>
    public ILookup<string, ContentFile> Sprites { get; }

    /// <summary>The file with that short name, in any case of letters, or null.</summary>
    public ContentFile? Find(string name) => m_byName.GetValueOrDefault(name);

    /// <summary>Where a line of a class is written, for mistakes that lie between the content and the code.</summary>
    /// <param name="holds">What the line holds, since a class may have several files.</param>
    internal string SourceOf(Type type, int line, string holds)
    {
        while (type.DeclaringType is { } outer)
            type = outer;
        string name = type.Name.Split('`')[0] + ".";
        return m_folders.List("src/Game").Find(file => Path.GetFileName(file).StartsWith(name, StringComparison.Ordinal)
            && File.ReadLines(m_folders.Full(file)).ElementAtOrDefault(line - 1)?.Contains(holds, StringComparison.Ordinal) == true) ?? name + "cs";
    }

    /// <summary>Tells that a file needs another one, so that the game knows which bundles need which.</summary>
    public void Depend(ContentFile user, ContentFile used)
    {
        if (user.Bundle != used.Bundle)
            m_dependencies.TryAdd((user.Bundle, used.Bundle), true);
    }

    /// <summary>The bundles that a bundle needs, in ordinal order.</summary>
    internal IEnumerable<string> DependenciesOf(string bundle) =>
        m_dependencies.Keys.Where(pair => pair.User == bundle && pair.Used != SourceFile.Resources).Select(pair => pair.Used).Order(StringComparer.Ordinal);
}
