using System.Reflection;

namespace Pebblewick.Engine;

/// <summary>The component classes that templates may name, by their short names. Nothing else is ever built from data.</summary>
public static class ComponentKinds
{
    static readonly Dictionary<string, Type?> s_kinds = [];
    static readonly HashSet<Assembly> s_assemblies = [];

    static ComponentKinds() => Register(typeof(ComponentKinds).Assembly);

    /// <summary>Makes all component classes of an assembly known.</summary>
    public static void Register(Assembly assembly)
    {
        lock (s_kinds)
        {
            if (!s_assemblies.Add(assembly))
                return;
            foreach (Type type in assembly.GetTypes())
            {
                // Of two classes with one name neither can be meant.
                if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsGenericType && !s_kinds.TryAdd(type.Name, type))
                    s_kinds[type.Name] = null;
            }
        }
    }

    internal static Type? Find(string name)
    {
        lock (s_kinds)
            return s_kinds.GetValueOrDefault(name);
    }
}
