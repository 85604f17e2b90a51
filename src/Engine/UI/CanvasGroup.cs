namespace Pebblewick.Engine;

/// <summary>Fades or locks everything below.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha = 1;

    /// <summary>Whether controls below react.</summary>
    public bool Interactable = true;

    /// <summary>Whether anything below stands in the way of a finger.</summary>
    public bool BlocksFingers = true;
}
