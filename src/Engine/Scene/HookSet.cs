/*
 * Finds by reflection which hooks a component class overrides, so that HookRunner registers a
 * component for those alone. Each flag must be spelled like its method in Component, because
 * s_hooks looks the methods up by flag name.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Pebblewick.Engine;

/// <summary>The hooks that a component class overrides, looked up once for each class.</summary>
[Flags]
enum HookSet
{
    None = 0,
    Start = 1,
    FixedUpdate = 2,
    Update = 4,
    LateUpdate = 8,
    OnRendered = 16,
    OnPause = 32,
    OnFocus = 64,
    OnQuit = 128,
}

static class Hooks
{
    const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly (HookSet Hook, string Name, Type[] Parameters)[] s_hooks =
    [
        .. from hook in Enum.GetValues<HookSet>()
           where hook != HookSet.None
           select (hook, hook.ToString(), Array.ConvertAll(typeof(Component).GetMethod(hook.ToString(), Any)!.GetParameters(), static parameter => parameter.ParameterType)),
    ];

    static readonly ConcurrentDictionary<Type, HookSet> s_sets = new();

    public static HookSet Of(Type type) => s_sets.GetOrAdd(type, static type =>
    {
        var set = HookSet.None;
        foreach ((HookSet hook, string name, Type[] parameters) in s_hooks)
        {
            // An override in the class or a base below Component changes DeclaringType: Start and
            // Update give 1 | 4 = 5. Matching parameter types keeps out overloads such as
            // Update(int).
            if (type.GetMethod(name, Any, parameters)!.DeclaringType != typeof(Component))
                set |= hook;
        }
        return set;
    });
}
