namespace Pebblewick.Engine;

/// <summary>Runs its listeners when it is clicked.</summary>
public class Button : PressControl
{
    [NotCopied] public Action? Clicked;

    /// <summary>Runs the listeners as a click does.</summary>
    public override void Click() => Clicked?.Invoke();
}
