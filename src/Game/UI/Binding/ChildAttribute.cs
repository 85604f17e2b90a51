using System.Runtime.CompilerServices;

namespace Pebblewick;

/// <summary>
/// Puts a child of the template into the field: the object itself, the component that the field's type asks for, or a
/// <see cref="UIPart"/> over it. A field that may be null has a child that may be missing.
/// </summary>
/// <param name="name">
/// The name of the child; else that of the field. "Buy/Text" is Text below Buy, "." the object itself. "Item{1..3}" fills an array.
/// </param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ChildAttribute(string? name = null, [CallerLineNumber] int line = 0) : Attribute
{
    public string? Name => name;

    /// <summary>The line in which the attribute is written.</summary>
    public int Line => line;
}
