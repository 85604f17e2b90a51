/*
 * Binds an object to a tree: Bind walks from the target's class up through its base classes and
 * takes the marked members of each from DeclaredBy, which reads them by reflection once and keeps
 * them. Fields are filled through Find, then Listen hands the click handlers to the owner. For a
 * field of a UIPart type, Find calls UIPart.Make, which binds that part with the same owner, so
 * one call binds nested parts too.
 */
using System.Globalization;
using System.Reflection;

namespace Pebblewick;

/// <summary>
/// Gives an object what it says that it needs of a tree, by <see cref="ChildAttribute"/> and <see cref="ClickAttribute"/>. Windows and
/// their parts are bound by themselves.
/// </summary>
public static class Children
{
    /// <summary>
    /// DeclaredOnly matters because Bind visits the base classes itself: without it an inherited
    /// click method could be found again there and be added twice.
    /// </summary>
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>What each class declares itself. Only those that are used are ever looked at.</summary>
    static readonly Dictionary<Type, (ChildField[] Fields, ClickMethod[] Clicks)> s_declared = [];

    /// <param name="owner">Whose buttons these are; only what hears none can do without.</param>
    /// <exception cref="InvalidOperationException">Something is missing.</exception>
    public static void Bind(object target, SceneObject root, IHearsClicks? owner = null)
    {
        Func<ChildField, string, object?> find = (field, name) => Find(field, name, root, owner);
        for (Type? type = target.GetType(); type != null; type = type.BaseType)
        {
            (ChildField[] fields, ClickMethod[] clicks) = DeclaredBy(type);
            // A part made here has run its OnCreate before the target's field holds it, so it
            // can't count on the target being fully bound.
            foreach (ChildField field in fields)
                field.Fill(target, find);
            foreach (ClickMethod click in clicks)
                Listen(target, click, root, owner ?? throw new InvalidOperationException($"{type.Name} hears clicks, so it has to be bound with its window."));
        }
    }

    /// <summary>What a class declares, without its base classes.</summary>
    public static (ChildField[] Fields, ClickMethod[] Clicks) DeclaredBy(Type type)
    {
        if (s_declared.TryGetValue(type, out (ChildField[], ClickMethod[]) known))
            return known;
        List<ChildField> fields = [];
        foreach (FieldInfo field in type.GetFields(Declared))
        {
            if (field.GetCustomAttribute<ChildAttribute>() is { } child)
                fields.Add(new(field, child));
        }
        List<ClickMethod> clicks = [];
        foreach (MethodInfo method in type.GetMethods(Declared))
        {
            if (!method.IsDefined(typeof(ClickAttribute), inherit: false))
                continue;
            foreach (ClickAttribute click in method.GetCustomAttributes<ClickAttribute>(inherit: false))
                clicks.Add(new(method, click));
        }
        return s_declared[type] = ([.. fields], [.. clicks]);
    }

    /// <summary>"Item{1..3}" stands for Item1, Item2 and Item3.</summary>
    internal static string[] Numbered(string name)
    {
        int open = name.IndexOf('{'), dots = name.IndexOf("..", StringComparison.Ordinal), close = name.IndexOf('}');
        if (open < 0)
            return [name];
        // In "Item{1..3}" open is 4, dots 6 and close 9, so one character is read at 5 and one at
        // 8: 1 and 3.
        int first = int.Parse(name.AsSpan(open + 1, dots - open - 1), CultureInfo.InvariantCulture), last = int.Parse(name.AsSpan(dots + 2, close - dots - 2), CultureInfo.InvariantCulture);
        // Both ends count, hence the + 1. What follows the brace is kept, so "Tab{1..2}/Text"
        // gives Tab1/Text and Tab2/Text.
        return [.. Enumerable.Range(first, last - first + 1).Select(number => $"{name[..open]}{number}{name[(close + 1)..]}")];
    }

    static object? Find(ChildField field, string name, SceneObject root, IHearsClicks? owner)
    {
        SceneObject? child = At(root, name);
        object? found = child == null ? null
            : field.Kind == typeof(SceneObject) ? child
            : field.Kind.IsSubclassOf(typeof(UIPart)) ? UIPart.Make(field.Kind, child, owner)
            : Get(child, field.Kind);
        // A child that lacks the component counts as missing too. In an array the element type
        // decides: Button?[] gets a null in the gap, Button[]? still throws.
        return found ?? (field.MayBeMissing ? null : throw Missing(field.Kind, name, root, owner));
    }

    /// <summary>
    /// Takes the first component that fits, and one of a derived class fits as well.
    /// </summary>
    static Component? Get(SceneObject item, Type kind)
    {
        foreach (Component component in item.Components)
        {
            if (kind.IsInstanceOfType(component))
                return component;
        }
        return null;
    }

    static void Listen(object target, ClickMethod click, SceneObject root, IHearsClicks owner)
    {
        for (int i = 0; i < click.Names.Count; i++)
        {
            string name = click.Names[i];
            // The handler gets the place in the list, not the number in the name: Tab2 of
            // "Tab{1..3}" passes 1. A missing button throws, since clicks have no optional form.
            owner.AddClickEvent(At(root, name)?.Get<Button>() ?? throw Missing(typeof(Button), name, root, owner), click.HandlerOf(target, i));
        }
    }

    static SceneObject? At(SceneObject root, string path)
    {
        if (path == ".")
            return root;
        SceneObject? at = root;
        // Each step searches from the child found before; once one is missing, null carries
        // through to the end.
        foreach (string name in path.Split('/'))
            at = at?.Find(name);
        return at;
    }

    static InvalidOperationException Missing(Type kind, string name, SceneObject root, IHearsClicks? owner) =>
        new($"{(owner is UIWindow window && window.transform.Object != root ? window.Name + ": " : "")}{root.Name} has no {kind.Name} \"{name}\".");
}
