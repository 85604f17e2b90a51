using System.Xml;
using System.Xml.Linq;

namespace Pebblewick.Engine;

/// <summary>A tree of objects described in a bundle, of which any number can be made.</summary>
public sealed class Template : Asset
{
    NodePlan? m_plan;

    Template(string file, XElement root) => (File, Root) = (file, root);

    internal string File { get; }
    internal XElement Root { get; }

    /// <summary>Null before it was checked or made, and when it has mistakes.</summary>
    internal NodePlan? Plan => m_plan;

    /// <summary>Made to be used in others.</summary>
    public bool IsPart => Root.Name == "Part";

    /// <summary>Reads the XML of a template; what it names is looked up when it is checked or first made.</summary>
    public static Template Read(AssetSource source)
    {
        string file = $"{source.Bundle}/{source.Path}";
        var settings = new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, IgnoreWhitespace = true };
        try
        {
            using var reader = XmlReader.Create(new MemoryStream(source.Read().ToArray()), settings);
            return new(file, XDocument.Load(reader, LoadOptions.SetLineInfo).Root!) { Name = source.Name };
        }
        catch (XmlException error)
        {
            throw new InvalidDataException($"{file}({error.LineNumber}): {error.Message}", error);
        }
    }

    /// <summary>
    /// Goes through the whole template with all parts that it uses, and answers every asset that they name. What is made
    /// afterwards has these parts.
    /// </summary>
    /// <param name="find">Finds the part of a name.</param>
    /// <param name="mistakes">Takes mistakes, each reading "file(line): what"; without it the first one is thrown.</param>
    public IReadOnlyList<AssetReference> Check(Func<string, Template?> find, ICollection<InvalidDataException>? mistakes = null)
    {
        var references = new List<AssetReference>();
        try
        {
            NodePlan plan = new TemplatePlanner(find, references.Add, mistakes).Plan(this);
            if (mistakes is not { Count: > 0 })
                m_plan = plan;
        }
        catch (InvalidDataException mistake) when (mistakes != null)
        {
            mistakes.Add(mistake);
        }
        return references;
    }

    /// <summary>Builds the tree. Components wake after all their fields are set, and only when the root is active.</summary>
    public SceneObject Create(Transform? parent = null)
    {
        SceneObject root = Build(parent);
        root.SetActive(m_plan!.Active);
        return root;
    }

    /// <summary>Builds the objects with the root left inactive.</summary>
    internal SceneObject Build(Transform? parent) => Prepare().Build(parent);

    internal NodePlan Prepare() => m_plan ??= new TemplatePlanner(Assets.Find<Template>).Plan(this);
}
