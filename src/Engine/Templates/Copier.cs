/*
 * Duplicates a live object tree in two passes. Make first builds all objects and components,
 * noting each source and its copy in m_copies; Fill then carries the member values over. The order
 * matters because a value may refer to an object anywhere in the tree, and Value can only redirect
 * it once its copy exists. One copier serves one call.
 */
using System.Collections;

namespace Pebblewick.Engine;

/// <summary>Copies live objects.</summary>
sealed class Copier
{
    readonly Dictionary<SceneObject, SceneObject> m_copies = [];
    SceneObject? m_root;

    public static SceneObject Copy(SceneObject source, Transform? parent)
    {
        if (source.Destroyed)
            throw new InvalidOperationException($"\"{source.Name}\" is destroyed and can't be copied.");
        var copier = new Copier();
        // An inactive root keeps the whole copy inactive in the hierarchy until its values are
        // set; SetActive below then switches it on if the source was on.
        SceneObject copy = copier.Make(source, parent, active: false);
        copy.Name = source.Name + "(Clone)";
        try
        {
            foreach ((SceneObject from, SceneObject to) in copier.m_copies)
                copier.Fill(from, to);
        }
        catch
        {
            // A half-filled copy would otherwise stay attached to its parent or the scene's roots.
            copy.Destroy();
            throw;
        }
        copy.SetActive(source.ActiveSelf);
        return copy;
    }

    SceneObject Make(SceneObject source, Transform? parent, bool active)
    {
        var copy = new SceneObject(source.Name, parent, source.Transform is RectTransform, active) { Tag = source.Tag, Layer = source.Layer };
        m_copies.Add(source, copy);
        m_root ??= copy;
        copy.Transform.TakePlace(source.Transform);
        // Component 0 is the transform, which the constructor adds and TakePlace fills. Adding the
        // rest in order keeps indices equal on both sides, which Fill and Value rely on.
        for (int i = 1; i < source.Components.Count; i++)
            copy.Add(source.Components[i].GetType());
        for (int i = 0; i < source.Transform.Count; i++)
        {
            SceneObject child = source.Transform[i].Object;
            if (child != m_root)   // a copy may be put below its own source
                Make(child, copy.Transform, child.ActiveSelf);
        }
        return copy;
    }

    void Fill(SceneObject source, SceneObject copy)
    {
        for (int i = 1; i < source.Components.Count; i++)
        {
            foreach (Member member in Member.Of(source.Components[i].GetType()))
                member.Set(copy.Components[i], Value(member.Get(source.Components[i])));
        }
    }

    object? Value(object? value)
    {
        switch (value)
        {
            case SceneObject item:
                // An object outside the copied tree is not in the map and stays as it is.
                return m_copies.GetValueOrDefault(item, item);
            case Component { Object: { } owner } component when m_copies.TryGetValue(owner, out SceneObject? copy):
                int index = owner.IndexOf(component);
                // With components transform, A, B, a reference to B has index 2 and becomes the
                // copy's component 2. One already removed from its owner gives -1 and is kept.
                return index < 0 ? component : copy.Components[index];
            case Array array:
                return Items(array, (IList)array.Clone());
            case IList { IsFixedSize: false } list when value.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>):
                return Items(list, (IList)Activator.CreateInstance(type, list)!);
            default:
                return value;
        }
    }

    IList Items(IList source, IList copy)
    {
        for (int i = 0; i < source.Count; i++)
        {
            // The new list already holds the other elements, so those stay shared with the source;
            // nested lists go through Value again.
            if (source[i] is SceneObject or Component or IList)
                copy[i] = Value(source[i]);
        }
        return copy;
    }
}
