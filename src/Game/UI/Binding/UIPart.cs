namespace Pebblewick;

/// <summary>
/// A piece of a window with a class of its own: a row, a card, the cell of a list. It says what it needs of its object as windows do, and
/// is made by a field of its type, or by <see cref="UIWindow.MakePart"/> for a copy.
/// </summary>
public abstract class UIPart
{
    public SceneObject Object { get; private set; } = null!;

    /// <summary>A window, or a panel of the map.</summary>
    protected IHearsClicks Owner { get; private set; } = null!;

    protected UIWindow Window => (UIWindow)Owner;

    /// <summary>Once, when all children are bound.</summary>
    protected virtual void OnCreate() { }

    public void SetActive(bool on) => Object.SetActive(on);

    internal static UIPart Make(Type type, SceneObject item, IHearsClicks? owner)
    {
        var part = (UIPart)Activator.CreateInstance(type, nonPublic: true)!;
        (part.Object, part.Owner) = (item, owner!);
        Children.Bind(part, item, owner);
        part.OnCreate();
        return part;
    }
}

/// <summary>A part of a window that talks to it.</summary>
public abstract class UIPart<T> : UIPart where T : class, IHearsClicks
{
    protected new T Window => (T)Owner;
}
