namespace Pebblewick.Engine;

/// <summary>
/// On a text or number of a component or a table: it is the name of something. The content tool knows the kinds and looks whether there
/// is such a thing: "style", "sprite" and the other prefixes of assets, "key" for a text, "speaker" for who talks,
/// "item" and "group" for those of the board.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NamesAttribute(string kind) : Attribute
{
    public string Kind => kind;
}
