namespace Pebblewick.Engine;

/// <summary>A control that can be switched off and that answers a finger with its look.</summary>
public abstract class Control : Component
{
    public bool Interactable = true;

    /// <summary>What changes its look; null: the graphic on the same object.</summary>
    public Graphic? Target;
}

/// <summary>Runs its listeners when it is clicked.</summary>
public class Button : Control
{
    [NotCopied] public Action? Clicked;

    /// <summary>Runs the listeners as a click does.</summary>
    public void Click() => Clicked?.Invoke();
}

public sealed class Toggle : Control
{
    /// <summary>Shown while it is on.</summary>
    public Graphic? Mark;

    /// <summary>Of the toggles with the same group below one parent, one is on.</summary>
    public string Group = "";

    public bool On;

    [NotCopied] public Action<bool>? Changed;
}

public sealed class Slider : Control
{
    public RectTransform? Fill;
    public RectTransform? Handle;
    public float Min, Max = 1, Value;

    [NotCopied] public Action<float>? Changed;
}

/// <summary>One line of typed text.</summary>
public sealed class InputField : Control
{
    public Label? Label;
    public Label? Placeholder;
    public int Limit;
    public string Text = "";

    [NotCopied] public Action<string>? Changed;

    /// <summary>Enter, or a touch elsewhere.</summary>
    [NotCopied] public Action<string>? Ended;
}

/// <summary>Moves a content that is larger than its own rectangle, and clips it.</summary>
public sealed class ScrollView : Component
{
    public RectTransform? Content;
    public bool Horizontal, Vertical = true;
    public bool Inertia = true;

    /// <summary>0 is left and bottom, 1 is right and top.</summary>
    [NotCopied] public Vector2 Position { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    [NotCopied] public Action<Vector2>? Moved;

    /// <summary>Ends a glide.</summary>
    public void Stop() => throw new NotImplementedException();
}

/// <summary>
/// A long list made of the few cells that are in view. Its first child is the pattern of the cells.
/// </summary>
public sealed class LoopList : Component
{
    public float Spacing;

    /// <summary>Cells side by side in a row, or one above the other in a column.</summary>
    public int Lines = 1;

    /// <summary>Fills a cell for an index. Cells are used again for other indexes.</summary>
    [NotCopied] public Action<SceneObject, int>? Show;

    /// <summary>Sets the number of entries and starts at one of them.</summary>
    public void Fill(int count, int first = 0) => throw new NotImplementedException();

    /// <summary>Shows the visible cells anew.</summary>
    public void Refresh() => throw new NotImplementedException();
}
