namespace Pebblewick.Engine;

/// <summary>
/// The place of an object below its parent. One unit is one design pixel; a larger z lies farther back.
/// Angles are degrees, counter-clockwise about z, applied in the order z, x, y.
/// </summary>
public class Transform : Component
{
    readonly List<Transform> m_children = [];
    protected Vector3 m_position;
    Vector3 m_angles;
    Vector3 m_scale = Vector3.One;
    float m_squash = 1;
    Matrix4x4 m_world;
    bool m_worldValid;

    [NotCopied] public Transform? Parent { get; private set; }

    public int Count => m_children.Count;

    public Transform this[int index] => m_children[index];

    /// <summary>The place among the siblings, which is the drawing order of an interface; a number past the end means last.</summary>
    [NotCopied]
    public int Index
    {
        get => Parent == null ? Host.Current.Scene.IndexOf(Object) : Parent.m_children.IndexOf(this);
        set
        {
            if (Parent == null)
            {
                Host.Current.Scene.Move(Object, value);
                return;
            }
            List<Transform> siblings = Parent.m_children;
            value = Math.Clamp(value, 0, siblings.Count - 1);
            if (siblings[value] == this)
                return;
            siblings.Remove(this);
            siblings.Insert(value, this);
            Parent.ChildrenChanged();
        }
    }

    public void SetAsLast() => Index = int.MaxValue;

    [NotCopied]
    public Vector3 LocalPosition
    {
        get
        {
            Solve();
            return m_position;
        }
        set
        {
            if (LocalPosition == value)
                return;
            Place(value);
            Changed();
        }
    }

    public Vector3 LocalAngles
    {
        get => m_angles;
        set
        {
            if (m_angles == value)
                return;
            m_angles = value;
            Changed();
        }
    }

    public Vector3 LocalScale
    {
        get => m_scale;
        set
        {
            if (m_scale == value)
                return;
            m_scale = value;
            Changed();
        }
    }

    /// <summary>A passing change of size under a finger. Whoever reads or moves the scale knows nothing of it.</summary>
    internal float Squash
    {
        get => m_squash;
        set
        {
            if (m_squash == value)
                return;
            m_squash = value;
            Changed();
        }
    }

    [NotCopied]
    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Parent == null ? value : Parent.ToLocal(value);
    }

    /// <summary>The turn about z of this object and all above it, in degrees.</summary>
    [NotCopied]
    public float Angle
    {
        get => Parent == null ? m_angles.Z : Parent.Angle + m_angles.Z;
        set => LocalAngles = m_angles with { Z = Parent == null ? value : value - Parent.Angle };
    }

    /// <summary>From the space of this object into the world.</summary>
    public Matrix4x4 World
    {
        get
        {
            if (!m_worldValid)
            {
                Solve();
                m_world = Local;
                if (Parent != null)
                    m_world *= Parent.World;
                m_worldValid = true;
            }
            return m_world;
        }
    }

    Matrix4x4 Local
    {
        get
        {
            var matrix = Matrix4x4.CreateScale(m_scale * m_squash);
            const float radians = MathF.PI / 180;
            if (m_angles.Z != 0) matrix *= Matrix4x4.CreateRotationZ(m_angles.Z * radians);
            if (m_angles.X != 0) matrix *= Matrix4x4.CreateRotationX(m_angles.X * radians);
            if (m_angles.Y != 0) matrix *= Matrix4x4.CreateRotationY(m_angles.Y * radians);
            matrix.Translation = m_position;
            return matrix;
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    /// <summary>Where a point of the world lies in this object's space; an object scaled to nothing answers the origin.</summary>
    public Vector3 ToLocal(Vector3 world) => Matrix4x4.Invert(World, out Matrix4x4 inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    /// <summary>Moves this object below another one, or to the roots of the scene for null and for a destroyed one.</summary>
    /// <param name="keepWorld">Keeps the place, turn and size on the screen; otherwise the local values stay.</param>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (parent is { Destroyed: true })
            parent = null;
        if (parent == Parent || Destroyed)
            return;
        for (Transform? at = parent; at != null; at = at.Parent)
        {
            if (at == this)
                throw new InvalidOperationException($"\"{Object.Name}\" can't stand below itself.");
        }
        Vector3 position = default;
        float angle = 0;
        Vector3 scale = default;
        if (keepWorld)
            (position, angle, scale) = (Position, Angle, Scale);
        Detach();
        Attach(parent);
        if (keepWorld)
            (Scale, Angle, Position) = (scale, angle, position);
        Object.RefreshActive();
    }

    /// <summary>The scale of this object and all above it together. Exact as long as nothing between is both turned and stretched.</summary>
    [NotCopied]
    public Vector3 Scale
    {
        get => Parent == null ? m_scale : Parent.Scale * m_scale;
        set
        {
            Vector3 above = Parent?.Scale ?? Vector3.One;
            LocalScale = new(Divide(value.X, above.X), Divide(value.Y, above.Y), Divide(value.Z, above.Z));
            static float Divide(float a, float b) => b == 0 ? 0 : a / b;
        }
    }

    /// <summary>Puts it last among the children of a parent, or among the roots.</summary>
    internal void Attach(Transform? parent)
    {
        Parent = parent is { Destroyed: false } ? parent : null;
        if (Parent == null)
            Host.Current.Scene.AddRoot(Object);
        else
        {
            Parent.m_children.Add(this);
            Parent.ChildrenChanged();
        }
        ParentChanged();
    }

    internal void Detach()
    {
        if (Parent is not { } parent)
        {
            Host.Current.Scene.RemoveRoot(Object);
            return;
        }
        parent.m_children.Remove(this);
        Parent = null;
        parent.ChildrenChanged();
    }

    /// <summary>Brings the local position up to date before it is read.</summary>
    protected virtual void Solve() { }

    protected virtual void Place(Vector3 local) => m_position = local;

    /// <summary>Takes the place below the parent, the turn and the scale of another transform, and its rectangle if both have one.</summary>
    public virtual void TakePlace(Transform source)
    {
        LocalPosition = source.LocalPosition;
        LocalAngles = source.m_angles;
        LocalScale = source.m_scale;
    }

    /// <summary>A child came, went, moved among the others, or was switched on or off.</summary>
    protected internal virtual void ChildrenChanged() { }

    protected virtual void ParentChanged() => Changed();

    /// <summary>Where this object stands has changed, and with it all below.</summary>
    protected void Changed()
    {
        if (!m_worldValid)
            return;
        m_worldValid = false;
        foreach (Transform child in m_children)
            child.Changed();
    }
}
