namespace Pebblewick;

public enum EMapZoneState
{
    /// <summary>The player's level is too low.</summary>
    UnderCloud,

    /// <summary>The zone is about to open.</summary>
    Locked,
    Open,
}
