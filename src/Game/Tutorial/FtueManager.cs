namespace Pebblewick;

/// <summary>Leads new players through their first steps. There are no tutorials yet, so none ever runs.</summary>
public sealed class FtueManager
{
    public FtueManager() => Instance ??= this;

    public static FtueManager? Instance { get; private set; }

    public bool IsRunning => false;

    /// <summary>A tutorial was chosen and is about to start.</summary>
    public bool HasCharge => false;

    public void Update() { }
}
