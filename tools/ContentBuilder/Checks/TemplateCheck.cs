/*
 * Reads all templates into m_templates, then lets each one check itself, with Part to find the
 * templates it names. Mistakes of both steps gather in m_mistakes and are reported together.
 * ChildrenCheck then compares the templates with the classes, and at last the gathered references
 * are looked up by NamedThings, where a found asset becomes a dependency between bundles.
 */
using System.Reflection;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Checks;

/// <summary>Reads every template as the game will, and looks for all that it names.</summary>
sealed class TemplateCheck : Check
{
    readonly Dictionary<ContentFile, Template> m_templates = [];
    readonly List<InvalidDataException> m_mistakes = [];

    public override void Run(Content content)
    {
        ComponentKinds.Register(Assembly.Load("Pebblewick.Game"));
        // All are read before any is checked, since a template may name one that comes later in
        // the order of files.
        foreach (ContentFile file in content.Files.Where(file => AssetKinds.Of(file.Path) == typeof(Template)))
            Read(file);

        HashSet<AssetReference> references = [];
        foreach ((ContentFile file, Template template) in m_templates)
            references.UnionWith(template.Check(name => Part(content, file, name), m_mistakes));
        foreach (InvalidDataException mistake in m_mistakes)
            Report(mistake);

        var children = new ChildrenCheck(content, Report);
        foreach ((ContentFile file, Template template) in m_templates)
            children.Run(file, template);

        Dictionary<string, ContentFile> users = m_templates.Keys.ToDictionary(file => file.Source);
        var things = new NamedThings(content);
        foreach (AssetReference reference in references)
        {
            ContentFile user = users[reference.File];
            if (reference.Kind == NamedThings.Words && user.Bundle == SourceFile.Resources)   // shown before the texts are there
                continue;
            // Texts and rows of tables are no assets, so for them Asset gives null and no
            // dependency is noted.
            if (things.Mistake(reference.Kind, reference.Name) is { } mistake)
                Report(user, reference.Line, mistake);
            else if (things.Asset(reference.Kind, reference.Name) is { } used)
                content.Depend(user, used);
        }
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
        // A template that couldn't be read isn't in m_templates, so it gives null just like a
        // missing one.
        if (content.Find(name) is not { } part || !m_templates.TryGetValue(part, out Template? template))
            return null;
        content.Depend(user, part);
        return template;
    }
}
