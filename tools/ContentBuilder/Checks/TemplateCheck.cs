using System.Reflection;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Checks;

/// <summary>Reads every template as the game will, and looks for all that it names.</summary>
sealed class TemplateCheck : Check
{
    /// <summary>The key of a text, and what a label says by itself.</summary>
    const string Key = "key", Words = "words";

    static readonly Dictionary<string, string> s_endings = new()
    {
        ["mat"] = ".mat",
        ["clip"] = ".clip",
        ["font"] = ".font",
        ["style"] = ".style",
        ["sound"] = ".wav",
        ["tpl"] = ".xml",
    };

    /// <summary>Names that are rows of a table.</summary>
    static readonly Dictionary<string, (string Table, Func<string, IEnumerable<string>> Names)> s_rows = new()
    {
        ["fontstyle"] = (nameof(FontStyleConfig), static text => EngineJson.Read<FontStyleConfig>(text)!.fontStyleList.Select(style => style.name)),
    };

    readonly Dictionary<ContentFile, Template> m_templates = [];
    readonly List<InvalidDataException> m_mistakes = [];

    public override void Run(Content content)
    {
        ComponentKinds.Register(Assembly.Load("Pebblewick.Game"));
        foreach (ContentFile file in content.Files.Where(file => AssetKinds.Of(file.Path) == typeof(Template)))
            Read(file);

        HashSet<AssetReference> references = [];
        foreach ((ContentFile file, Template template) in m_templates)
            references.UnionWith(template.Check(name => Part(content, file, name), m_mistakes));
        foreach (InvalidDataException mistake in m_mistakes)
            Report(mistake);

        Dictionary<string, ContentFile> users = m_templates.Keys.ToDictionary(file => file.Source);
        foreach (AssetReference reference in references)
        {
            ContentFile user = users[reference.File];
            if (reference.Kind is Key or Words)
                CheckText(content, user, reference);
            else if (!(s_rows.TryGetValue(reference.Kind, out var rows) ? HasRow(content, rows, reference.Name) : HasAsset(content, user, reference)))
                Report(user, reference.Line, $"There is no {reference.Kind}:{reference.Name}.");
        }
    }

    static bool HasAsset(Content content, ContentFile user, AssetReference reference)
    {
        bool sprite = reference.Kind == "sprite";
        ContentFile? used = sprite ? content.Sprites[reference.Name].FirstOrDefault() : content.Find(reference.Name);
        if (used == null || !sprite && used.Ending != s_endings[reference.Kind])
            return false;
        content.Depend(user, used);
        return true;
    }

    static bool HasRow(Content content, (string Table, Func<string, IEnumerable<string>> Names) rows, string name) =>
        content.Find(rows.Table) is { } table && rows.Names(table.Text).Contains(name);

    /// <summary>All that players read has a key, so that it can be translated. Only the resources show words before the texts are there.</summary>
    void CheckText(Content content, ContentFile user, AssetReference reference)
    {
        if (!LocalizationManager.IsKey(reference.Name))
            return;
        if (reference.Kind == Key && !content.Texts.Has(reference.Name))
            Report(user, reference.Line, $"There is no text \"{reference.Name}\" in content/{LocalizationManager.GetLanguageBundle(GameLanguage.English)}.");
        if (reference.Kind == Words && user.Bundle != SourceFile.Resources)
            Report(user, reference.Line, $"\"{reference.Name}\" can't be translated; a UILocalization takes the key of a text.");
    }

    void Read(ContentFile file)
    {
        try
        {
            m_templates.Add(file, Template.Read(file.ForReader()));
        }
        catch (InvalidDataException mistake)
        {
            m_mistakes.Add(mistake);
        }
    }

    Template? Part(Content content, ContentFile user, string name)
    {
        if (content.Find(name) is not { } part || !m_templates.TryGetValue(part, out Template? template))
            return null;
        content.Depend(user, part);
        return template;
    }
}
