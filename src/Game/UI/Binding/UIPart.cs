namespace Pebblewick;

/// <summary>
/// A piece of a window with a class of its own: a row, a card, the cell of a list. It says what it needs of its object as windows do, and
/// is made by a field of its type, or by <see cref="UIWindow.MakePart"/> for a copy.
/// </summary>
public abstract class UIPart
{
    public SceneObject Object { get; private set; } = null!;

    protected UIWindow Window { get; private set; } = null!;

    /// <summary>Once, when all children are bound.</summary>
    protected virtual void OnCreate() { }

    public void SetActive(bool on) => Object.SetActive(on);

    internal static UIPart Make(Type type, SceneObject item, UIWindow? window)
    {
        var part = (UIPart)Activator.CreateInstance(type, nonPublic: true)!;
        (part.Object, part.Window) = (item, window!);
        Children.Bind(part, item, window);
        part.OnCreate();
        return part;
    }
}

/// <summary>The same for one that talks to its window.</summary>
public abstract class UIPart<T> : UIPart where T : UIWindow
{
    protected new T Window => (T)base.Window;
}
