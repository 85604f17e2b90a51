namespace Pebblewick.Engine;

/// <summary>
/// A node of the scene: a name, a place and some components. A destroyed object counts as gone at once, though it may
/// still be referenced; ask with <see cref="AliveExtensions.Alive(SceneObject?)"/>.
/// </summary>
public sealed class SceneObject
{
    static int s_lastId;

    readonly List<Component> m_components = [];

    public SceneObject(string name = "Object", Transform? parent = null, bool rect = false, bool active = true)
    {
        Name = name;
        ActiveSelf = active;
        Transform = rect ? new RectTransform() : new Transform();
        Attach(Transform);
        Transform.Attach(parent);
        Layer = parent?.Object.Layer ?? Layers.Default;
        RefreshActive();
    }

    /// <summary>A number that is different for each object of a run, copies included.</summary>
    public int Id { get; } = ++s_lastId;

    public string Name;
    public string Tag = "";
    public int Layer;

    public Transform Transform { get; }

    public RectTransform Rect => Transform as RectTransform ?? throw new InvalidOperationException($"\"{Name}\" has no rectangle.");

    public bool ActiveSelf { get; private set; }
    public bool ActiveInHierarchy { get; private set; }
    public bool Destroyed { get; private set; }

    public IReadOnlyList<Component> Components => m_components;

    internal ReadOnlySpan<Component> ComponentSpan => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(m_components);

    internal int IndexOf(Component component) => m_components.IndexOf(component);

    public void SetActive(bool on)
    {
        if (ActiveSelf == on || Destroyed)
            return;
        ActiveSelf = on;
        RefreshActive();
        Transform.Parent?.ChildrenChanged();
    }

    /// <summary>Carries a change of the own flag or of the parent down the tree.</summary>
    internal void RefreshActive()
    {
        Transform? parent = Transform.Parent;
        bool active = ActiveSelf && !Destroyed && (parent == null || parent.Object.ActiveInHierarchy);
        if (active != ActiveInHierarchy)
            Host.Current.Hooks.Switch([this], active);
    }

    /// <summary>Notes the change on this object and all below that follow it, and adds their components to a list.</summary>
    internal void Mark(bool active, List<Component> components)
    {
        ActiveInHierarchy = active;
        components.AddRange(m_components);
        for (int i = 0; i < Transform.Count; i++)
        {
            if (Transform[i].Object is { ActiveSelf: true } child)
                child.Mark(active, components);
        }
    }

    public T Add<T>() where T : Component, new()
    {
        var component = new T();
        Add(component);
        return component;
    }

    public Component Add(Type type)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        Add(component);
        return component;
    }

    void Add(Component component)
    {
        if (Destroyed)
            throw new InvalidOperationException($"\"{Name}\" is destroyed and takes no {component.GetType().Name}.");
        Attach(component);
        Host.Current.Hooks.Refresh(component);
    }

    void Attach(Component component)
    {
        component.Object = this;
        component.Hooks = Hooks.Of(component.GetType());
        m_components.Add(component);
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of that kind on this object; interfaces count as kinds.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component component in m_components)
        {
            if (component is T found)
                return found;
        }
        return null;
    }

    /// <summary>The first component of that kind on this object or below it, depth first.</summary>
    public T? Find<T>(bool inactive = true) where T : class
    {
        if (!inactive && !ActiveInHierarchy)
            return null;
        if (Get<T>() is { } own)
            return own;
        for (int i = 0; i < Transform.Count; i++)
        {
            if (Transform[i].Object.Find<T>(inactive) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>The nearest component of that kind on this object or above it.</summary>
    public T? FindUp<T>() where T : class
    {
        for (Transform? at = Transform; at != null; at = at.Parent)
        {
            if (at.Object.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Adds all components of that kind on this object and below it, depth first.</summary>
    public void All<T>(List<T> to, bool inactive = true) where T : class
    {
        if (!inactive && !ActiveInHierarchy)
            return;
        foreach (Component component in m_components)
        {
            if (component is T found)
                to.Add(found);
        }
        for (int i = 0; i < Transform.Count; i++)
            Transform[i].Object.All(to, inactive);
    }

    /// <summary>The descendant of that name, inactive ones included: direct children first, then depth first.</summary>
    public SceneObject? Find(string name)
    {
        for (int i = 0; i < Transform.Count; i++)
        {
            if (Transform[i].Object.Name == name)
                return Transform[i].Object;
        }
        for (int i = 0; i < Transform.Count; i++)
        {
            if (Transform[i].Object.Find(name) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>The object at a path of direct children, "Ani/GameElem", inactive ones included.</summary>
    public SceneObject? At(string path) => At(path, inactive: true);

    internal SceneObject? At(ReadOnlySpan<char> path, bool inactive)
    {
        for (int i = 0; i < Transform.Count; i++)
        {
            if (Transform[i].Object.Follow(path, inactive) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>The object at the end of a path that begins with this one's name.</summary>
    internal SceneObject? Follow(ReadOnlySpan<char> path, bool inactive)
    {
        if (!inactive && !ActiveInHierarchy)
            return null;
        int slash = path.IndexOf('/');
        if (slash < 0)
            return path.SequenceEqual(Name) ? this : null;
        return path[..slash].SequenceEqual(Name) ? At(path[(slash + 1)..], inactive) : null;
    }

    /// <summary>
    /// An active object of the scene: "UI/PopUp" follows the path from a root, or from an object of the first name at any depth;
    /// a bare name is found at any depth.
    /// </summary>
    public static SceneObject? FindActive(string path) => Host.Current.Scene.FindActive(path);

    /// <summary>
    /// A copy of this object and all below it, next to it or under another parent. Public fields are copied, references
    /// inside the tree point into the copy, listeners added while running are left behind.
    /// </summary>
    public SceneObject Copy(Transform? parent = null) => Copier.Copy(this, parent ?? Transform.Parent);

    public void Destroy()
    {
        if (Destroyed)
            return;
        MarkDestroyed();
        RefreshActive();
        Transform.Detach();
    }

    void MarkDestroyed()
    {
        Destroyed = true;
        foreach (Component component in m_components)
        {
            component.Destroyed = true;
            Host.Current.Hooks.Destroyed(component);
        }
        for (int i = 0; i < Transform.Count; i++)
            Transform[i].Object.MarkDestroyed();
    }

    internal void Remove(Component component)
    {
        if (component is Transform)
            throw new InvalidOperationException("A transform goes with its object.");
        if (component.Destroyed)
            return;
        component.Destroyed = true;
        Host.Current.Hooks.Refresh(component);
        Host.Current.Hooks.Destroyed(component);
        m_components.Remove(component);
    }

    /// <summary>Puts this object and all below it on a layer.</summary>
    public void SetLayerDeep(int layer)
    {
        Layer = layer;
        for (int i = 0; i < Transform.Count; i++)
            Transform[i].Object.SetLayerDeep(layer);
    }

    public override string ToString() => Name;
}
