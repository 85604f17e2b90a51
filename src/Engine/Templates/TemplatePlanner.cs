/*
 * Plan walks the XML of a template and lays it into a tree of NodePlan objects. Expand opens a
 * Scope for each template used, fills its parameters and hands the root to Node; Node and Apply go
 * down through the elements and come back to Expand wherever an element uses a part. References to
 * nodes can't be resolved during the walk, so they collect in m_links: Expand finds their nodes
 * once its template is complete, and Plan finds their components at the very end. Readers throw
 * FormatException, Read adds file and line to it, and Each collects or passes on the resulting
 * InvalidDataException.
 */
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Pebblewick.Engine;

/// <summary>Turns the XML of a template into a <see cref="NodePlan"/>: works in the parts, checks every name, reads every value.</summary>
/// <param name="find">Finds the part of a name.</param>
/// <param name="told">Told every asset that is named.</param>
/// <param name="mistakes">Takes mistakes and lets the planning go on to the next; without it the first one is thrown.</param>
sealed partial class TemplatePlanner(
    Func<string, Template?> find, Action<AssetReference>? told = null, ICollection<InvalidDataException>? mistakes = null)
{
    /// <summary>
    /// These names are taken for the node itself, so IsParameter refuses them as parameters. "rect"
    /// and "pos" clear each other, which lets an element that uses a part replace the one by the
    /// other.
    /// </summary>
    static readonly Dictionary<string, Action<NodePlan, string>> s_attributes = new()
    {
        ["name"] = static (node, text) => node.Name = text,
        ["tag"] = static (node, text) => node.Tag = text,
        ["active"] = static (node, text) => node.Active = (bool)ValueReader.Read(typeof(bool), text),
        ["layer"] = static (node, text) => node.Layer = Layers.Parse(text),
        ["rect"] = static (node, text) => (node.Rect, node.Position) = (Rectangle(text), null),
        ["pos"] = static (node, text) => (node.Rect, node.Position) = (null, (Vector3)ValueReader.Read(typeof(Vector3), text)),
        ["pivot"] = static (node, text) => node.Pivot = (Vector2)ValueReader.Read(typeof(Vector2), text),
        ["scale"] = static (node, text) => node.Scale = OneOrThree(text, static all => new(all)),
        ["angles"] = static (node, text) => node.Angles = OneOrThree(text, static z => new(0, 0, z)),
    };

    /// <summary>
    /// The prefixes of asset values, as in "mat:Stone". Without a Find the name is handled by Asset
    /// itself: a sprite is looked up while planning, and a sound stays a string.
    /// </summary>
    static readonly Dictionary<string, (Type Kind, Func<string, Asset?>? Find)> s_assets = new()
    {
        ["sprite"] = (typeof(Sprite), null),
        ["mat"] = (typeof(Material), Assets.Find<Material>),
        ["clip"] = (typeof(Clip), Assets.Find<Clip>),
        ["font"] = (typeof(Font), Assets.Find<Font>),
        ["style"] = (typeof(TextStyle), Assets.Find<TextStyle>),
        ["tpl"] = (typeof(Template), Assets.Find<Template>),
        ["sound"] = (typeof(string), null),
    };

    /// <summary>
    /// Shared by all scopes of this planner. The same NodeValue sits in the plan already, so
    /// filling it in later completes the plan.
    /// </summary>
    readonly List<Link> m_links = [];

    /// <summary>A reference to a node, "#Root/Btn", until it is found.</summary>
    sealed record Link(NodeValue Value, string Path, Type Type, XAttribute At, Scope Scope);

    /// <param name="GivenAt">Where a template that uses the part gives it; null for a default.</param>
    readonly record struct Parameter(string Text, (string File, int Line)? GivenAt = null);

    /// <summary>One template on its way into a plan: names in its file mean its own parameters and nodes.</summary>
    sealed class Scope(Template template, Scope? outer)
    {
        public readonly Dictionary<string, Parameter> Parameters = [];
        /// <summary>
        /// The node that takes the child nodes given by a user of this template; the last element
        /// marked as slot wins.
        /// </summary>
        public NodePlan? Slot;

        public Template Template => template;
        public Scope? Outer => outer;

        static int Line(XObject at) => ((IXmlLineInfo)at).LineNumber;

        /// <summary>
        /// An attribute is blamed on the place its text came from, which may be the file that uses
        /// the part.
        /// </summary>
        public InvalidDataException Error(XObject at, string what)
        {
            (string file, int line) = at is XAttribute attribute ? Written(attribute) : (template.File, Line(at));
            return new($"{file}({line}): {what}");
        }

        /// <summary>
        /// Replaced text isn't searched again: parameters were expanded in their own scope before
        /// they were stored. With label "Go", "{label}!" becomes "Go!".
        /// </summary>
        public string Expand(XAttribute attribute) => !attribute.Value.Contains('{') ? attribute.Value : ParameterPattern().Replace(attribute.Value, match =>
            Parameters.TryGetValue(match.Groups[1].Value, out Parameter parameter)
                ? parameter.Text
                : throw Error(attribute, $"There is no parameter \"{match.Groups[1].Value}\"."));

        public AssetReference Reference(XAttribute attribute, string kind, string name)
        {
            (string file, int line) = Written(attribute);
            return new(file, line, kind, name);
        }

        /// <summary>Where the value of an attribute was written: a parameter may bring it from another file.</summary>
        public (string File, int Line) Written(XAttribute attribute)
        {
            // The first parameter that was given by a user decides. Its GivenAt was itself found
            // by Written in the user's scope, so a value handed down through several parts still
            // leads to where it was first written.
            foreach (Match match in ParameterPattern().Matches(attribute.Value))
            {
                if (Parameters.TryGetValue(match.Groups[1].Value, out Parameter parameter) && parameter.GivenAt is { } given)
                    return given;
            }
            return (template.File, Line(attribute));
        }
    }

    // "{0}" stays: it is a place in a text.
    [GeneratedRegex(@"\{([A-Za-z_]\w*)\}")]
    private static partial Regex ParameterPattern();

    public NodePlan Plan(Template template)
    {
        NodePlan root = Expand(template, null, null);
        root.Settle();
        // Waits until the whole tree is planned, because a template that uses a part may still add
        // the wanted component to one of its nodes. Links whose node wasn't found are passed over,
        // as their mistake has been collected already.
        Each(m_links, static link =>
        {
            if (link.Type != typeof(SceneObject) && link.Value.Node is { } node)
                link.Value.Component = node.IndexOf(link.Type) ?? throw link.Scope.Error(link.At, $"There is no {link.Type.Name} on \"{node.Name}\".");
        });
        return root;
    }

    /// <summary>Plans a whole template.</summary>
    /// <param name="use">The element that uses it as a part, in the file of <paramref name="user"/>.</param>
    NodePlan Expand(Template template, XElement? use, Scope? user)
    {
        // Follows the chain of users upwards, so detours count too: if A uses B and B uses A, the
        // second A meets the first one here. Without this the recursion would not end.
        for (Scope? at = user; at != null; at = at.Outer)
        {
            if (at.Template.File == template.File)
                throw user!.Error(use!, $"\"{template.Name}\" uses itself.");
        }
        var scope = new Scope(template, user);
        XElement root = template.Root;
        bool part = root.Name == "Part";
        if (!part && root.Name != "Node")
            throw scope.Error(root, "A template begins with a Node or a Part.");
        if (part && root.Attribute("use") is { } other)
            throw scope.Error(other, "A Part can't be another part; put that into it as a Node.");

        // The name given by the user comes first, then that of the root, then that of the
        // template. It is stored before the defaults are expanded, so that a default can contain
        // "{name}".
        string name = use?.Attribute("name") is { } given ? user!.Expand(given) : root.Attribute("name")?.Value ?? template.Name;
        scope.Parameters.Add("name", new(name));
        if (part)
        {
            // Defaults are expanded in the order they are written, so each can use only those
            // before it.
            foreach (XAttribute attribute in root.Attributes().Where(IsParameter))
                scope.Parameters.Add(attribute.Name.LocalName, new(scope.Expand(attribute)));
        }
        // Given values are expanded in the scope of the user, whose parameters they mean. They
        // come after the defaults: with size="1" and big="{size}" in the part, giving size="2"
        // leaves big at "1".
        foreach (XAttribute attribute in use?.Attributes().Where(IsParameter) ?? [])
        {
            if (!scope.Parameters.ContainsKey(attribute.Name.LocalName))
                throw user!.Error(attribute, $"\"{template.Name}\" has no parameter \"{attribute.Name}\".");
            scope.Parameters[attribute.Name.LocalName] = new(user!.Expand(attribute), user.Written(attribute));
        }

        NodePlan plan = Node(root, scope);
        plan.Name = name;
        // Paths are looked up before the user of this template lays its own nodes over the plan,
        // so a part finds only what it brought itself. Links of inner parts were handled by their
        // own Expand.
        Each(m_links, link =>
        {
            if (link.Scope == scope)
                link.Value.Node = plan.Find(link.Path) ?? throw scope.Error(link.At, $"There is no node \"{link.Path}\" in this template.");
        });
        // Without a slot of its own, a template whose root uses a part passes on the slot of that
        // part.
        plan.Slot = scope.Slot ?? plan.Slot;
        return plan;
    }

    /// <summary>
    /// Leaving out the node attributes also keeps "name" from being added to the parameters twice.
    /// </summary>
    static bool IsParameter(XAttribute attribute) => attribute.Name.LocalName is not ("use" or "slot") && !s_attributes.ContainsKey(attribute.Name.LocalName);

    NodePlan Node(XElement element, Scope scope)
    {
        NodePlan plan;
        if (element.Attribute("use") is { } use)
        {
            string name = scope.Expand(use);
            plan = Expand(find(name) ?? throw scope.Error(use, $"There is no part \"{name}\"."), element, scope);
        }
        else
            plan = new();
        // Comes after the part was expanded, so the attributes and components of the element that
        // uses it win over those of the part.
        Apply(plan, element, scope);
        // If the marked node is a part with a slot, that inner slot is taken, so children land as
        // deep as the part wants them.
        if (element.Attribute("slot") is { } slot && (bool)Value(typeof(bool), slot, scope)!)
            scope.Slot = plan.Slot ?? plan;
        return plan;
    }

    /// <summary>Lays the attributes and the content of an element over a node.</summary>
    void Apply(NodePlan plan, XElement element, Scope scope)
    {
        // Unknown attributes pass on a Part, where they declare parameters, and on an element with
        // "use", where Expand has checked them. An At gets no such leave, even with "use".
        bool at = element.Name == "At", parameters = !at && (element.Name == "Part" || element.Attribute("use") != null);
        Each(element.Attributes(), attribute =>
        {
            if (s_attributes.TryGetValue(attribute.Name.LocalName, out var set))
                Read(attribute, scope, text => set(plan, text));
            else if (!parameters && attribute.Name != (at ? "path" : "slot"))
                throw scope.Error(attribute, $"<{element.Name}> has no \"{attribute.Name}\".");
        });

        // Counted before the content is read, so components added by this element aren't taken for
        // inherited ones. On an empty node two elements of one kind add two components; if a part
        // brought one of that kind, both change that one.
        int inherited = plan.Components.Count;
        Each(element.Nodes(), child =>
        {
            switch (child)
            {
                case XElement { Name.LocalName: "Node" } node:
                    (plan.Slot ?? plan).Children.Add(Node(node, scope));
                    break;
                case XElement { Name.LocalName: "At" } deeper:
                    string path = deeper.Attribute("path") is { } given ? scope.Expand(given) : throw scope.Error(deeper, "An At needs a path.");
                    Apply(plan.At(path) ?? throw scope.Error(deeper, $"There is no node \"{path}\" below \"{plan.Name}\"."), deeper, scope);
                    break;
                case XElement component:
                    Component(plan, inherited, component, scope);
                    break;
                case XText:
                    throw scope.Error(child, "Text belongs into attributes.");
            }
        });
    }

    /// <summary>
    /// Catches around each single item, so one bad attribute doesn't hide the mistakes in the next.
    /// Without a collection the filter fails and the exception leaves the loop. The action must not
    /// change the list it runs over; resolving links adds none.
    /// </summary>
    void Each<T>(IEnumerable<T> all, Action<T> apply)
    {
        foreach (T one in all)
        {
            try
            {
                apply(one);
            }
            catch (InvalidDataException mistake) when (mistakes != null)
            {
                mistakes.Add(mistake);
            }
        }
    }

    /// <summary>Changes the first of the inherited components of that kind, or adds one.</summary>
    void Component(NodePlan plan, int inherited, XElement element, Scope scope)
    {
        // Find has three outcomes: false for an unknown name, true with a null type for an
        // ambiguous one, and true with a type.
        if (!ComponentKinds.Find(element.Name.LocalName, out Type? type))
            throw scope.Error(element, $"There is no component \"{element.Name}\".");
        if (type == null)
            throw scope.Error(element, $"Several components are called \"{element.Name}\".");
        if (type.IsAssignableTo(typeof(Transform)))
            throw scope.Error(element, "A node has its transform already; its place stands in its attributes.");
        if (element.HasElements)
            throw scope.Error(element, "A component has no content.");
        int index = plan.Components.FindIndex(0, inherited, component => component.Type == type);
        if (index < 0)
        {
            index = plan.Components.Count;
            plan.Components.Add(new(type));
        }
        Each(element.Attributes(), attribute =>
        {
            Member member = Member.Find(type, attribute.Name.LocalName) ?? throw scope.Error(attribute, $"{type.Name} has no field \"{attribute.Name}\".");
            object? value = Value(member.Type, attribute, scope);
            plan.Components[index].Set(member, value);
            // Some string fields hold the name of an asset without a prefix; these are told as
            // well, unless the name is empty.
            if (member.Names is { } kind && value is string { Length: > 0 } name)
                told?.Invoke(scope.Reference(attribute, kind, name));
        });
    }

    object? Value(Type type, XAttribute attribute, Scope scope)
    {
        object? value = null;
        Read(attribute, scope, text => value = Value(type, text, attribute, scope));
        return value;
    }

    /// <summary>
    /// Value readers know only the text, so the place is added here. Each doesn't catch a
    /// FormatException, so reading has to go through this method for its mistakes to be collected.
    /// </summary>
    static void Read(XAttribute attribute, Scope scope, Action<string> read)
    {
        try
        {
            read(scope.Expand(attribute));
        }
        catch (FormatException error)
        {
            throw scope.Error(attribute, $"{attribute.Name}: {error.Message}");
        }
    }

    object? Value(Type type, string text, XAttribute at, Scope scope)
    {
        if (ItemOf(type) is { } item)
        {
            // Commas separate the items, blanks the numbers within one: "1 2, 3 4" makes two
            // Vector2. Empty text makes an empty list.
            string[] parts = text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            return new ListValue(type, item, Array.ConvertAll(parts, part => Value(item, part, at, scope)));
        }
        if (type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)))
            return text.Length == 0 ? null : Node(type, text, at, scope);

        int colon = text.IndexOf(':');
        // A string field takes any of the prefixes and keeps just the name: "mat:Stone" becomes
        // "Stone". Text with an unknown word before the colon goes on as a plain value.
        if (colon > 0 && s_assets.TryGetValue(text[..colon], out var asset) && (type == asset.Kind || type == typeof(string)))
            return Asset(type, scope.Reference(at, text[..colon], text[(colon + 1)..]), asset.Find);
        // Reached by asset fields whose text lacks the right prefix. Strings are left out because
        // the kind of "sound" is string, and plain text must get through.
        foreach ((string prefix, (Type kind, _)) in s_assets)
        {
            if (type == kind && type != typeof(string))
                return text.Length == 0 ? null : throw new FormatException($"\"{text}\" is not {prefix}:name.");
        }
        return ValueReader.Read(type, text);
    }

    /// <summary>
    /// The text must not be empty; the caller turns empty text into null. The result is still blank
    /// and is filled through m_links. The path is sought in the template whose element holds the
    /// attribute, even if a parameter brought the text.
    /// </summary>
    NodeValue Node(Type type, string text, XAttribute at, Scope scope)
    {
        if (text[0] != '#')
            throw new FormatException($"\"{text}\" is not #Name or #Name/Child.");
        var value = new NodeValue();
        m_links.Add(new(value, text[1..], type, at, scope));
        return value;
    }

    static Type? ItemOf(Type type) =>
        type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;

    /// <summary>The asset that a value names. A blank name, as a parameter may leave it, means none.</summary>
    object? Asset(Type type, AssetReference reference, Func<string, Asset?>? find)
    {
        if (reference.Name.Length > 0)
            told?.Invoke(reference);
        if (type == typeof(string))
            return reference.Name;
        if (reference.Name.Length == 0)
            return null;
        // A sprite is looked up right away, while other assets get an AssetValue that carries its
        // finder along.
        return find == null ? Sprite.Named(reference.Name) : new AssetValue(reference, find);
    }

    static RectPlace Rectangle(string text) =>
        RectPlace.TryParse(text, out RectPlace? place) ? place.Value : throw new FormatException($"\"{text}\" is not an anchor with x, y, width and height, or fill with four edges.");

    /// <summary>
    /// A single number goes through the given function: "2" as scale is (2, 2, 2), "90" as angles
    /// is (0, 0, 90). Two numbers are refused.
    /// </summary>
    static Vector3 OneOrThree(string text, Func<float, Vector3> one)
    {
        Span<float> numbers = stackalloc float[3];
        return ValueReader.Numbers(text, numbers) switch
        {
            1 => one(numbers[0]),
            3 => new(numbers),
            _ => throw new FormatException($"\"{text}\" is not one number or three."),
        };
    }
}
