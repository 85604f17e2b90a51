using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Checks;

/// <summary>Looks whether a template has all that the code asks of it by <see cref="ChildAttribute"/> and <see cref="ClickAttribute"/>.</summary>
sealed class ChildrenCheck(Content content, Action<ContentException> report)
{
    static readonly Dictionary<string, Type> s_windows = typeof(UIWindowManager).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(UIWindowManager.UIWindow)) && !type.IsAbstract)
        .ToDictionary(type => type.Name, StringComparer.OrdinalIgnoreCase);

    /// <summary>A template with mistakes of its own is left for the next build.</summary>
    public void Run(ContentFile file, Template template)
    {
        if (template.Plan is not { } root)
            return;
        if (s_windows.TryGetValue(file.Name, out Type? window))
            Look(window, root, template.Name);
        LookAtComponents(root, template.Name);
    }

    void LookAtComponents(NodePlan node, string template)
    {
        foreach (ComponentPlan component in node.Components)
            Look(component.Type, node, template);
        foreach (NodePlan child in node.Children)
            LookAtComponents(child, template);
    }

    void Look(Type asking, NodePlan node, string template)
    {
        for (Type? type = asking; type != null; type = type.BaseType)
        {
            (ChildField[] fields, ClickMethod[] clicks) = Children.DeclaredBy(type);
            foreach (ChildField field in fields)
            {
                foreach (string name in field.Names)
                {
                    if (Has(node, name, field.Kind) is not { } child)
                    {
                        if (!field.MayBeMissing)
                            Report(type, field.Line, "[Child", field.Kind, name);
                    }
                    else if (field.Kind.IsSubclassOf(typeof(UIPart)))
                        Look(field.Kind, child, template);
                }
            }
            foreach (ClickMethod click in clicks)
            {
                foreach (string name in click.Names)
                {
                    if (Has(node, name, typeof(Button)) == null)
                        Report(type, click.Line, "[Click", typeof(Button), name);
                }
            }
        }

        void Report(Type type, int line, string attribute, Type kind, string name) =>
            report(new(content.SourceOf(type, line, attribute), line, $"{template}{(node.Name.Equals(template, StringComparison.OrdinalIgnoreCase) ? "" : "/" + node.Name)} has no {kind.Name} \"{name}\"."));
    }

    static NodePlan? Has(NodePlan node, string path, Type kind)
    {
        NodePlan? at = node;
        if (path != ".")
        {
            foreach (string name in path.Split('/'))
                at = at?.Below(name);
        }
        return at != null && (kind == typeof(SceneObject) || kind.IsSubclassOf(typeof(UIPart)) || at.IndexOf(kind) != null) ? at : null;
    }
}
