namespace Pebblewick;

/// <summary>Shows what a new level brings. Nobody has made it yet.</summary>
public static class UILevelUp
{
    /// <summary>Shows it when its turn comes, unless it waits already.</summary>
    public static void ShowLevelUp(Action? onComplete) => onComplete?.Invoke();
}
