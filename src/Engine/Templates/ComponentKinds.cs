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
                // Of two classes with one name neither is meant.
                if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsGenericType && !s_kinds.TryAdd(type.Name, type))
                    s_kinds[type.Name] = null;
            }
        }
    }

    /// <param name="kind">Null when several classes have that name.</param>
    internal static bool Find(string name, out Type? kind)
    {
        lock (s_kinds)
            return s_kinds.TryGetValue(name, out kind);
    }
}
