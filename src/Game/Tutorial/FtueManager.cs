namespace Pebblewick;

/// <summary>Leads new players through their first steps. There are no tutorials yet, so none ever runs.</summary>
public sealed class FtueManager
{
    /// <summary>
    /// A step of a tutorial. Some also decide what the player may do on the board, which asks them by their kind and tells them when it
    /// is done.
    /// </summary>
    public interface IFtueBehaviour;

    static IFtueBehaviour s_current = Sys_EmptyBehaviour.Empty;

    public FtueManager() => Instance ??= this;

    public static FtueManager? Instance { get; private set; }

    public bool IsRunning => false;

    /// <summary>A tutorial was chosen and is about to start.</summary>
    public bool HasCharge => false;

    /// <summary>Whether a tutorial is behind the player.</summary>
    public bool IsFinishedFTUE(int id) => true;

    /// <summary>The step at which the player is; an empty one when no tutorial runs.</summary>
    public static IFtueBehaviour GetCurrentBehaviour() => s_current;

    /// <summary>Puts the player at a step without its tutorial.</summary>
    public static void SetCurrentBehaviour(IFtueBehaviour step) => s_current = step;

    public void Update() { }
}
