using System.Runtime.CompilerServices;

namespace Pebblewick;

/// <summary>Short ways to what features do all the time with scene objects and pictures.</summary>
public static partial class AppExtensions
{
    sealed record ParentIndexGroup(Transform? Parent, Vector3 Scale, Vector3 Position, Vector3 Angles, int Index);

    /// <summary>The places of what <see cref="SetMemoryParent"/> moved. An object that never returns is forgotten with its last user.</summary>
    static readonly ConditionalWeakTable<Transform, ParentIndexGroup> s_parentIndex = [];

    /// <summary>The descendant of that name, or at that path of names, inactive ones included: direct children first, then depth first.</summary>
    public static Transform? FindTransform(this Transform parent, string name)
    {
        if (parent.Object.At(name) is { } found)
            return found.Transform;
        for (int i = 0; i < parent.Count; i++)
        {
            if (parent[i].FindTransform(name) is { } deeper)
                return deeper;
        }
        return null;
    }

    /// <summary>A component on the descendant of that name.</summary>
    public static T? FindComponent<T>(this Transform parent, string name) where T : class => parent.FindTransform(name)?.Object.Get<T>();

    /// <summary>Adds the components of every descendant of that name, inactive ones included.</summary>
    public static void FindComponents<T>(this Transform parent, string name, List<T> to) where T : Component
    {
        for (int i = 0; i < parent.Count; i++)
        {
            if (parent[i].Object.Name == name)
                to.AddRange(parent[i].Object.Components.OfType<T>());
            parent[i].FindComponents(name, to);
        }
    }

    /// <summary>Destroys all children but those of the given names.</summary>
    public static void DestroyChildren(this Transform parent, params ReadOnlySpan<string> kept)
    {
        for (int i = 0; i < parent.Count;)
        {
            if (kept.Contains(parent[i].Object.Name))
                i++;
            else
                parent[i].Object.Destroy();
        }
    }

    /// <summary>Arranges all layouts of an interface at once, so that places and sizes can be read in the same frame.</summary>
    public static void ForceRebuildLayout(this Transform root)
    {
        if (root is RectTransform rect)
            Host.Current.Layout.Rebuild(rect);
    }

    /// <summary>Moves an object below another one for a time; it stays where it is on the screen.</summary>
    public static void SetMemoryParent(this Transform target, Transform? parent)
    {
        s_parentIndex.TryAdd(target, new(target.Parent, target.LocalScale, target.LocalPosition, target.LocalAngles, target.Index));
        target.SetParent(parent);
    }

    /// <summary>Brings it back to where it was.</summary>
    public static void ResetMemoryParent(this Transform target)
    {
        if (!s_parentIndex.Remove(target, out ParentIndexGroup? place))
        {
            GameDebug.LogError("Extensions", "没有通过SetMemoryParent修改父级的Transform不可以调用这个方法!");
            return;
        }
        if (!target.Alive() || place.Parent is { Destroyed: true })
            return;
        target.SetParent(place.Parent);
        (target.LocalScale, target.LocalPosition, target.LocalAngles, target.Index) = (place.Scale, place.Position, place.Angles, place.Index);
    }

    public static void SetActive(this Component? component, bool active)
    {
        if (component.Alive())
            component.Object.SetActive(active);
    }

    /// <summary>An empty name clears the picture.</summary>
    public static void SetSprite(this Image image, string spriteName) => image.Sprite = Named(spriteName);

    public static void SetSprite(this SpriteRenderer renderer, string spriteName) => renderer.Sprite = Named(spriteName);

    static Sprite? Named(string name) => string.IsNullOrEmpty(name) ? null : Sprite.Named(name);

    public static void SetAlpha(this Drawable drawable, float alpha) => drawable.Color = drawable.Color.WithAlpha(alpha);
}
