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
    static readonly ConcurrentDictionary<Type, HookSet> s_sets = new();

    public static HookSet Of(Type type) => s_sets.GetOrAdd(type, static type =>
    {
        var set = HookSet.None;
        foreach (HookSet hook in Enum.GetValues<HookSet>())
        {
            if (hook == HookSet.None)
                continue;
            MethodInfo? method = type.GetMethod(hook.ToString(), BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
            if (method != null && method.DeclaringType != typeof(Component))
                set |= hook;
        }
        return set;
    });
}
