namespace Pebblewick.Engine;

/// <summary>A node of a template with its parts worked in and all values read, ready to be made many times.</summary>
sealed class NodePlan
{
    public string Name = "Node", Tag = "";
    public bool Active = true;
    public int? Layer;

    public RectPlace? Rect;
    public Vector2 Pivot = new(.5f);
    public Vector3? Position;
    public Vector3 Angles, Scale = Vector3.One;

    public readonly List<ComponentPlan> Components = [];
    public readonly List<NodePlan> Children = [];

    /// <summary>Where nodes go that are added from outside; null: below this one.</summary>
    public NodePlan? Slot;

    /// <summary>The place of this node among all of the template.</summary>
    public int Index { get; private set; }

    int m_count;

    /// <summary>Ends the planning of a tree: numbers its nodes, and lets those without a place fill the rectangle above them.</summary>
    public int Settle(int first = 0)
    {
        Index = first++;
        foreach (NodePlan child in Children)
        {
            if (Rect != null && child.Rect == null && child.Position == null)
                child.Rect = RectPlace.Fill;
            first = child.Settle(first);
        }
        m_count = first - Index;
        return first;
    }

    /// <summary>The place of the first component of a kind on the object that this node becomes.</summary>
    public int? IndexOf(Type type)
    {
        if ((Rect != null ? typeof(RectTransform) : typeof(Transform)).IsAssignableTo(type))
            return 0;
        int index = Components.FindIndex(component => component.Type.IsAssignableTo(type));
        return index < 0 ? null : index + 1;
    }

    /// <summary>The node at a path of direct children.</summary>
    public NodePlan? At(ReadOnlySpan<char> path)
    {
        int slash = path.IndexOf('/');
        ReadOnlySpan<char> first = slash < 0 ? path : path[..slash];
        foreach (NodePlan child in Children)
        {
            if (first.SequenceEqual(child.Name) && (slash < 0 ? child : child.At(path[(slash + 1)..])) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>The node that <see cref="SceneObject.Find(string)"/> will find.</summary>
    public NodePlan? Below(string name)
    {
        if (Children.Find(child => child.Name == name) is { } direct)
            return direct;
        foreach (NodePlan child in Children)
        {
            if (child.Below(name) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>The node that a reference means: its first name is this node or any below, the rest leads on from there.</summary>
    public NodePlan? Find(string path)
    {
        int slash = path.IndexOf('/');
        if (path.AsSpan(0, slash < 0 ? path.Length : slash).SequenceEqual(Name) && (slash < 0 ? this : At(path.AsSpan(slash + 1))) is { } own)
            return own;
        if (At(path) is { } direct)
            return direct;
        foreach (NodePlan child in Children)
        {
            if (child.Find(path) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Makes the tree with its root inactive.</summary>
    public SceneObject Build(Transform? parent)
    {
        var made = new SceneObject[m_count];
        SceneObject root = Make(parent, made, active: false);
        root.Name = Name + "(Clone)";
        try
        {
            Fill(made);
        }
        catch
        {
            root.Destroy();
            throw;
        }
        return root;
    }

    SceneObject Make(Transform? parent, SceneObject[] made, bool active)
    {
        var item = new SceneObject(Name, parent, Rect != null, active) { Tag = Tag };
        made[Index] = item;
        if (Layer is { } layer)
            item.Layer = layer;
        Transform transform = item.Transform;
        if (Rect is { } place)
            place.Apply((RectTransform)transform, Pivot);
        else
            transform.LocalPosition = Position ?? default;
        transform.LocalAngles = Angles;
        transform.LocalScale = Scale;
        foreach (ComponentPlan component in Components)
            item.Add(component.Type);
        foreach (NodePlan child in Children)
            child.Make(transform, made, child.Active);
        return item;
    }

    void Fill(SceneObject[] made)
    {
        IReadOnlyList<Component> components = made[Index].Components;
        for (int i = 0; i < Components.Count; i++)
        {
            foreach ((Member member, object? value) in Components[i].Values)
                member.Set(components[i + 1], value is LateValue late ? late.Make(made) : value);   // the first is the transform
        }
        foreach (NodePlan child in Children)
            child.Fill(made);
    }
}

sealed class ComponentPlan(Type type)
{
    public Type Type => type;
    public readonly List<(Member Member, object? Value)> Values = [];

    /// <summary>Sets the value of a member. A later one takes the place of an earlier one.</summary>
    public void Set(Member member, object? value)
    {
        Values.RemoveAll(other => other.Member == member);
        Values.Add((member, value));
    }
}
