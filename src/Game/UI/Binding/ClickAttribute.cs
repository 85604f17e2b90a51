using System.Runtime.CompilerServices;

namespace Pebblewick;

/// <summary>Calls the method when a button is clicked and the window takes clicks.</summary>
/// <param name="name">
/// Of the button, as in a <see cref="ChildAttribute"/>. With "Tab{1..3}" the method may ask which one it was: 0, 1 or 2.
/// </param>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true, Inherited = false)]
public sealed class ClickAttribute(string name, [CallerLineNumber] int line = 0) : Attribute
{
    public string Name => name;

    /// <summary>The line in which the attribute is written.</summary>
    public int Line => line;
}
