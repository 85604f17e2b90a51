namespace Pebblewick.Engine;

/// <summary>Fades or locks everything below.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha = 1;

    /// <summary>Whether controls below react.</summary>
    public bool Interactable = true;

    /// <summary>Whether anything below stands in the way of a finger.</summary>
    public bool BlocksFingers = true;

    /// <summary>Whether a group on an object or above it keeps controls from reacting.</summary>
    internal static bool Locks(Transform? at)
    {
        for (; at != null; at = at.Parent)
        {
            if (at.Object.Get<CanvasGroup>() is { Enabled: true, Interactable: false })
                return true;
        }
        return false;
    }
}
