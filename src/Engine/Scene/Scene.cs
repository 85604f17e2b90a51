namespace Pebblewick.Engine;

/// <summary>The roots of all objects.</summary>
public sealed class Scene
{
    readonly List<SceneObject> m_roots = [];
    readonly HashSet<SceneObject> m_kept = [];

    public string Name { get; private set; } = "";

    public IReadOnlyList<SceneObject> Roots => m_roots;

    /// <summary>Lets a root outlive the loading of another scene.</summary>
    public void Keep(SceneObject root) => m_kept.Add(root);

    /// <summary>Replaces all that is not kept by the objects of a scene template. When that can't be made, everything stays.</summary>
    public void Load(string name)
    {
        Template template = Assets.Find<Template>(name) ?? throw new InvalidOperationException($"There is no scene \"{name}\".");
        SceneObject scene = template.Build(null);
        foreach (SceneObject root in m_roots.ToArray())
        {
            if (root != scene && !m_kept.Contains(root))
                root.Destroy();
        }
        Name = name;

        // The scene's own node is only the wrapper of its roots. They wake together, so that each finds the others.
        var roots = new SceneObject[scene.Transform.Count];
        for (int i = 0; i < roots.Length; i++)
        {
            roots[i] = scene.Transform[0].Object;
            roots[i].Transform.Detach();
            roots[i].Transform.Attach(null);
        }
        scene.Destroy();
        Host.Current.Hooks.Switch(Array.FindAll(roots, static root => root.ActiveSelf), true);
    }

    /// <summary>Adds all components of that kind in the whole scene, depth first.</summary>
    public void All<T>(List<T> to, bool inactive = true) where T : class
    {
        foreach (SceneObject root in m_roots)
            root.All(to, inactive);
    }

    internal void AddRoot(SceneObject item) => m_roots.Add(item);

    internal void RemoveRoot(SceneObject item)
    {
        m_roots.Remove(item);
        m_kept.Remove(item);
    }

    internal int IndexOf(SceneObject root) => m_roots.IndexOf(root);

    internal void Move(SceneObject root, int index)
    {
        m_roots.Remove(root);
        m_roots.Insert(Math.Clamp(index, 0, m_roots.Count), root);
    }

    internal SceneObject? FindActive(string path)
    {
        foreach (SceneObject root in m_roots)
        {
            if (root.Follow(path, inactive: false) is { } found)
                return found;
        }
        foreach (SceneObject root in m_roots)
        {
            if (Below(root, path) is { } found)
                return found;
        }
        return null;
    }

    static SceneObject? Below(SceneObject at, ReadOnlySpan<char> path)
    {
        if (!at.ActiveInHierarchy)
            return null;
        if (at.At(path, inactive: false) is { } direct)
            return direct;
        for (int i = 0; i < at.Transform.Count; i++)
        {
            if (Below(at.Transform[i].Object, path) is { } found)
                return found;
        }
        return null;
    }
}
