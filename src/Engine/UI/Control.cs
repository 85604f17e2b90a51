namespace Pebblewick.Engine;

/// <summary>Something that reacts to fingers and can be switched off.</summary>
public abstract class Control : Component
{
    public bool Interactable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            InteractableChanged();
        }
    } = true;

    /// <summary>What gives way when it is pressed; null: the whole object.</summary>
    public Graphic? Target;

    protected virtual void InteractableChanged() { }

    /// <summary>Whether a finger finds it at work: switched on, and in no locked group.</summary>
    public bool Reacts => ActiveAndEnabled && Interactable && !CanvasGroup.Locks(Transform);
}
