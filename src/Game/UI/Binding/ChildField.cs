using System.Reflection;

namespace Pebblewick;

/// <summary>A field with a <see cref="ChildAttribute"/>.</summary>
public sealed class ChildField(FieldInfo member, ChildAttribute child)
{
    /// <summary>The name of the child, or of each one in an array.</summary>
    public IReadOnlyList<string> Names { get; } = Children.Numbered(child.Name ?? member.Name);

    /// <summary>What is asked of a child.</summary>
    public Type Kind { get; } = member.FieldType.GetElementType() ?? member.FieldType;

    public int Line => child.Line;

    bool? m_mayBeMissing;

    /// <summary>Takes a while at first, so ask only when it is missing.</summary>
    public bool MayBeMissing => m_mayBeMissing ??= IsNullable(new NullabilityInfoContext().Create(member));

    static bool IsNullable(NullabilityInfo type) => (type.ElementType ?? type).ReadState == NullabilityState.Nullable;

    /// <param name="find">Finds what is asked for by the name of a child.</param>
    internal void Fill(object target, Func<ChildField, string, object?> find)
    {
        if (!member.FieldType.IsArray)
        {
            member.SetValue(target, find(this, Names[0]));
            return;
        }
        var all = Array.CreateInstance(Kind, Names.Count);
        for (int i = 0; i < Names.Count; i++)
            all.SetValue(find(this, Names[i]), i);
        member.SetValue(target, all);
    }
}
