using System.Reflection;

namespace Pebblewick;

/// <summary>A method with a <see cref="ClickAttribute"/>.</summary>
public sealed class ClickMethod(MethodInfo method, ClickAttribute click)
{
    /// <summary>The names of the buttons that the method hears.</summary>
    public IReadOnlyList<string> Names { get; } = Children.Numbered(click.Name);

    public int Line => click.Line;

    /// <param name="index">The place of the button among the names.</param>
    internal Action HandlerOf(object target, int index)
    {
        if (method.GetParameters().Length == 0)
            return method.CreateDelegate<Action>(method.IsStatic ? null : target);
        var handler = method.CreateDelegate<Action<int>>(method.IsStatic ? null : target);
        return () => handler(index);
    }
}
