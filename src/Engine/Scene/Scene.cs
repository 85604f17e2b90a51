namespace Pebblewick.Engine;

/// <summary>The roots of all objects.</summary>
public sealed class Scene
{
    readonly List<SceneObject> m_roots = [];
    readonly HashSet<SceneObject> m_kept = [];

    public string Name { get; private set; } = "";

    public IReadOnlyList<SceneObject> Roots => m_roots;

    /// <summary>Lets an object outlive the loading of another scene.</summary>
    public void Keep(SceneObject root) => m_kept.Add(root);

    /// <summary>Replaces all that is not kept by the objects of a scene template.</summary>
    public void Load(string name)
    {
        foreach (SceneObject root in m_roots.ToArray())
        {
            if (!m_kept.Contains(root))
                root.Destroy();
        }
        Name = name;
        SceneObject scene = Assets.Find<Template>(name)?.Create() ?? throw new InvalidOperationException($"There is no scene \"{name}\".");
        // The scene's own node is only the wrapper of its roots.
        while (scene.Transform.Count > 0)
            scene.Transform[0].SetParent(null, keepWorld: false);
        scene.Destroy();
    }

    internal void AddRoot(SceneObject item) => m_roots.Add(item);

    internal void RemoveRoot(SceneObject item)
    {
        m_roots.Remove(item);
        m_kept.Remove(item);
    }

    internal int IndexOf(SceneObject root) => m_roots.IndexOf(root);

    internal SceneObject? FindActive(string path)
    {
        int slash = path.IndexOf('/');
        string first = slash < 0 ? path : path[..slash];
        foreach (SceneObject root in m_roots)
        {
            if (FindActive(root, first, slash < 0 ? null : path[(slash + 1)..]) is { } found)
                return found;
        }
        return null;
    }

    static SceneObject? FindActive(SceneObject at, string name, string? rest)
    {
        if (!at.ActiveInHierarchy)
            return null;
        if (at.Name == name)
        {
            SceneObject? found = rest == null ? at : at.At(rest);
            if (found is { ActiveInHierarchy: true })
                return found;
        }
        for (int i = 0; i < at.Transform.Count; i++)
        {
            if (FindActive(at.Transform[i].Object, name, rest) is { } found)
                return found;
        }
        return null;
    }
}
