namespace Pebblewick;

/// <summary>The player's pets. There are none yet.</summary>
public sealed class PetManager
{
    public static PetManager? Instance => null;

    /// <summary>Whether the player has met them.</summary>
    public bool m_isActive => false;

    /// <summary>How many the player has.</summary>
    public int GetMaxPetCount() => 0;

    /// <summary>Whether one of them can still grow.</summary>
    public static bool NeedTileCoin() => false;
}
