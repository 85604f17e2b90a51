using System.Collections.Concurrent;
using System.Reflection;

namespace Pebblewick.Engine;

/// <summary>A public field or property of a component class: what templates set and what copies take along.</summary>
sealed class Member
{
    static readonly ConcurrentDictionary<Type, Member[]> s_members = new();

    readonly FieldInfo? m_field;
    readonly MethodInvoker? m_get, m_set;

    Member(FieldInfo field) => (Name, Type, Names, m_field) = (field.Name, field.FieldType, KindOf(field), field);

    Member(PropertyInfo property)
    {
        (Name, Type, Names) = (property.Name, property.PropertyType, KindOf(property));
        m_get = MethodInvoker.Create(property.GetMethod!);
        m_set = MethodInvoker.Create(property.SetMethod!);
    }

    public string Name { get; }
    public Type Type { get; }

    /// <summary>What its text is the name of; null when it is just a text.</summary>
    public string? Names { get; }

    public object? Get(Component component) => m_field != null ? m_field.GetValue(component) : m_get!.Invoke(component);

    public void Set(Component component, object? value)
    {
        if (m_field != null)
            m_field.SetValue(component, value);
        else
            m_set!.Invoke(component, value);
    }

    /// <summary>All of a component class in the order in which they are declared, those of its bases first.</summary>
    public static Member[] Of(Type component) => s_members.GetOrAdd(component, static component =>
    {
        var members = new List<Member>();
        for (Type? type = component; type != null && type != typeof(object); type = type.BaseType)
            members.InsertRange(0, Declared(type));
        return [.. members];
    });

    /// <summary>The member that an attribute of a template means: "useDefault" is UseDefault, or useDefault where a class has that.</summary>
    public static Member? Find(Type component, string attribute)
    {
        Member? found = null;
        foreach (Member member in Of(component))
        {
            if (member.Name == attribute)
                return member;
            if (char.ToLowerInvariant(member.Name[0]) == attribute[0] && member.Name.AsSpan(1).SequenceEqual(attribute.AsSpan(1)))
                found = member;
        }
        return found;
    }

    static IEnumerable<Member> Declared(Type type)
    {
        const BindingFlags own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        foreach (FieldInfo field in type.GetFields(own))
        {
            if (!field.IsInitOnly && Taken(field, field.FieldType))
                yield return new(field);
        }
        foreach (PropertyInfo property in type.GetProperties(own))
        {
            if (property.GetGetMethod() is { } get && property.GetSetMethod() != null && get.GetParameters().Length == 0
                && get.GetBaseDefinition() == get && Taken(property, property.PropertyType))
                yield return new(property);
        }
    }

    // Listeners belong to the object that they were added to.
    static bool Taken(MemberInfo member, Type type) =>
        !type.IsSubclassOf(typeof(Delegate)) && !member.IsDefined(typeof(NotCopiedAttribute));

    static string? KindOf(MemberInfo member) => member.GetCustomAttribute<NamesAttribute>()?.Kind;
}
