using System.Collections;

namespace Pebblewick.Engine;

/// <summary>A value of a template that is found or made anew for each tree.</summary>
abstract class LateValue
{
    public abstract object? Make(SceneObject[] made);
}

/// <summary>A node of the same tree or a component on it.</summary>
sealed class NodeValue : LateValue
{
    public NodePlan? Node;

    /// <summary>The place of the component on its object; null means the object itself.</summary>
    public int? Component;

    public override object Make(SceneObject[] made) => Component is { } index ? made[Node!.Index].Components[index] : made[Node!.Index];
}

/// <summary>An asset that is looked up each time, since its bundle may come and go.</summary>
sealed class AssetValue(AssetReference reference, Func<string, Asset?> find) : LateValue
{
    public override Asset? Make(SceneObject[] made)
    {
        Asset? asset = find(reference.Name);
        if (asset == null)
            Log.WarnOnce($"{reference.File}({reference.Line}): {reference.Kind}:{reference.Name} is not loaded.");
        return asset;
    }
}

/// <summary>A list or an array, which no two objects share.</summary>
sealed class ListValue(Type type, Type item, object?[] items) : LateValue
{
    public override IList Make(SceneObject[] made)
    {
        IList list = type.IsArray ? Array.CreateInstance(item, items.Length) : (IList)Activator.CreateInstance(type)!;
        for (int i = 0; i < items.Length; i++)
        {
            object? value = items[i] is LateValue late ? late.Make(made) : items[i];
            if (type.IsArray)
                list[i] = value;
            else
                list.Add(value);
        }
        return list;
    }
}
