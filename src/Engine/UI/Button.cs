namespace Pebblewick.Engine;

/// <summary>Runs its listeners when it is clicked.</summary>
public class Button : PressControl
{
    [NotCopied] public Action? Clicked;

    /// <summary>What its image shows while it is interactable and while it isn't; null: the same.</summary>
    public Sprite? On, Off;

    /// <summary>How its text looks while it is interactable and while it isn't; null: the same.</summary>
    public TextStyle? OnText, OffText;

    /// <summary>Runs the listeners as a click does.</summary>
    public override void Click() => Clicked?.Invoke();

    protected internal override void OnEnable()
    {
        if (!Interactable)
            InteractableChanged();
    }

    protected override void InteractableChanged() => Look(Interactable);

    /// <summary>Shows it as one that can be pressed, or not, whatever a click does.</summary>
    public void Look(bool on)
    {
        if (On != null && Off != null && Object?.Get<Image>() is { } face)
            face.Sprite = on ? On : Off;
        if (OnText != null && OffText != null && Object?.Find<Label>() is { } label)
            label.Style = on ? OnText : OffText;
    }
}
