namespace Pebblewick.Engine;

/// <summary>
/// On a text of a component: it is the name of something, so templates are told as naming it, as they are for assets. The content
/// tool knows the kinds.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NamesAttribute(string kind) : Attribute
{
    public string Kind => kind;
}
