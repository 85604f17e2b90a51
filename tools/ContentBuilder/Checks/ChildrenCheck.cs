/*
 * Compares the nodes of a template with the children and buttons that classes declare. Run starts
 * at the root with the classes of the file's name, then LookAtComponents goes down the tree and
 * takes the class of each component at its own node. Both lead to Look, which resolves the
 * declared paths by Find and hands what is wrong to Tell. Look calls itself for parts and for the
 * patterns of lists, so a mistake in them is told with the longer path.
 */
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Checks;

/// <summary>Looks whether a template has all that the code asks of it by <see cref="ChildAttribute"/> and <see cref="ClickAttribute"/>.</summary>
sealed class ChildrenCheck(Content content, Action<ContentException> report)
{
    /// <summary>Windows and loading screens have templates of their names.</summary>
    static readonly ILookup<string, Type> s_classes = typeof(UIWindowManager).Assembly.GetTypes()
        .Where(type => type is { IsNested: false, IsAbstract: false } && !type.IsSubclassOf(typeof(Component)))
        .ToLookup(type => type.Name, StringComparer.OrdinalIgnoreCase);

    /// <summary>A template with mistakes of its own is left for the next build.</summary>
    public void Run(ContentFile file, Template template)
    {
        if (template.Plan is not { } root)
            return;
        foreach (Type type in s_classes[file.Name])
            Look(type, root, type.Name);
        LookAtComponents(root, root.Name);
    }

    void LookAtComponents(NodePlan node, string path)
    {
        foreach (ComponentPlan component in node.Components)
            Look(component.Type, node, path);
        foreach (NodePlan child in node.Children)
            LookAtComponents(child, $"{path}/{child.Name}");
    }

    /// <param name="asking">The class that is bound to the node.</param>
    /// <param name="path">How the node is told.</param>
    void Look(Type asking, NodePlan node, string path)
    {
        // The first child of a list is the pattern of its entries, so the type argument of the
        // UIList is looked at there. A list without children is passed over.
        if (asking.IsGenericType && asking.GetGenericTypeDefinition() == typeof(UIList<>) && node.Children is [var pattern, ..])
            Look(asking.GetGenericArguments()[0], pattern, $"{path}/{pattern.Name}");
        // DeclaredBy is asked for one class at a time, so the base classes are walked too, and a
        // mistake is told with the class that declares the member.
        for (Type? type = asking; type != null; type = type.BaseType)
        {
            (ChildField[] fields, ClickMethod[] clicks) = Children.DeclaredBy(type);
            foreach (ChildField field in fields)
            {
                foreach (string name in field.Names)
                {
                    if (Find(node, name, field.Kind, out string mistake) is not { } child)
                    {
                        if (!field.MayBeMissing)
                            Tell(type, field.Line, "[Child", path, mistake);
                    }
                    else if (field.Kind.IsSubclassOf(typeof(UIPart)))
                        Look(field.Kind, child, name == "." ? path : $"{path}/{name}");
                }
            }
            foreach (ClickMethod click in clicks)
            {
                foreach (string name in click.Names)
                {
                    if (Find(node, name, typeof(Button), out string mistake) == null)
                        Tell(type, click.Line, "[Click", path, mistake);
                }
            }
        }
    }

    void Tell(Type type, int line, string attribute, string path, string mistake) =>
        report(new(content.SourceOf(type, line, attribute), line, $"{path} has {mistake}."));

    static NodePlan? Find(NodePlan node, string path, Type kind, out string mistake)
    {
        mistake = $"no {kind.Name} \"{path}\"";
        NodePlan? at = node;
        foreach (string name in path == "." ? [] : path.Split('/'))
        {
            // A direct child of that name settles the step, however many namesakes lie deeper.
            // Without one, two deeper nodes "Icon" are a mistake, while a single one is left to
            // Below.
            if (at != null && !at.Children.Exists(child => child.Name == name) && Count(at, name) > 1)
            {
                mistake = $"several \"{name}\"; say below which, as in \"Shelf/{name}\"";
                return null;
            }
            at = at?.Below(name);
        }
        // Any node will do for a SceneObject or a UIPart; for other kinds the node must have such
        // a component. The path "." has no steps, so there the node itself is tested.
        return at != null && (kind == typeof(SceneObject) || kind.IsSubclassOf(typeof(UIPart)) || at.IndexOf(kind) != null) ? at : null;
    }

    static int Count(NodePlan node, string name) => node.Children.Sum(child => (child.Name == name ? 1 : 0) + Count(child, name));
}
